/*
 * Tests how system events, passing time and the back key reach the game. A Listener records the
 * messages for showing, hiding, quitting and saving in the order they come, and Heard hands them
 * over and empties the record, so each check sees only what is new. The tests of the back key call
 * the engine directly and look at dialogs and listeners.
 */
#include "CommonEvent.h"

#include <SDL.h>

#include <thread>

#include "GameTest.h"
#include "core/CommonEventType.h"
#include "core/MessageManager.h"
#include "core/PlayerPrefsEx.h"
#include "core/Routes.h"
#include "engine/input/Events.h"
#include "engine/object/Register.h"
#include "screens/guide/GuideManager.h"
#include "ui/DialogManager.h"

using namespace CommonEventType;

namespace {

using Routes = std::vector<std::string>;

struct Listener : IMessageHandler {
    Listener() {
        for (auto* route : {COMMON_EVENT_TYPE_GAME_SHOW, COMMON_EVENT_TYPE_GAME_HIDE, COMMON_EVENT_TYPE_GAME_QUIT,
                            Constant::MSG_SAVE_DATA})
            MessageManager::Instance().AddListener(route, this);
    }
    void MessageCallbackHandler(const std::string& route, const Value&) override { heard.push_back(route); }
    Routes Heard() { return std::exchange(heard, {}); }
    Routes heard;
};

class CommonEventTest : public GameTest {
  protected:
    // The half second lets the login dialog come up, which some tests look for at once. It also
    // counts in the tests that measure time.
    CommonEventTest() {
        Start();
        Run(0.5f);
    }
    static void BackKey() { Engine::Instance().BackKeyUp(); }
};

// The order is part of the check: saving has to come before the message that the game hides or
// quits.
const Routes kHidden{Constant::MSG_SAVE_DATA, COMMON_EVENT_TYPE_GAME_HIDE}, kShown{COMMON_EVENT_TYPE_GAME_SHOW},
    kQuit{Constant::MSG_SAVE_DATA, COMMON_EVENT_TYPE_GAME_QUIT};

// Every check follows the system's call directly: a phone may not run another frame.
TEST_F(CommonEventTest, TheGameIsSavedBeforeTheSystemsCallReturns) {
    ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_EVENTS), 0);
    Window window({WindowOptions::None});
    // Read before the listener exists, so that events already waiting don't show up in its record.
    ReadSystemEvents(window);
    Listener listener;
    auto tell = [](Uint32 type, Uint8 windowEvent = 0) {
        SDL_Event event{};
        event.type = type;
        event.window.event = windowEvent;
        // SDL calls its event watches inside SDL_PushEvent, on the pushing thread. So an answer
        // can be there as soon as this returns, without another read of the queue.
        SDL_PushEvent(&event);
    };
    tell(SDL_WINDOWEVENT, SDL_WINDOWEVENT_FOCUS_GAINED);
    EXPECT_EQ(listener.Heard(), kShown);
    tell(SDL_WINDOWEVENT, SDL_WINDOWEVENT_FOCUS_LOST);
    EXPECT_EQ(listener.Heard(), kHidden);
    // The lost focus has already hidden the game, so this must add neither a save nor a message;
    // the next check finds only kShown.
    tell(SDL_APP_WILLENTERBACKGROUND);  // the same once more
    tell(SDL_APP_DIDENTERFOREGROUND);
    EXPECT_EQ(listener.Heard(), kShown);
    EXPECT_EQ(CountInLog("gameActive false"), 1);
    EXPECT_EQ(CountInLog("gameActive true"), 3);  // since the start
    tell(SDL_APP_WILLENTERBACKGROUND);
    EXPECT_EQ(listener.Heard(), kHidden);

    // From another thread it must wait for the game's own.
    std::thread(tell, SDL_APP_TERMINATING, 0).join();
    // Still empty after the join: the other thread has only queued the event, and the read below
    // handles it here.
    EXPECT_EQ(listener.Heard(), Routes());
    ReadSystemEvents(window);
    EXPECT_EQ(listener.Heard(), kQuit);
    tell(SDL_QUIT);
    // The game has already quit, so a second request neither saves nor tells anyone again.
    EXPECT_EQ(listener.Heard(), Routes());
    EXPECT_TRUE(Engine::Instance().HasQuit());
    // The game goes first, while SDL's events are still up.
    game.reset();
    SDL_QuitSubSystem(SDL_INIT_EVENTS);
}

TEST_F(CommonEventTest, SavesEveryMinuteAndBeforeAnUpload) {
    Listener listener;
    // With the fixture's half second this makes 59.5 seconds, just short of the first save; two
    // more pass the minute once.
    Run(59);
    EXPECT_EQ(listener.Heard(), Routes());
    Run(2);
    EXPECT_EQ(listener.Heard(), Routes{Constant::MSG_SAVE_DATA});
    MessageManager::Instance().EmitMessage(Constant::MSG_NOTIFY_UPLOAD_REMOTE_DATA);
    // Checked without running a frame, so the save must happen within EmitMessage.
    EXPECT_EQ(listener.Heard(), Routes{Constant::MSG_SAVE_DATA});
}

TEST_F(CommonEventTest, PlayTimeAddsUpOverRuns) {
    Run(24.6f);
    // Time counts in whole tens: 0.5 + 24.6 seconds give 20. The second run starts from that and
    // adds another 10.
    EXPECT_EQ(CommonEvent::Instance().GetTotalGameTime(), 20);
    Start();
    Run(10.1f);
    EXPECT_EQ(CommonEvent::Instance().GetTotalGameTime(), 30);
}

TEST_F(CommonEventTest, InTheBackgroundTheGameRests) {
    Engine::Instance().FocusChanged(false);
    // A hundred seconds without focus add nothing; only the time after the focus returns brings
    // the total to 10.
    Run(100);
    EXPECT_EQ(CommonEvent::Instance().GetTotalGameTime(), 0);
    Engine::Instance().FocusChanged(true);
    Run(10.1f);
    EXPECT_EQ(CommonEvent::Instance().GetTotalGameTime(), 10);
}

TEST_F(CommonEventTest, TheBackKeyClosesTheTopDialogOnly) {
    int called = 0;
    Object* screen = Object::Make("screen");
    CommonEvent::AddBackKeyListenner(Always([&] { ++called; }), screen);
    ASSERT_TRUE(IsShown("LoginDialog"));
    auto* dialog = Game::Find("LoginDialog")->Get<BaseDialog>();
    dialog->mBackCloseEnable = true;

    // The active mask is what makes the guide count as running, so hiding it below is enough to
    // free the back key.
    Object* mask = Object::Make("mask");
    auto* guide = Object::Make("guide")->Add<GuideManager>();
    FieldInput bound;
    bound.bound = mask;
    ASSERT_EQ(SetField(*guide, "mOperationMask", bound), FieldResult::Set);
    BackKey();
    EXPECT_FALSE(dialog->GetDestroy());  // a guide runs
    mask->SetActive(false);
    BackKey();
    EXPECT_TRUE(dialog->GetDestroy());
    // The press that closed the dialog must not reach the listener too.
    EXPECT_EQ(called, 0);
    // Gives the closed dialog time to go; only then does the next press get to the listener.
    Run(1);
    BackKey();
    EXPECT_EQ(called, 1);
}

TEST_F(CommonEventTest, TheBackKeyAnswersAQuestionWithNo) {
    Game::Find("LoginDialog")->Get<BaseDialog>()->mBackCloseEnable = true;
    std::string answer;
    auto say = [&](const char* word) { return Always([&answer, word] { answer = word; }); };
    DialogManager::Instance().AddPopDialog("Pay?", say("yes"), say("no"));
    BackKey();
    EXPECT_EQ(answer, "no");
    EXPECT_FALSE(IsShown("PopComponent/ok"));
    // Without an action for "no" the back key neither answers nor closes the question, so the
    // earlier answer stays. The login dialog below could be closed by the key, and its staying
    // shows that the press isn't passed down.
    DialogManager::Instance().AddPopDialog("The disk is full", say("read"), nullptr);
    BackKey();
    EXPECT_EQ(answer, "no");
    EXPECT_TRUE(IsShown("PopComponent/ok"));
    EXPECT_TRUE(IsShown("LoginDialog"));
}

TEST_F(CommonEventTest, TheBackKeyCallsTheNewestListenerWhoseObjectLives) {
    std::string called;
    Object *a = Object::Make("a"), *b = Object::Make("b");
    auto call = [&](const char* name) -> Action<> { return Always([&called, name] { called += name; }); };
    Action<> first = call("A"), second = call("B"), third = call("C");
    CommonEvent::AddBackKeyListenner(first, a);
    CommonEvent::AddBackKeyListenner(second, b);
    CommonEvent::AddBackKeyListenner(third, a);
    // The same action again is refused even with another object, so it stays tied to a and
    // outlives b.
    CommonEvent::AddBackKeyListenner(first, b);
    EXPECT_EQ(CountInLog("请勿重复添加监听"), 1);
    // The expected error is announced before the call that logs it.
    ExpectError("AddBackKeyListenner:参数错误");
    CommonEvent::AddBackKeyListenner(nullptr, a);
    ExpectError("AddBackKeyListenner:参数错误");
    CommonEvent::AddBackKeyListenner(call("D"), nullptr);

    // C is the newest and answers first. With it removed B is next, and once b is destroyed only A
    // is left. A answers twice, as a press doesn't use a listener up.
    BackKey();
    CommonEvent::RemoveBackKeyListenner(third);
    BackKey();
    Destroy(b);
    Run(0.1f);
    BackKey();
    BackKey();
    EXPECT_EQ(called, "CBAA");
    // Removes by object, where the call above removed by action. Nothing is left to answer the
    // last press.
    CommonEvent::RemoveBackKeyListenner(a);
    BackKey();
    EXPECT_EQ(called, "CBAA");
}

TEST_F(CommonEventTest, WithNothingToCloseTheBackKeyAsksWhetherToQuit) {
    Listener listener;
    // Here the login dialog hasn't been allowed to close by the back key and nobody listens, so
    // the question comes up.
    BackKey();
    Run(1);
    Press("PopComponent/cancel");
    EXPECT_FALSE(Engine::Instance().HasQuit());
    BackKey();
    Run(1);
    Press("PopComponent/ok");
    EXPECT_TRUE(Engine::Instance().HasQuit());
    // Only the confirmed question may leave a trace; the cancelled one sent none of the recorded
    // messages.
    EXPECT_EQ(listener.Heard(), kQuit);
}

}  // namespace

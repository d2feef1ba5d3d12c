/*
 * Drives the dialog manager in a small scene of its own and checks in which order dialogs are
 * made, which ones are hidden, how they close and when the screen is blocked. The fixture's
 * package holds the scene and a prefab for each kind of dialog. Tests open and close them by path,
 * let time pass with Run and compare Stack, which spells the dialogs as letters from the lowest to
 * the topmost. Outcomes of requests gather in answers, and the manager's change messages are
 * counted in changes.
 */
#include "ui/DialogManager.h"

#include "EngineTest.h"
#include "Game.h"
#include "SlowPages.h"
#include "StaticData/StaticTranslationText.h"
#include "StaticData/TextTable.h"
#include "TestPackage.h"
#include "core/CommonEventType.h"
#include "core/GameSettings.h"
#include "core/MessageManager.h"
#include "engine/controls/Text.h"
#include "engine/input/Input.h"
#include "engine/object/Register.h"
#include "ui/DialogActionDoMoveY.h"

namespace {

// Empty, as the tests need nothing but the base's behaviour. The names must end in different
// letters, because Stack prints the last one.
class TestDialogA : public BaseDialog {};
class TestDialogB : public BaseDialog {};
class TestDialogC : public BaseDialog {};
COMPONENT(TestDialogA)
COMPONENT(TestDialogB)
COMPONENT(TestDialogC)

constexpr char kA[] = "Dialog/Test/TestDialogA.prefab";
// Has no mBackCloseEnable, unlike kA; the test of the back key depends on that.
constexpr char kB[] = "Dialog/Test/TestDialogB.prefab";
constexpr char kFull[] = "Dialog/Test/TestDialogC.prefab";      // covers the screen
constexpr char kAnimated[] = "Dialog/Both/TestDialogC.prefab";  // so does this, and it fades out in 0.3 s
constexpr char kSliding[] = "Dialog/Slide/TestDialogB.prefab";

// Prefab text for a TestDialogC that hides what lies below and has a DialogActionComponent. The
// fields point at the parts by their id, so a mask or a panel takes part in the fading only if
// both arguments name it.
std::string Animated(const std::string& parts, const std::string& fields) {
    return "<TestDialogC mHideLowerDialog=\"true\" components=\"DialogActionComponent\" " + fields + ">" + parts +
           "</TestDialogC>";
}

class DialogManagerTest : public EngineTest, public IMessageHandler {
  protected:
    // The scene comes from package, which works because members are initialised before this body
    // runs.
    DialogManagerTest() {
        Engine::Instance().LoadScene("Scene/Test.scene");
        MessageManager::Instance().AddListener(CommonEventType::COMMON_DIALOG_CHANGED, this);
    }
    void MessageCallbackHandler(const std::string&, const Value&) override { ++changes; }

    static DialogManager& Dialogs() { return DialogManager::Instance(); }
    // Adds the name with a plus if the dialog was made and a minus if not, so answers also keeps
    // the order in which the callbacks came.
    Action<bool> Note(const std::string& name) {
        return Always([this, name](bool made) { answers += name + (made ? "+ " : "- "); });
    }
    void Open(const std::string& path) { Dialogs().CreateDialog(path, {}, Note("")); }
    // Searches by object name, not by path. kFull and kAnimated both make a TestDialogC, so with
    // both open the name doesn't tell them apart.
    BaseDialog* Find(const std::string& name) {
        Object* found = Dialogs().object->Find(name);
        return found ? found->Get<BaseDialog>() : nullptr;
    }
    // The dialogs, the lowest first; those that are hidden in brackets.
    static std::string Stack() {
        std::string stack;
        for (auto* child : Dialogs().object->Children()) {
            std::string letter(1, child->name.back());
            stack += child->IsActive() ? letter : "(" + letter + ")";
        }
        return stack;
    }
    // rootNode is in the scene from the start but inactive, so this relies on Game::Find passing
    // over inactive objects.
    static bool IsBlocked() { return Game::Find("rootNode") != nullptr; }

    TestPackage package{{
        {"GameSetingsObjectAndroid.xml", R"(<GameSettings SYNC_LOAD_RES="true"/>)"},
        {"Scene/Test.scene", R"(<Scene><ResourceManager/><Canvas><DialogManager/>
            <LoadingCricleComponent><Panel bind="rootNode" active="false">
                <Panel active="false"><Panel bind="cricle"/></Panel>
            </Panel></LoadingCricleComponent>
            <TipComponent><Panel bind="mTipPrefab" active="false"><Text name="TextTip"/></Panel><Text bind="mTip"/></TipComponent>
            </Canvas></Scene>)"},
        {"CSV/TranslationText.csv", TableText<Static_TranslationText_t>({"ZH"})},
        {kA, R"(<TestDialogA mBackCloseEnable="true"/>)"},
        {kB, "<TestDialogB/>"},
        {kFull, R"(<TestDialogC mHideLowerDialog="true"/>)"},
        {"Dialog/None/TestDialogC.prefab", Animated("", "")},
        {"Dialog/Mask/TestDialogC.prefab", Animated("<Panel id='mask'/>", "mMaskImage='#mask'")},
        {"Dialog/Panel/TestDialogC.prefab", Animated("<Panel id='panel'/>", "mActionNode='#panel'")},
        {kAnimated, Animated("<Panel id='mask'/><Panel id='panel'/>", "mMaskImage='#mask' mActionNode='#panel'")},
        {"Dialog/Test/Nameless.prefab", "<TestDialogA/>"},
        {kSliding, R"(<TestDialogB><DialogActionDoMoveY mTimer="1">
            <Object name="start" bind="mContentBgStartTran mDownBgStartTran" at="0 -100"/>
            <Object bind="mContentBgEndTran mDownBgEndTran" at="0 60"/>
            <Object bind="mContentBgTran"/><Object bind="mDownBgTran"/><Object bind="mDownBgObj"/>
        </DialogActionDoMoveY></TestDialogB>)"},
    }};
    std::string answers;
    int changes = 0;
};

TEST_F(DialogManagerTest, DialogsAreMadeOneAtATimeInTheOrderOfTheRequests) {
    // Otherwise prefabs load at once, and no request would still be under way when the next one
    // comes.
    GameSettings::Instance().SYNC_LOAD_RES = false;
    Dialogs().CreateDialog(kB, {{"gold", 1}}, Note("first"));
    Dialogs().CreateDialog(kA, {}, Always([this] {
                               answers += "second ";
                               Dialogs().CreateDialog(kFull, {}, Note("from within"));
                           }));
    ExpectError("界面已在创建中，请勿重复创建:" + std::string(kB));
    Dialogs().CreateDialog(kB, {{"gold", 2}}, Note("twice"));
    // A request counts as existing before its dialog is there; Stack is still empty.
    EXPECT_TRUE(Dialogs().IsDialogExist(kA));
    EXPECT_TRUE(IsBlocked());
    EXPECT_EQ(Stack(), "");
    Run(0.2f);
    // The refusal is told at once, ahead of all the others. The request made inside the callback
    // of the second joins the end of the queue.
    EXPECT_EQ(answers, "twice- first+ second from within+ ");
    EXPECT_EQ(Stack(), "BAC");
    // The refused request carried 2 and must not have touched the parameters of the one under way.
    EXPECT_EQ(Find("TestDialogB")->GetParameter("gold").Get<int>(), 1);
    EXPECT_TRUE(Find("TestDialogB")->GetParameter("wood").Empty());
    EXPECT_FALSE(IsBlocked());
    // One for each dialog made, none for the refusal.
    EXPECT_EQ(changes, 3);
}

TEST_F(DialogManagerTest, AnOpenDialogComesToTheTopInsteadOfOpeningTwice) {
    for (auto* path : {kA, kB, kFull}) Open(path);
    Run(1);
    EXPECT_EQ(Stack(), "(A)(B)C");
    ExpectError("界面已存在，请勿重复创建:" + std::string(kA));
    Dialogs().CreateDialog(kA, {{"gold", 2}}, Note("again"));
    // A comes out from under C and is shown again, while B stays covered.
    EXPECT_EQ(Stack(), "(B)CA");
    // The callback gets false, because nothing new was made, although the open dialog did take
    // over the new parameters.
    EXPECT_EQ(answers, "+ + + again- ");
    EXPECT_EQ(Find("TestDialogA")->GetParameter("gold").Get<int>(), 2);
}

TEST_F(DialogManagerTest, ASlipInAParametersNameIsLogged) {
    Dialogs().CreateDialog(kB, {{"gold", 1}}, Note(""));
    Find("TestDialogB")->Close();  // it might have read it after a tap
    Dialogs().CreateDialog(kA, {{"callBack", 1}, {"gold", 2}}, Note(""));
    Run(0.2f);
    BaseDialog& dialog = *Find("TestDialogA");
    // Passed as callBack and found as callback: the case of the letters doesn't matter.
    EXPECT_EQ(dialog.GetParameter("callback").Get<int>(), 1);
    // This failed lookup, together with gold that stays unread, is what the error on closing
    // reports.
    EXPECT_EQ(dialog.GetParameter("golds").Get<int>(0), 0);
    ExpectError("TestDialogA looked for the parameter golds in vain, and nobody read gold");
    Dialogs().DestroyDialog(&dialog);  // whoever closes it
}

TEST_F(DialogManagerTest, ARequestCanBeCalledOff) {
    GameSettings::Instance().SYNC_LOAD_RES = false;
    Dialogs().CreateDialog(kA, {{"gold", 1}}, Note("loading"));
    Dialogs().CreateDialog(kB, {}, Note("waiting"));
    EXPECT_TRUE(Dialogs().DestroyDialog(kB));
    EXPECT_TRUE(Dialogs().DestroyDialog(kA));
    EXPECT_FALSE(Dialogs().IsDialogExist());
    // The path is free again right after the call-off, and the new dialog must get its own 2 and
    // not the 1 of the abandoned load.
    Dialogs().CreateDialog(kA, {{"gold", 2}}, Note("anew"));
    Run(0.2f);
    EXPECT_EQ(answers, "loading- anew+ ");  // one that only waited is not told
    EXPECT_EQ(Stack(), "A");
    EXPECT_EQ(Find("TestDialogA")->GetParameter("gold").Get<int>(), 2);
    ExpectError("界面不存在:" + std::string(kB));
    EXPECT_FALSE(Dialogs().DestroyDialog(kB));
}

TEST_F(DialogManagerTest, AFailureDoesNotBlockTheNextDialog) {
    // Nameless.prefab holds the same component as kA, but under a file name that doesn't match it,
    // and that is enough to fail.
    static constexpr struct {
        const char *path, *error;
    } cases[] = {{"", "无效的界面："},
                 {"Dialog/Test/None.prefab", "界面预制体加载失败:Dialog/Test/None.prefab"},
                 {"Dialog/Test/Nameless.prefab", "界面控制脚本获取失败:Dialog/Test/Nameless.prefab"}};
    for (auto& [path, error] : cases) {
        ExpectError(error);
        Open(path);
    }
    // The missing prefab is reported twice, by the loader here and by the manager above.
    ExpectError("资源加载失败 key：Assets/Game/Dialog/Test/None.prefab");
    ExpectError("oops");
    // The dialog stays although its callback throws, and the queue goes on to kB. Nothing is noted
    // for kA, so the one plus below is kB's.
    Dialogs().CreateDialog(kA, {}, Always([] { throw std::runtime_error("oops"); }));
    Open(kB);
    Run(0.1f);
    EXPECT_EQ(answers, "- - - + ");
    EXPECT_EQ(Stack(), "AB");
    EXPECT_FALSE(IsBlocked());
}

TEST_F(DialogManagerTest, WhatAFullScreenCoversIsHiddenUntilItCloses) {
    for (auto* path : {kA, kB, kFull}) Open(path);
    // Hiding lags behind the opening: nothing is hidden yet after 0.4 s, while a full second is
    // enough elsewhere in these tests. Closing kFull in between must leave the two below in view.
    Run(0.4f);
    EXPECT_EQ(Stack(), "ABC");
    Dialogs().DestroyDialog(kFull);
    Run(1);
    EXPECT_EQ(Stack(), "AB");

    // Exempts B from being hidden by a dialog that covers it.
    Find("TestDialogB")->mHideEnable = false;
    Open(kFull);
    Run(1);
    EXPECT_EQ(Stack(), "(A)BC");
    EXPECT_TRUE(Dialogs().IsExistFullSceenDialog() && Dialogs().IsExitFullScreenDialog());
    Open(kAnimated);
    Run(1);
    EXPECT_EQ(Stack(), "(A)B(C)C");
    Dialogs().DestroyDialog(kAnimated);
    Run(1);
    EXPECT_EQ(Stack(), "(A)BC");  // down to the next one that covers the screen
    Dialogs().HideAllDialog();
    // Here the two similar queries part: this one wants a full-screen dialog that is showing, the
    // other is content with a hidden one.
    EXPECT_FALSE(Dialogs().IsExitFullScreenDialog());
    EXPECT_TRUE(Dialogs().IsExistFullSceenDialog());
    // Shows all of them, even A, which the full-screen C had hidden before.
    Dialogs().ShowAllDialog();
    EXPECT_EQ(Stack(), "ABC");
}

TEST_F(DialogManagerTest, ADialogThatIsClosingCoversNothing) {
    for (auto* path : {kA, kFull, kAnimated}) Open(path);
    Run(1);
    EXPECT_EQ(Stack(), "(A)(C)C");
    Dialogs().DestroyDialog(kAnimated);
    Dialogs().DestroyDialog(kFull);
    // Right after the calls both are still in the stack, but A is already back, so it is there to
    // be seen while they leave.
    EXPECT_EQ(Stack(), "ACC");
    // A dialog on its way out no longer exists for the manager, though its object is still fading.
    EXPECT_FALSE(Dialogs().IsDialogExist(kAnimated));
    Run(1);
    EXPECT_EQ(Stack(), "A");
}

TEST_F(DialogManagerTest, TheBackKeyAsksForTheTopmostDialog) {
    EXPECT_EQ(Dialogs().GetTopDialog(), nullptr);
    Open(kA);
    EXPECT_EQ(Dialogs().GetTopDialog(), Find("TestDialogA"));
    Open(kB);
    // kB on top can't be closed by the back key. The answer is then null, and the search doesn't
    // go on down to A.
    EXPECT_EQ(Dialogs().GetTopDialog(), nullptr);
    Open(kFull);
    // The list names the dialogs to keep.
    Dialogs().DestroyAllDialog({kA});
    Run(0.1f);
    EXPECT_EQ(Stack(), "A");
    // Three openings and two closings.
    EXPECT_EQ(changes, 5);
}

TEST_F(DialogManagerTest, AnAnimatedDialogGoesWhenItHasFaded) {
    static constexpr struct {
        const char* parts;
        // Seconds after the closing call: when the screen stops being blocked, and when the dialog
        // has left the stack. With both parts the panel's 0.2 s frees the screen, and the mask's
        // 0.3 s ends the dialog.
        float uncovered, gone;
    } cases[] = {{"None", 0, 0}, {"Panel", 0.2f, 0.2f}, {"Mask", 0.3f, 0.3f}, {"Both", 0.2f, 0.3f}};
    for (auto& [parts, uncovered, gone] : cases) {
        std::string path = std::string("Dialog/") + parts + "/TestDialogC.prefab";
        for (bool atOnce : {false, true}) {
            SCOPED_TRACE(path + (atOnce ? " closes before its first frame" : ""));
            Open(path);
            if (!atOnce) Run(1);
            // Leaves the opening out, so that the single message counted at the end belongs to the
            // closing.
            changes = 0;
            Dialogs().DestroyDialog(path);
            // Forty steps of 0.01 s reach 0.4 s, past the longest fade.
            for (int frame = 1; frame <= 40; ++frame) {
                Run(0.01f, 0.01f);
                // Two frames of leeway on either side: for 0.2 s the frames 18 to 22 may go either
                // way, but 17 must still be before the change and 23 after it.
                auto isNear = [&](float seconds) { return std::abs(frame - seconds * 100) <= 2; };
                EXPECT_TRUE(isNear(uncovered) || IsBlocked() == (frame < uncovered * 100)) << frame;
                EXPECT_TRUE(isNear(gone) || Stack() == (frame < gone * 100 ? "C" : "")) << frame;
            }
            EXPECT_EQ(changes, 1);
        }
    }
}

TEST_F(DialogManagerTest, ClosingTwiceStartsOverAndClosesOnce) {
    Open(kAnimated);
    Run(1);
    BaseDialog* dialog = Find("TestDialogC");
    Dialogs().DestroyDialog(dialog);
    Run(0.2f);
    // Starts the fade of 0.3 s again. Without that the dialog would be gone at 0.3 s; now it is
    // still there at 0.4 s and gone by 0.6 s.
    Dialogs().DestroyDialog(dialog);
    Run(0.2f);
    EXPECT_EQ(Stack(), "C");
    Run(0.2f);
    EXPECT_EQ(Stack(), "");
    // One for the opening and one for the closing, in spite of the second call.
    EXPECT_EQ(changes, 2);
    // The second call finds the dialog no longer listed and logs that once.
    EXPECT_EQ(CountInLog("界面不存在"), 1);
    EXPECT_FALSE(IsBlocked());
}

TEST_F(DialogManagerTest, NoTapCountsWhileADialogWaitsForItsPictures) {
    SlowPages pages;
    int taps = 0;
    // Has to be taken off again at the end, because it refers to the local taps while Input
    // outlives this test.
    Action<> count = Always([&] { ++taps; });
    Input::Instance().pressed.Add(count);
    auto tap = [] {
        Input::Instance().Press(1, {500, 500});
        Input::Instance().Release(1, {500, 500});
        Run(1);
    };
    Open(kAnimated);
    Run(1);
    // From here on the pictures that kB needs are not ready.
    pages.areThere = false;
    Dialogs().DestroyDialog(kAnimated);
    Open(kB);
    Run(1);
    // So it isn't rootNode that keeps the next tap from counting; the wait for the pictures has to
    // do that by itself.
    EXPECT_FALSE(IsBlocked()) << "the one that has left took the cover off";
    tap();
    EXPECT_EQ(taps, 0);
    pages.areThere = true;
    Run(1);
    tap();
    EXPECT_EQ(taps, 1);
    Input::Instance().pressed.Remove(count);
}

TEST_F(DialogManagerTest, ADialogDestroyedWhileItLeavesUncoversTheScreen) {
    Open(kAnimated);
    Run(1);
    BaseDialog* dialog = Find("TestDialogC");
    Dialogs().DestroyDialog(dialog);
    Run(0.1f);
    EXPECT_TRUE(IsBlocked());
    // Goes past the manager, 0.1 s into a fade that would block until 0.2 s. The end of the fade
    // never comes, so the block has to be lifted by the destruction.
    Destroy(dialog->object);
    Run(0.1f);
    EXPECT_FALSE(IsBlocked());
}

TEST_F(DialogManagerTest, ASlidingDialogClosesWhenItHasSlidBack) {
    Open(kSliding);
    auto* slide = Dialogs().object->GetBelow<DialogActionDoMoveY>();
    Object *content = slide->object->Find("mContentBgTran"), *down = slide->object->Find("mDownBgTran");
    // Heights are measured from here, so it doesn't matter where the canvas puts the dialog. From
    // -100 to 60 makes a way of 160.
    float start = slide->object->Find("start")->WorldPosition().y;
    auto height = [&] { return content->WorldPosition().y - start; };
    slide->OpenAnim();
    EXPECT_NEAR(height(), 0, 0.01f);
    // Half of mTimer's one second: the content must be on its way, neither at the start nor at the
    // end. The next 0.6 s carry it past the full second.
    Run(0.5f);
    EXPECT_GT(height(), 1);
    EXPECT_LT(height(), 159);
    Run(0.6f);
    EXPECT_NEAR(height(), 160, 0.01f);
    EXPECT_EQ(down->WorldPosition().y, content->WorldPosition().y);
    slide->CloseAnim(Find("TestDialogB"));
    // Goes at once when the closing starts, before anything has slid.
    EXPECT_FALSE(slide->object->Find("mDownBgObj")->IsActive());
    // Sliding back is quicker than coming in: the dialog is still there after 0.2 s and gone at
    // 0.3 s.
    Run(0.2f);
    EXPECT_LT(height(), 159);
    EXPECT_EQ(Stack(), "B");
    Run(0.1f);
    EXPECT_EQ(Stack(), "");
}

}  // namespace

/*
 * Drives a whole Game by presses and stepped time, and looks over the texts on screen on the way.
 * Start builds the Game from the fixture's fields, and LogIn and EnterGame press on from there.
 * Run checks the texts once, after its time has passed, while PressTwice and PressOn step with
 * EngineTest::Run and so do without that check.
 */
#include "GameTest.h"

#include "WordFault.h"
#include "core/GameSettings.h"
#include "core/TextLanguage.h"
#include "engine/controls/Text.h"
#include "engine/input/Input.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "ui/DialogManager.h"

namespace {
// An inactive object ends the walk for everything below it, so hidden texts are not judged.
void ExpectGoodTexts(const Object& object) {
    if (!object.IsActive()) return;
    if (auto* text = object.Get<Text>())
        if (auto fault = WordFault(text->GetText()); !fault.empty())
            ADD_FAILURE() << object.Path() << " \"" << text->GetText() << "\" " << fault;
    for (auto* child : object.Children()) ExpectGoodTexts(*child);
}
}  // namespace

void GameTest::Run(float seconds) {
    EngineTest::Run(seconds);
    if (ChineseTexts()) return;  // names of files and of the developers' tools stay English
    ExpectGoodTexts(Engine::Instance().Kept());
    ExpectGoodTexts(Engine::Instance().Scene());
}

void GameTest::PressTwice(const std::string& path) {
    Object* control = Game::Find(path);
    // The pixel is taken before the first press, which may move or remove the control. The second
    // tap then lands on that same pixel.
    Vec2 place = control ? Input::PixelOf(*control) : Vec2();
    Press(path);
    Input::Instance().Press(0, place);
    EngineTest::Run(0.02f);
    Input::Instance().Release(0, place);
    EngineTest::Run(0.02f);
}

void GameTest::PressOn(Vec2 pixel, int times) {
    for (; times > 0; --times) {
        Input::Instance().Press(0, pixel);
        EngineTest::Run(0.05f);
        Input::Instance().Release(0, pixel);
        EngineTest::Run(0.2f);
    }
}

void GameTest::Tap(const std::string& path) {
    Press(path);
    Run(0.7f);
}

void GameTest::Open(const std::string& dialog, Parameters parameters) {
    DialogManager::Instance().CreateDialog(dialog, std::move(parameters));
    Run(0.7f);
}

std::string GameTest::TextAt(const std::string& path) {
    Object* found = Game::Find(path);
    return found ? found->Get<Text>()->GetText() : "";
}

UserModel& GameTest::Player() { return UserModel::Writable(); }
int64_t GameTest::Owned(const std::string& prop) { return Player().PropCount(prop); }
SailRouteInfo& GameTest::Route() { return RunningManager::Instance().mSailRouteInfo; }

SailRouteEventInfo& GameTest::SailTo(SailRouteEventType event) {
    RunningManager::Instance().AddSailRoutEvent(int(event));
    // Counts on the new event standing last in eventInfos: with three of them, eventIndex becomes
    // 2.
    Route().eventIndex = int(Route().eventInfos.size()) - 1;
    Route().isArrived = true;
    return Route().eventInfos.back();
}

void GameTest::Start(const std::string& scene) {
    // The old Game must be gone before the next is built. The assignment below alone would build
    // the new one first, and two would share the folder for a while.
    game.reset();
    GameOptions options;
    options.window.kind = isDrawn ? WindowOptions::Hidden : WindowOptions::None;
    options.window.width = int(screen.x);
    options.window.height = int(screen.y);
    options.saveFolder = folder.path;
    options.scene = scene;
    options.language = language;
    options.seed = seed;
    options.notch = hasNotch;
    game = std::make_unique<Game>(options);
    GameSettings::Instance().GAME_GUIDE_OFF = !hasLessons;
}

void GameTest::LogIn() {
    Start();
    Run(0.5f);
    // A known player is not asked to log in, so the button may be missing.
    if (IsShown("LoginDialog/guest")) Press("LoginDialog/guest");
    Run(2);
}

void GameTest::EnterGame() {
    LogIn();
    Press("enterGame");
    Run(3);
}

#include "GameTest.h"

#include "core/GameSettings.h"
#include "core/TextLanguage.h"
#include "core/Utils/Text.h"
#include "engine/controls/Text.h"
#include "engine/input/Input.h"

namespace {
void ExpectNoChinese(const Object& object) {
    if (!object.IsActive()) return;
    auto* text = object.Get<Text>();
    if (text && Utils::HasChinese(text->GetText()))
        ADD_FAILURE() << "not in English: " << object.Path() << ": " << text->GetText();
    for (auto* child : object.Children()) ExpectNoChinese(*child);
}
}  // namespace

void GameTest::Run(float seconds) {
    EngineTest::Run(seconds);
    if (ChineseTexts()) return;
    ExpectNoChinese(Engine::Instance().Kept());
    ExpectNoChinese(Engine::Instance().Scene());
}

void GameTest::PressTwice(const std::string& path) {
    Object* control = Game::Find(path);
    Vec2 place = control ? Input::PixelOf(*control) : Vec2();
    Press(path);
    Input::Instance().Press(0, place);
    EngineTest::Run(0.02f);
    Input::Instance().Release(0, place);
    EngineTest::Run(0.02f);
}

void GameTest::Start(const std::string& scene) {
    game.reset();
    GameOptions options;
    options.window.kind = isDrawn ? WindowOptions::Hidden : WindowOptions::None;
    options.window.width = 1080;
    options.window.height = 1920;
    options.saveFolder = folder.path;
    options.scene = scene;
    options.language = language;
    options.seed = 1;
    game = std::make_unique<Game>(options);
    GameSettings::Instance().GAME_GUIDE_OFF = !hasLessons;
}

void GameTest::EnterGame() {
    Start();
    Run(0.5f);
    if (IsShown("LoginDialog/guest")) Press("LoginDialog/guest");
    Run(2);
    Press("enterGame");
    Run(3);
}

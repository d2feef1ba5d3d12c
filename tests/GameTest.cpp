#include "GameTest.h"

#include "core/GameSettings.h"
#include "core/TextLanguage.h"
#include "core/Utils/Text.h"
#include "engine/controls/Text.h"
#include "engine/input/Input.h"

namespace {
// "nan" and the like as a word.
bool HasNoNumber(const std::string& text) {
    auto isLetter = [&](size_t at) { return at < text.size() && std::isalpha(static_cast<unsigned char>(text[at])); };
    for (auto* word : {"nan", "inf"})
        if (size_t at = text.find(word); at != std::string::npos && !isLetter(at - 1) && !isLetter(at + 3)) return true;
    return false;
}

void ExpectGoodTexts(const Object& object) {
    if (!object.IsActive()) return;
    if (auto* control = object.Get<Text>()) {
        auto& text = control->GetText();
        // A language is named in its own words.
        bool isChinese = Utils::HasChinese(text) && text != "繁體中文" && text != "文";
        if (isChinese || text.find('{') != std::string::npos || HasNoNumber(text))
            ADD_FAILURE() << "not in English, or not filled in: " << object.Path() << ": " << text;
    }
    for (auto* child : object.Children()) ExpectGoodTexts(*child);
}
}  // namespace

void GameTest::Run(float seconds) {
    EngineTest::Run(seconds);
    if (ChineseTexts()) return;
    ExpectGoodTexts(Engine::Instance().Kept());
    ExpectGoodTexts(Engine::Instance().Scene());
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

void GameTest::EnterGame() {
    Start();
    Run(0.5f);
    if (IsShown("LoginDialog/guest")) Press("LoginDialog/guest");
    Run(2);
    Press("enterGame");
    Run(3);
}

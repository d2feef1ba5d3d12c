#include "GameTest.h"

void GameTest::Start(const std::string& scene) {
    game.reset();
    GameOptions options;
    options.window.kind = WindowOptions::None;
    options.window.width = 1080;
    options.window.height = 1920;
    options.saveFolder = folder.path;
    options.scene = scene;
    options.language = language;
    options.seed = 1;
    game = std::make_unique<Game>(options);
}

void GameTest::EnterGame() {
    Start();
    Run(0.5f);
    if (IsShown("LoginDialog/guest")) Press("LoginDialog/guest");
    Run(2);
    Press("enterGame");
    Run(3);
}

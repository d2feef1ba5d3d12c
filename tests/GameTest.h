#pragma once
// Plays the real game without a window, on a save folder of its own.

#include <memory>

#include "EngineTest.h"
#include "Game.h"
#include "TempFolder.h"

class GameTest : public EngineTest {
  protected:
    ~GameTest() override { game.reset(); }

    // Also starts it again, with what it has saved.
    void Start(const std::string& scene = "") {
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
    // Through the loading screen and onto the ship, as a new player or a known one.
    void EnterGame() {
        Start();
        Run(0.5f);
        if (IsShown("LoginDialog/guest")) Press("LoginDialog/guest");
        Run(2);
        Press("enterGame");
        Run(3);
    }

    void Press(const std::string& path) { EXPECT_TRUE(game->Press(path)); }
    static bool IsShown(const std::string& path) { return Game::Find(path) != nullptr; }
    static void Run(float seconds) { EngineTest::Run(seconds); }

    TempFolder folder;
    std::string language = "en";
    std::unique_ptr<Game> game;
};

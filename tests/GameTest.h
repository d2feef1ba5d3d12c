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
    void Start(const std::string& scene = "");
    // Through the loading screen and onto the ship, as a new player or a known one.
    void EnterGame();

    void Press(const std::string& path) { EXPECT_TRUE(game->Press(path)); }
    // With a second tap right behind the first, whatever it meets.
    void PressTwice(const std::string& path);
    static bool IsShown(const std::string& path) { return Game::Find(path) != nullptr; }
    // An English screen that shows Chinese, or a text with a gap, at the end of it fails the test.
    static void Run(float seconds);

    TempFolder folder;
    std::string language = "en";
    Vec2 screen{1080, 1920};
    bool hasLessons = false;
    bool hasNotch = false;
    bool isDrawn = false;  // pictures can be saved
    unsigned seed = 1;
    std::unique_ptr<Game> game;
};

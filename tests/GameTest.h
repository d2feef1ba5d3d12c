#pragma once
// Plays the real game without a window, on a save folder of its own.

#include <memory>

#include "EngineTest.h"
#include "Game.h"
#include "StaticData/SailRouteEventType.h"
#include "TempFolder.h"

class UserModel;
struct SailRouteEventInfo;
struct SailRouteInfo;

class GameTest : public EngineTest {
  protected:
    ~GameTest() override { game.reset(); }

    // Also starts it again, with what it has saved.
    void Start(const std::string& scene = "");
    // Up to "Set sail" on the loading screen, as a new player or a known one.
    void LogIn();
    // And onto the ship.
    void EnterGame();

    void Press(const std::string& path) { EXPECT_TRUE(game->Press(path)); }
    // With a second tap right behind the first, whatever it meets.
    void PressTwice(const std::string& path);
    // In a hurry, so many times in one place, whatever comes up there.
    static void PressOn(Vec2 pixel, int times);
    // And lets it happen.
    void Tap(const std::string& path);
    static void Open(const std::string& dialog, Parameters parameters = {});
    static bool IsShown(const std::string& path) { return Game::Find(path) != nullptr; }
    static std::string TextAt(const std::string& path);  // "" where it doesn't show
    // An English screen that shows Chinese, or a text with a gap, at the end of it fails the test.
    static void Run(float seconds);
    // Until that is so; false when it takes too long.
    template <class F>
    static bool RunUntil(F&& isSo, float seconds = 60) {
        for (float time = 0; time < seconds && !isSo(); time += 0.1f) Run(0.1f);
        return isSo();
    }

    static UserModel& Player();
    static int64_t Owned(const std::string& prop);
    static SailRouteInfo& Route();
    // The ship lies there, the next thing on her route.
    static SailRouteEventInfo& SailTo(SailRouteEventType event);

    TempFolder folder;
    std::string language = "en";
    Vec2 screen{1080, 1920};
    bool hasLessons = false;
    bool hasNotch = false;
    bool isDrawn = false;  // pictures can be saved
    unsigned seed = 1;
    std::unique_ptr<Game> game;
};

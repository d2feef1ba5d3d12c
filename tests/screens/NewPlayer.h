#pragma once
// A new player in the real game, who only taps.

#include "GameTest.h"
#include "model/UserModel.h"

class NewPlayer : public GameTest {
  protected:
    NewPlayer() { hasLessons = true; }

    static bool HasLearnt(int group) { return std::ranges::count(Player().mFinishedGuideGroupList, group) > 0; }
    // Starts on what another game has left there: a folder with its save and in `now` its time, or the record alone as
    // a text.
    void ContinueFrom(const std::string& other);
    // Those that are open, each with a blank behind it.
    static std::string Screens();
    // The step of a lesson that is at hand, or "".
    static std::string Step();
    // Taps where the lesson's hand points, else anywhere. False when nobody asks for a tap.
    static bool DoAsTold();
    static void TapAt(Vec2 pixel);
};

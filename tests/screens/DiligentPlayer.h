#pragma once
// Somebody who plays the real game as it wants to be played: follows the lessons, does what the quests ask, buys what
// has a red dot and fights when the chart says that the ship is strong enough. Nothing is given to this player and
// nothing is skipped: whoever gets stuck here has found a dead end.
//
// With PLAYED_HOUR_PICTURES=FOLDER it also saves a picture of each minute and each new screen.

#include <filesystem>
#include <random>
#include <set>

#include "NewPlayer.h"

class DiligentPlayer : public NewPlayer {
  protected:
    DiligentPlayer() { isDrawn = std::getenv("PLAYED_HOUR_PICTURES"); }

    // Each part of the game goes on from the save of the one before it, or of another. `part` counts from 1.
    void Continue(int part) { Continue(part, part - 1); }
    void Continue(int part, int after);
    void TearDown() override;

    // Plays until that is so; it must not take longer.
    template <class F>
    void PlayUntil(F&& isSo, float minutes) {
        if (HasFatalFailure()) return;
        for (float end = Time() + minutes * 60; !isSo();) {
            ASSERT_LT(Time(), end) << Situation();
            Act();
            ASSERT_FALSE(HasFailure()) << Situation();
        }
    }

    // Seconds played in this part.
    float Time() const { return float(Clock::Now() - mStart) / 1000; }
    void Wait(float seconds);
    void Note(const std::string& what);
    void SavePicture(const std::string& name);
    std::string Situation() const;

    // Taps it if a finger can reach it.
    bool Tap(const std::string& path);
    // Does what lies at hand, and answers whether there was something: a lesson, a fight, a screen.
    bool React();
    bool AnswerScreen();
    // Until no screen is open.
    void GoHome();
    // The red dots on a screen, and whether one of them could be followed.
    static std::vector<Object*> DotsIn(const std::string& screen);
    bool TapDot(const std::string& screen);
    // A reward, or where the screen marks one.
    bool TakeIn(const std::string& dialog);
    // With the game left open behind others, or closed.
    void ComeBackAfter(float hours, bool isClosed);

    bool mIsThorough = false;             // also goes after every dot, not only what brings the story on
    std::map<std::string, float> mLater;  // what was in vain, and when to try again
    std::map<int, int> mLost;             // fights, and how often in a row
    float mIdle = 0;                      // seconds for which there has been nothing to do

    std::vector<std::string> mNotes;
    int64_t mStart = 0;

  private:
    static std::filesystem::path SaveAfter(int part);
    void Act();
    bool ChoosePlace();
    bool PlayOnIsland();
    bool TakeGun();
    bool LeaveScreen();
    void Fight();
    bool BuildUp();
    bool RaiseGuns();
    void MountGuns();
    bool TrainCrew();
    bool TendRooms();
    bool DoTask();
    bool StartFight();
    bool UseCompass();
    bool Forge();
    bool FollowDots();
    static const char* WhatIsShort();

    std::mt19937 mLuck;  // the same in each run
    int mPart = 0;
    float mStuck = 0;  // … for which a screen could not be left
    float mPower = 0;  // for which the last step took long
    std::string mLastTap;
    int mSameTaps = 0;
    std::set<std::string> mSeen;  // screens and lessons with a picture
};

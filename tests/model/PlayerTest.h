#pragma once
// A new player's record with the real tables, without screens or sea. Time stands still until a test moves it.

#include "EngineTest.h"
#include "TempFolder.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"

class PlayerTest : public EngineTest {
  protected:
    PlayerTest();

    static UserModel& User() { return UserModel::Writable(); }
    static int64_t Props(const std::string& id);

    // Saves, ends the game, and starts it again after so many seconds. Nothing of the record may be lost on the way.
    void Restart(int64_t secondsAway = 0);

    // The toasts since the last call, "first|second".
    static std::string Toasts();

    TempFolder folder;
};

#pragma once
// Shows advertisements. As long as no advertisement network is connected, the game's settings decide whether a reward
// is paid without one.

#include "game.h"

enum class AdCloseType { NONE, LOAD_FAILED, CLOSE, FINISHED };
ENUM_NAMES(AdCloseType, NONE, LOAD_FAILED, CLOSE, FINISHED)

class AdManager : public Singleton<AdManager> {
  public:
    // Answers only once a reward is earned.
    void ShowRewardAd(const std::string& adPosition, const Action<AdCloseType>& callback);
};

#pragma once
// Advertisements that the player watches for a reward.

#include "Prelude.h"

namespace GameFunction {

// Calls back once the reward is earned: at once for players who have bought the privilege to skip advertisements. The
// position names the place in the game for the reports.
void ShowRewardAd(const std::string& adPosition, const Action<>& callBack);
bool IsBuyFreeAdsVip();

}  // namespace GameFunction

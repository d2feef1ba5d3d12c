#pragma once
// What the ship earns by itself, for the player to collect from time to time. Time is in seconds.

#include "model/GoodsInfo.h"

namespace GameFunction {

inline constexpr int64_t kOffLineRewardFrom = 1800;  // from when on the player is told of it

std::vector<GoodsInfo> GetOffLineRewards(int64_t time);
float GetOnceRewardByOffLine(int pType, int64_t time);  // gold (1), wood (2) or food (3)
int64_t GetMaxOffLineTime();                            // in hours

}  // namespace GameFunction

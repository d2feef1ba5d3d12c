#pragma once
// Rewards for getting ahead and for coming back.

#include "Answers.h"

namespace ApiHelper {

void ReceiveChapterReward(int chapterRewardID, const GoodsCallback& callBack = nullptr);
void ReceivePreFunctionReward(int functionID, const GoodsCallback& callBack = nullptr);
// What the ship has earned by itself, as many times over.
void ReceiveOffLineReward(int multiplier, const GoodsCallback& callBack = nullptr);
// For so many friends who came aboard.
void ReceiveShareInviteReward(int rewardID, int friends, const GoodsCallback& callBack = nullptr);

}  // namespace ApiHelper

#pragma once
// Lessons that are over, and what tasks and the daily sign-in give.

#include "Answers.h"

namespace ApiHelper {

void RefreshGuide(int groupID, int stepIndex, const Callback& callBack = nullptr);
void AddFinishedGuideGroupID(int groupID, const Callback& callBack = nullptr);

void SignIn(const GoodsCallback& callBack = nullptr);
void ReceiveGuideTaskReward(const GoodsCallback& callBack = nullptr);  // of the main task
// Also those of the fleet's level.
void ReceiveChallengeTaskReward(const std::string& taskID, const GoodsCallback& callBack = nullptr);
void ReceiveChallengeTaskRoundReward(const std::string& roundRewardID, const GoodsCallback& callBack = nullptr);

}  // namespace ApiHelper

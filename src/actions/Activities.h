#pragma once
// The limited activities: time online, fishing, and the call for sailors. Each has tasks, points and rewards for both.

#include "Answers.h"

namespace ApiHelper {

// --- Time online
void ReceiveActiveDayOnLineTaskReward(const std::string& taskID, const GoodsCallback& callBack = nullptr);
void ReceiveActiveDayOnLinePointReward(const std::string& pointID, const GoodsCallback& callBack = nullptr);

// --- Fishing. A throw takes a rod; the fish that bites gives its reward, and a doubled one is granted once more.
void StartGoFish(const Callback& callBack = nullptr);
void GetGoFishReward(const std::string& fishID, const GoodsCallback& callBack = nullptr);
void ReceiveFishReward(int multiplier, const GoodsList& rewards, const GoodsCallback& callBack = nullptr);
void ReceiveActiveGoFishingTaskReward(const std::string& taskID, const GoodsCallback& callBack = nullptr);
void ReceiveActiveGoFishingPointReward(const std::string& pointID, const GoodsCallback& callBack = nullptr);
void ReceiveActiveGoFishingAchievement(const std::string& taskID, const GoodsCallback& callBack = nullptr);

// --- The call for sailors
void ReceiveActiveHeroTaskReward(const std::string& taskID, const GoodsCallback& callBack = nullptr);
void ActiveHeroBuy(int shopID, const GoodsCallback& callBack = nullptr);

}  // namespace ApiHelper

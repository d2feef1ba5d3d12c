#pragma once
// What the player's privileges, three-day gifts and battle pass give them, and the offers that the game has shown.

#include "Answers.h"

namespace ApiHelper {

void AddGiftPushInfo(const std::string& giftID);

void ReceiveVipDayReward(const std::string& vipID, const GoodsCallback& callBack = nullptr);
void ThreeDayGiftSignIn(const std::string& giftID, const GoodsCallback& callBack = nullptr);

// --- Battle pass: one reward, or all that can be taken
void ReciveBattlePassReward(int chapterID, bool isFree, const GoodsCallback& callBack = nullptr);
void ReceiveBattlePassReward(const GoodsCallback& callBack = nullptr);

}  // namespace ApiHelper

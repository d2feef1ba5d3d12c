#pragma once
// The offers of the shop: rows of the table PayShop.

#include "Answers.h"

namespace ApiHelper {

// An offer for an advertisement answers once the reward is earned.
void PurchaseShopGoods(const std::string& shopGoodsID, const GoodsCallback& callBack = nullptr);
// Hands out what an offer holds and counts it as bought.
GoodsList ReceiveShopGoodsReward(const std::string& shopGoodsID);

}  // namespace ApiHelper

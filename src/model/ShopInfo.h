#pragma once
// What the player has bought, been offered and been given.

#include "GoodsInfo.h"

enum class ShopBoxType { None, Hero, SeaMap, Gold, Wood, Sliver, Food };
ENUM_NAMES(ShopBoxType, None, Hero, SeaMap, Gold, Wood, Sliver, Food)

struct ShopBoxInfo {
    ShopBoxType boxType = ShopBoxType::None;
    int times = 0;         // opened today
    int64_t downTime = 0;  // seconds until it opens again
    GoodsType rewardType = GoodsType::None;
    std::string rewardID;
    int64_t rewardCount = 0;
    FIELDS(boxType, times, downTime, rewardType, rewardID, rewardCount)
};

struct HeroBadgeShopInfo {
    int slotIndex = 0;
    std::string heroID;
    bool isBuy = false;
    int64_t price = 0;
    FIELDS(slotIndex, heroID, isBuy, price)
};

struct PurchaseShopInfo {
    std::string goodsID;
    int buyTimes = 0;  // since it was last refreshed
    int64_t downTime = 0;
    FIELDS(goodsID, buyTimes, downTime)
};

struct ThreeDayGiftInfo {
    std::string giftID;
    int dayIndex = 0;      // of the next part, from 1
    bool isSigin = false;  // today's has been taken
    FIELDS(giftID, dayIndex, isSigin)
};

struct GiftPushInfo {
    std::string giftID;
    int64_t pushTimes = 0;  // today
    int64_t coolTime = 0;   // seconds until it may be offered again
    int64_t limitTime = 0;  // seconds for which the offer still lasts
    std::vector<GoodsInfo> rewardInfos;
    FIELDS(giftID, pushTimes, coolTime, limitTime, rewardInfos)
};

struct BattlePassRewardInfo {
    int chapterID = 0;
    bool freeReward = false, payReward = false;  // taken
    FIELDS(chapterID, freeReward, payReward)
};

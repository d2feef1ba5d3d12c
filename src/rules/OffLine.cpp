/*
 * Turns a stretch of time into gold, wood and food, leaving out a resource that comes to nothing,
 * so the list may be empty.
 */
#include "rules/OffLine.h"

#include "StaticData/StaticConfig.h"
#include "core/Goods.h"
#include "core/Utils/Parse.h"
#include "rules/Gifts.h"
#include "rules/Goods.h"

using StaticDataInterface::Configs;

namespace GameFunction {

std::vector<GoodsInfo> GetOffLineRewards(int64_t time) {
    std::vector<GoodsInfo> rewards;
    int pType = 0;
    // The order of the IDs must match pType: 1 is gold, 2 wood, 3 food.
    for (auto* id : {Constant::Gold_ID, Constant::Wood_ID, Constant::Food_ID})
        if (int64_t count = ToLong(GetOnceRewardByOffLine(++pType, time)); count > 0)
            rewards.push_back({GoodsType::Props, id, count});
    return rewards;
}

float GetOnceRewardByOffLine(int pType, int64_t time) {
    // Only full periods pay: 1809 seconds make 180 of them, like 1800.
    constexpr int64_t period = 10;
    return float(ToLong(Configs->GetFloatDataById("RevenueFactorOffline") * GetOnceRewardBaseValue(pType) *
                        (1 + GetOnceRewardPctValue(pType)) * float(time / period)));
}

int64_t GetMaxOffLineTime() {
    return Configs->GetLongDataById("MaxOffLineTime") + Utils::LongParseByString(GetVipParameter("VipOfflineUp"));
}

}  // namespace GameFunction

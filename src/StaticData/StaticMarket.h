/*
 * Looks up a good by its ID, or lists the goods that a player's chapter has unlocked.
 */
#pragma once
// The goods of the black market.

#include "Table.h"

struct Static_Market_t {
    std::string ID, Icon;
    int UnlockChapter = 0, Weight = 0, RewardType = 0;
    std::string RewardID;
    int64_t RewardCount = 0;
    std::string CostID;
    int64_t CostCount = 0;
    std::string Remark;
    FIELDS(ID, Icon, UnlockChapter, Weight, RewardType, RewardID, RewardCount, CostID, CostCount, Remark)
};

class StaticMarket : public KeyedTable<"Market", &Static_Market_t::ID> {
  public:
    const Row* GetMarket(std::string_view marketID) const { return Find(marketID); }
    std::vector<const Row*> GetUnlcokMarketGoods(int chapter) const {
        // Goods of earlier chapters stay on the list: one with UnlockChapter 3 is left out at
        // chapter 2 and appears from 3 on.
        return Where([&](auto& row) { return row.UnlockChapter <= chapter; });
    }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticMarket> Market;
}

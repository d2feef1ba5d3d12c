#pragma once
// What the boxes of the shop cost and hold, by chapter.

#include "Table.h"

struct Static_Shop_t {
    int LevelID = 0;           // the last chapter of these prices
    int64_t UseGoldCount = 0;  // in diamonds
    int64_t WoodCount = 0, FoodCount = 0;
    int64_t SliverCount = 0;  // gold
    int MaxTimes = 0;
    std::string Slot1RewardTypes, Slot1RewardIDs, Slot1RewardCounts;
    FIELDS(LevelID, UseGoldCount, WoodCount, FoodCount, SliverCount, MaxTimes, Slot1RewardTypes, Slot1RewardIDs,
           Slot1RewardCounts)
};

class StaticShop : public KeyedTable<"Shop", &Static_Shop_t::LevelID> {
  public:
    // Of the first row that reaches the chapter; beyond the table, of the last.
    const Row* GetShopData(int chapterID) const {
        auto* row = FirstWhere([&](auto& row) { return row.LevelID >= chapterID; });
        return row ? row : LastRow();
    }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticShop> Shop;
}

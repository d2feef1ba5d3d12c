#pragma once
// The random gifts of the places that a ship meets.

#include "Table.h"
#include "core/helpers/RandomHelper.h"

enum class GiftType { Tribe = 1, Altar, Treasure, FoodField, DiamondField, WoodField };
ENUM_NAMES(GiftType, Tribe, Altar, Treasure, FoodField, DiamondField, WoodField)

struct Static_Gift_t {
    std::string ID, Icon;
    int Type = 0;  // GiftType
    int StartChapter = 0, EndChapter = 0, Weight = 0;
    std::string RewardTypes, RewardIDs, RewardCounts, Remark;
    FIELDS(ID, Icon, Type, StartChapter, EndChapter, Weight, RewardTypes, RewardIDs, RewardCounts, Remark)
};

class StaticGift : public KeyedTable<"Gift", &Static_Gift_t::ID> {
  public:
    const Row* GetGift(std::string_view giftID) const { return Find(giftID); }
    // By weight; null when there is none for that place and chapter.
    const Row* GetRandomGift(int type, int unlcokChapter) const {
        auto gifts = Where([&](auto& row) {
            return row.Type == type && row.StartChapter <= unlcokChapter && unlcokChapter <= row.EndChapter;
        });
        return gifts.empty() ? nullptr : gifts[RandomHelper::RandomWeightsIndex(Column(gifts, &Row::Weight))];
    }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticGift> Gift;
}

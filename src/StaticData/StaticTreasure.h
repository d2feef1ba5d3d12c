#pragma once
// The treasures, which raise attributes of the ship. A treasure's shards are the prop of the same id.

#include "Table.h"

struct Static_Treasure_t {
    std::string ID, Name;
    int Quality = 0;
    std::string Icon, Des, AttributeTypes, AttributeBaseValues, AttributeAddValue, IsPercentage, Remark;
    FIELDS(ID, Name, Quality, Icon, Des, AttributeTypes, AttributeBaseValues, AttributeAddValue, IsPercentage, Remark)
};

class StaticTreasure : public KeyedTable<"Treasure", &Static_Treasure_t::ID> {
  public:
    const Static_Treasure_t* GetTreasure(std::string_view treasureID) const { return Find(treasureID); }
    const std::vector<const Static_Treasure_t*>& GetAllDataList() const { return mRows; }
    const auto& GetAllDatas() const { return mDatas; }
    // The description with the values of that level in the place of <number1>, <number2>, …
    std::string GetTreasureDes(std::string_view treasureID, int level) const;
};

namespace StaticDataInterface {
inline constexpr Holder<StaticTreasure> Treasure;
}

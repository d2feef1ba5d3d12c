#pragma once
// The looks that fleet ships can wear. Each raises some attributes, by a base and an addition for every level of the
// skin.

#include "Table.h"

struct Static_FleetSkin_t {
    std::string ID;
    int Type = 0;
    std::string Name;
    int Quality = 0;
    std::string IconSmall, IconMedium, IconLarge, Des;
    std::vector<int> AttributeTypes;
    std::vector<float> AttributeBaseValues, AttributeAddValue;
    std::string Remark;
    FIELDS(ID, Type, Name, Quality, IconSmall, IconMedium, IconLarge, Des, AttributeTypes, AttributeBaseValues,
           AttributeAddValue, Remark)
};

class StaticFleetSkin : public KeyedTable<"FleetSkin", &Static_FleetSkin_t::ID> {
  public:
    const Static_FleetSkin_t* GetFleetSkin(std::string_view skinID) const { return Find(skinID); }
    const auto& GetAllData() const { return mDatas; }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticFleetSkin> FleetSkin;
}

#pragma once
// Attributes by star, the same for all heroes.

#include "Table.h"

struct Static_HeroStarAttribute_t {
    int StarLevel = 0;
    std::string AttributeTypes, AttributeValues;
    int NextStartLevel = 0;
    std::string Des, Remark;
    FIELDS(StarLevel, AttributeTypes, AttributeValues, NextStartLevel, Des, Remark)
};

class StaticHeroStarAttribute : public KeyedTable<"HeroStarAttribute", &Static_HeroStarAttribute_t::StarLevel> {
  public:
    // The last row before the first one above the level.
    const Static_HeroStarAttribute_t* GetData(int starLevel) const {
        const Static_HeroStarAttribute_t* reached = nullptr;
        for (auto* row : mRows) {
            if (row->StarLevel > starLevel) break;
            reached = row;
        }
        return reached;
    }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticHeroStarAttribute> HeroStarAttribute;
}

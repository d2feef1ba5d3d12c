#pragma once
// The levels of gun slots, from 0: no gun built yet. A row holds what the step to the next level needs.

#include "PricedTable.h"

struct Static_GunUpLevel_t {
    int ID = 0, UnlcokChapterID = 0;
    float BaseHurt = 0;
    std::string UseGoodsIDs, UseGoodsCounts;
    float Attribute = 0;
    std::string Remarks;
    FIELDS(ID, UnlcokChapterID, BaseHurt, UseGoodsIDs, UseGoodsCounts, Attribute, Remarks)
};

class StaticGunUpLevel : public PricedTable<"GunUpLevel", &Static_GunUpLevel_t::ID, &Static_GunUpLevel_t::UseGoodsIDs,
                                            &Static_GunUpLevel_t::UseGoodsCounts> {
  public:
    const Static_GunUpLevel_t* GetGunData(int level) const { return Find(level); }
    int GetGunMaxLevel() const { return LastKey(); }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticGunUpLevel> GunUpLevel;
}

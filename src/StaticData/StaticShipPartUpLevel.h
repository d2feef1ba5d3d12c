#pragma once
// What it takes to raise a part of the ship from one quality level to the next.

#include "Table.h"

struct Static_ShipPartUpLevel_t {
    int QualityLevel = 0;
    int64_t Exp = 0;
    std::string Remark;
    FIELDS(QualityLevel, Exp, Remark)
};

class StaticShipPartUpLevel : public KeyedTable<"ShipPartUpLevel", &Static_ShipPartUpLevel_t::QualityLevel> {
  public:
    const Row* GetLevelData(int qualityLevel) const { return Find(qualityLevel); }
    int GetPartMaxLevel() const { return LastKey(); }
    bool IsMaxLevel(int qualityLevel) const { return qualityLevel >= LastKey(); }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticShipPartUpLevel> ShipPartUpLevel;
}

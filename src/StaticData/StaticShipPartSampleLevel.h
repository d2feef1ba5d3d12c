#pragma once
// What the ship gains from the quality levels of all its parts together.

#include "Table.h"

struct Static_ShipPartSampleLevel_t {
    int QualityLevel = 0;  // their sum, from 0
    std::string AttributeType, AttributeValue, Remark;
    FIELDS(QualityLevel, AttributeType, AttributeValue, Remark)
};

class StaticShipPartSampleLevel
    : public KeyedTable<"ShipPartSampleLevel", &Static_ShipPartSampleLevel_t::QualityLevel> {
  public:
    const Row* GetLevelData(int qualityLevel) const { return Find(qualityLevel); }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticShipPartSampleLevel> ShipPartSampleLevel;
}

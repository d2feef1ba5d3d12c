/*
 * Keeps the rows of ship levels by Level and tells when the last one is reached.
 */
#pragma once
// How much a fleet ship's level adds to its score.

#include "Table.h"

struct Static_FleetSlotLevel_t {
    int Level = 0;
    std::string AttributeTypes, AttributeValues, CostGoodsTypes, CostGoodsIds, CostGoodsCounts;
    FIELDS(Level, AttributeTypes, AttributeValues, CostGoodsTypes, CostGoodsIds, CostGoodsCounts)
};

class StaticFleetSlotLevel : public KeyedTable<"FleetSlotLevel", &Static_FleetSlotLevel_t::Level> {
  public:
    const Static_FleetSlotLevel_t* GetFleetSlotData(int slotLevel) const { return Find(slotLevel); }
    // The table must end with its highest level, since only the last key is compared; levels
    // beyond it count as the maximum too.
    bool FleetSlotIsMaxLevel(int level) const { return level >= LastKey(); }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticFleetSlotLevel> FleetSlotLevel;
}

/*
 * Keeps the rows of fleet levels by Level and tells when the last one is reached.
 */
#pragma once
// The levels of the fleet as a whole.

#include "Table.h"

struct Static_FleetLevel_t {
    int Level = 0;
    std::string Task;
    int SlotCount = 0, MaxLevel = 0, DispatchCount = 0;
    std::string RewardTypes, RewardIDs, RewardCounts;
    int64_t TimePinion = 0;
    FIELDS(Level, Task, SlotCount, MaxLevel, DispatchCount, RewardTypes, RewardIDs, RewardCounts, TimePinion)
};

class StaticFleetLevel : public KeyedTable<"FleetLevel", &Static_FleetLevel_t::Level> {
  public:
    const Static_FleetLevel_t* GetFleetLevelData(int level) const { return Find(level); }
    // The last key is taken as the highest, so the table must end with its top level. With 30 as
    // the last, 30 and 31 both count as the maximum.
    bool FleetLevelIsMax(int level) const { return level >= LastKey(); }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticFleetLevel> FleetLevel;
}

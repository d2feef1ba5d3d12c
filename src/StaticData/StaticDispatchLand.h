#pragma once
// The islands that the scouting ship finds and from which transports bring goods.

#include "Table.h"

struct Static_DispatchLand_t {
    int IslandLevel = 0, LevelId = 0, IslandType = 0;
    std::string Name, Icon;
    int Quality = 0;
    int64_t Time = 0;
    std::string RewardTypes, RewardIDs, RewardCounts;
    FIELDS(IslandLevel, LevelId, IslandType, Name, Icon, Quality, Time, RewardTypes, RewardIDs, RewardCounts)
};

class StaticDispatchLand : public KeyedTable<"DispatchLand", &Static_DispatchLand_t::LevelId> {
  public:
    const Static_DispatchLand_t* GetDispatchLand(int landID) const { return Find(landID); }
    // None: the islands don't belong to seas.
    std::vector<const Static_DispatchLand_t*> GetDispatchLandBySea(int) const { return {}; }
    // What one search finds: for each place an island of the wanted quality (islandKinds), or of the first quality
    // there is. An island may come twice.
    std::vector<int> GetReconnaissanceLand(int islandLevel, int requireCount, const std::vector<int>& islandTypes,
                                           const std::vector<int>& islandKinds) const;
};

namespace StaticDataInterface {
inline constexpr Holder<StaticDispatchLand> DispatchLand;
}

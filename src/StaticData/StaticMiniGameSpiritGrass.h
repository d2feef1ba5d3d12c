#pragma once
// The plants and the grass of the plant harvest.

#include "Table.h"

struct Static_MiniGameSpiritPlantGrass_t {
    std::string GrassId, Res;
    int GrassType = 0;  // 1 plant, 2 grass
    int Weights = 0;
    std::string RewardIDs, RewardCounts;
    int SpineIndex = 0;
    FIELDS(GrassId, Res, GrassType, Weights, RewardIDs, RewardCounts, SpineIndex)
};

class StaticMiniGameSpiritGrass
    : public KeyedTable<"MiniGameSpiritPlantGrass", &Static_MiniGameSpiritPlantGrass_t::GrassId> {
  public:
    const Row* GetSpiritPlantGrassData(std::string_view id) const { return Find(id); }
    // The weight of each kind.
    OrderedMap<std::string, int> GetSpiritPlantTypeData(int type) const;
    // How many of each kind of plant, and of each kind of grass, a map gets.
    OrderedMap<std::string, int> GetAllSpiritCount(int spiritPlantCount) const;
    OrderedMap<std::string, int> GetAllGrassCount(int x, int y, int spiritPlantCount) const;
    const Row* GetRandomGrassData() const;
    // Shares the total out by weight. The last kind takes what rounding leaves over.
    static OrderedMap<std::string, int> CalculateRandomDistribution(int total,
                                                                    const OrderedMap<std::string, int>& inputDict);
};

namespace StaticDataInterface {
inline constexpr Holder<StaticMiniGameSpiritGrass> MiniGameSpiritGrass;
}

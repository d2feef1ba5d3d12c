#pragma once
// What makes the harvester faster or lets them reach farther.

#include "Table.h"

struct Static_MiniGameSpiritPlantProp_t {
    int GameID = 0;
    std::string PropId, Res;
    int AttributeType = 0;  // 1 speed, 2 reach
    float AttributeVallue = 0;
    int Weights = 0;
    int LimitCount = 0;  // how many a player may pick up in a game
    FIELDS(GameID, PropId, Res, AttributeType, AttributeVallue, Weights, LimitCount)
};

class StaticMiniGameSpiritPlantProp
    : public KeyedTable<"MiniGameSpiritPlantProp", &Static_MiniGameSpiritPlantProp_t::PropId> {
  public:
    const Row* GetSpiritPlantPropData(std::string_view id) const { return Find(id); }
    // How many of each kind a map gets.
    OrderedMap<std::string, int> GetAllPropCounts(int total) const;
};

namespace StaticDataInterface {
inline constexpr Holder<StaticMiniGameSpiritPlantProp> MiniGameSpiritPlantProp;
}

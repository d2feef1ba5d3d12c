/*
 * Holds the settings keyed by GameID and draws a whole row by weight, so that map size, speeds and
 * counts come from the same game.
 */
#pragma once
// The settings of the plant harvest.

#include "Table.h"
#include "core/helpers/RandomHelper.h"

struct Static_MiniGameSpiritPlant_t {
    int GameID = 0;
    int Time = 0;         // seconds
    std::string MapSize;  // in tiles: width;height
    float BaseSpeed = 0, AttackSpeed = 0, AttackDistance = 0;
    int BaseView = 0, Weight = 0, SpiritPlantCount = 0, PropCount = 0;
    FIELDS(GameID, Time, MapSize, BaseSpeed, AttackSpeed, AttackDistance, BaseView, Weight, SpiritPlantCount, PropCount)
};

class StaticMiniGameSpiritPlant : public KeyedTable<"MiniGameSpiritPlant", &Static_MiniGameSpiritPlant_t::GameID> {
  public:
    // Rows and weights run in the same order, which ties each weight to its game.
    const Row* GetRandomData() const { return RandomHelper::RandomItemByWeights(Rows(), Column(Rows(), &Row::Weight)); }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticMiniGameSpiritPlant> MiniGameSpiritPlant;
}

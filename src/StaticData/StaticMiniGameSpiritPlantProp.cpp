/*
 * Shares a total among the kinds of props by weight, with the same rounding as for plants and
 * grass.
 */
#include "StaticMiniGameSpiritPlantProp.h"

#include "StaticMiniGameSpiritGrass.h"

OrderedMap<std::string, int> StaticMiniGameSpiritPlantProp::GetAllPropCounts(int total) const {
    OrderedMap<std::string, int> weights;
    for (auto* row : Rows()) weights.Add(row->PropId, row->Weights);
    return StaticMiniGameSpiritGrass::CalculateRandomDistribution(total, weights);
}

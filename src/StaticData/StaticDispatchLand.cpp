/*
 * Draws the islands for one search: rows of the right level and type are grouped by quality, then
 * one island is drawn for each place.
 */
#include "StaticDispatchLand.h"

#include <algorithm>

#include "core/helpers/RandomHelper.h"

std::vector<int> StaticDispatchLand::GetReconnaissanceLand(int islandLevel, int requireCount,
                                                           const std::vector<int>& islandTypes,
                                                           const std::vector<int>& islandKinds) const {
    OrderedMap<int, std::vector<int>> byQuality;
    for (auto* row : mRows)
        if (row->IslandLevel == islandLevel && std::ranges::count(islandTypes, row->IslandType) > 0)
            byQuality[row->Quality].push_back(row->LevelId);
    std::vector<int> found;
    // Below, begin() is dereferenced as the fallback, which needs at least one group.
    if (byQuality.empty()) return found;
    for (int i = 0; i < requireCount; ++i) {
        // With islandKinds {3} and requireCount 2, the first place wants quality 3 and the second,
        // past the end of the list, quality 1.
        auto* wanted = byQuality.Find(i < int(islandKinds.size()) ? islandKinds[i] : 1);
        found.push_back(RandomHelper::RandomItem(wanted ? *wanted : byQuality.begin()->second));
    }
    return found;
}

/*
 * Splits a number of things among kinds in proportion to their weights. The two count methods
 * gather the weights of one GrassType and pass them to CalculateRandomDistribution, which rounds
 * each share and then corrects the counts from the last kind backwards. That split gives the same
 * result each time; only GetRandomGrassData draws.
 */
#include "StaticMiniGameSpiritGrass.h"

#include <algorithm>
#include <cmath>

#include "core/helpers/RandomHelper.h"

namespace {
constexpr int kPlant = 1;
constexpr int kGrass = 2;
}  // namespace

OrderedMap<std::string, int> StaticMiniGameSpiritGrass::GetSpiritPlantTypeData(int type) const {
    OrderedMap<std::string, int> weights;
    for (auto* row : Rows())
        if (row->GrassType == type) weights.Add(row->GrassId, row->Weights);
    return weights;
}

OrderedMap<std::string, int> StaticMiniGameSpiritGrass::GetAllSpiritCount(int spiritPlantCount) const {
    return CalculateRandomDistribution(spiritPlantCount, GetSpiritPlantTypeData(kPlant));
}

OrderedMap<std::string, int> StaticMiniGameSpiritGrass::GetAllGrassCount(int x, int y, int spiritPlantCount) const {
    return CalculateRandomDistribution(x * y - spiritPlantCount, GetSpiritPlantTypeData(kGrass));
}

const Static_MiniGameSpiritPlantGrass_t* StaticMiniGameSpiritGrass::GetRandomGrassData() const {
    auto kinds = Where([](auto& row) { return row.GrassType == kGrass; });
    return RandomHelper::RandomItemByWeights(kinds, Column(kinds, &Row::Weights));
}

OrderedMap<std::string, int> StaticMiniGameSpiritGrass::CalculateRandomDistribution(
    int total, const OrderedMap<std::string, int>& inputDict) {
    double sum = 0;
    for (auto& [kind, weight] : inputDict) sum += weight;
    // Without weights, or with more plants than tiles, each kind is still listed but gets 0; the
    // sum of 1 avoids dividing by zero.
    if (sum <= 0 || total < 0) sum = 1, total = 0;
    std::vector<int> counts;
    int left = total;
    for (auto& [kind, weight] : inputDict) {
        counts.push_back(int(std::nearbyint(weight / sum * total)));  // a half goes to the even neighbour
        left -= counts.back();
    }
    // When the last kind has fewer than were given out too many, those before it pay the rest.
    for (size_t i = counts.size(); left != 0 && i-- > 0;) {
        // Five kinds of weight 1 sharing 3 round to 1 each, so left is -2: the last two drop to 0,
        // giving 1, 1, 1, 0, 0.
        int count = std::max(0, counts[i] + left);
        left -= count - counts[i];
        counts[i] = count;
    }
    OrderedMap<std::string, int> shares;
    for (auto& [kind, weight] : inputDict) shares.Add(kind, counts[shares.size()]);
    return shares;
}

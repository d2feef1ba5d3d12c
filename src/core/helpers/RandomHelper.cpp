/*
 * Draws list positions by weight, walking along the weights until the drawn number is used up.
 */
#include "RandomHelper.h"

#include <algorithm>
#include <numeric>

namespace RandomHelper {

int32_t DrawPosition(const std::vector<int32_t>& weights, bool skipZeros) {
    // RandomRange leaves its max out, hence the + 1. Weights {2, 3} draw 0 to 5: up to 2 is
    // position 0, and 5 leaves 3, which is position 1.
    int32_t left = RandomRange(0, std::accumulate(weights.begin(), weights.end(), 0) + 1);
    for (size_t i = 0; i < weights.size(); ++i) {
        if (skipZeros && weights[i] == 0) continue;
        if (weights[i] >= left) return int32_t(i);
        left -= weights[i];
    }
    return -1;
}

int32_t RandomWeightsIndex(const std::vector<int32_t>& weightsList) {
    return std::max(0, DrawPosition(weightsList, true));
}

}  // namespace RandomHelper

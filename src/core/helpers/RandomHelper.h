#pragma once
// Every random choice of the game: from a range, from a list, by weight, and a random order.

#include <cstdint>
#include <vector>

#include "engine/time/Random.h"

namespace RandomHelper {

// Whole numbers leave max out, fractions include it.
inline int32_t RandomRange(int32_t min, int32_t max) { return engine::Random::Instance().Range(min, max); }
inline float RandomRange(float min, float max) { return engine::Random::Instance().Range(min, max); }

// One of the elements from min up to, but not including, max (-1: the end); the type's zero value for an empty list.
template <class T>
T RandomItem(const std::vector<T>& list, int32_t min = 0, int32_t max = -1) {
    if (list.empty()) return T{};
    return list.at(RandomRange(min, max == -1 ? int32_t(list.size()) : max));
}

// A position drawn by weight. The draw goes from 0 to the sum of the weights, both included, so the first weight has
// one chance more than it says. With skipZeros no weight of 0 is ever drawn. -1 when there is nothing to draw.
int32_t DrawPosition(const std::vector<int32_t>& weights, bool skipZeros);

// 0 when there is nothing to draw.
int32_t RandomWeightsIndex(const std::vector<int32_t>& weightsList);

// The element at a drawn position; the type's zero value when the lists differ in length.
template <class T>
T RandomItemByWeights(const std::vector<T>& list, const std::vector<int32_t>& weightsList) {
    int32_t drawn = list.size() == weightsList.size() ? DrawPosition(weightsList, false) : -1;
    return drawn < 0 ? T{} : T(list[drawn]);
}

template <class T>
std::vector<T> RandomSortList(std::vector<T> listT) {
    for (size_t i = 1; i < listT.size(); ++i) std::swap(listT[i], listT[RandomRange(0, int32_t(i) + 1)]);
    return listT;
}

}  // namespace RandomHelper

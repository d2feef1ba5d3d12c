/*
 * Ranges of whole numbers and of floats both draw from Next, which moves mState on by one step, so
 * the same seed and the same order of calls repeat the results.
 */
#include "Random.h"

#include <random>

namespace engine {

Random::Random() { Seed(std::random_device()() | uint64_t(std::random_device()()) << 32); }

void Random::Seed(uint64_t seed) { mState = seed; }

// SplitMix64: small, fast, and the same numbers on every device.
uint32_t Random::Next() {
    uint64_t z = mState += 0x9E3779B97F4A7C15;
    z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9;
    z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
    return uint32_t((z ^ (z >> 31)) >> 32);
}

int Random::Range(int min, int max) {
    if (max <= min) return min;
    // Widened first, as max - min may not fit an int. The shift below scales to 0 up to span - 1:
    // a Next() of 2^31 with a span of 6 gives 3.
    uint64_t span = uint64_t(int64_t(max) - min);
    return int(min + int64_t((Next() * span) >> 32));
}

float Random::Range(float min, float max) { return min + (max - min) * float(Next() / 4294967295.0); }

}  // namespace engine

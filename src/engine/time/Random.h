#pragma once
// The one random generator of the game. Tests seed it.

#include <cstdint>

#include "../Singleton.h"

namespace engine {

class Random : public Singleton<Random> {
  public:
    Random();
    void Seed(uint64_t seed);
    uint32_t Next();
    int Range(int min, int max);        // max excluded; min when the range is empty
    float Range(float min, float max);  // both included

  private:
    uint64_t mState = 0;
};

}  // namespace engine

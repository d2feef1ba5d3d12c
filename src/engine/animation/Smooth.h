#pragma once
// Brings a value to a goal that may itself move, quickly at first and never past it.

#include <cmath>

namespace engine {

// The value after this frame. After `seconds` it has come more than half of the way; `speed` belongs to the value and
// lives with it.
inline float Smooth(float now, float goal, float& speed, float seconds, float frame) {
    if (seconds <= 0) {
        speed = 0;
        return goal;
    }
    // A critically damped spring, solved exactly: long frames end where short ones do.
    float pull = 2 / seconds, away = now - goal, push = speed + pull * away, rest = std::exp(-pull * frame);
    float after = (away + push * frame) * rest;
    speed = (speed - pull * push * frame) * rest;
    if (away * after < 0) {
        speed = 0;
        return goal;
    }
    return goal + after;
}

}  // namespace engine

#pragma once
// How the timers of the record go on, by one second or by many.

#include <algorithm>
#include <cstdint>

// True when the time is up.
inline bool CountDown(int64_t& left, int64_t seconds) {
    left = std::max<int64_t>(left - seconds, 0);
    return left == 0;
}

// Starts again each time it is up, until that has happened often enough. Answers how often it has; the rest of the last
// period is what is left.
inline int64_t CountRounds(int64_t& left, int64_t period, int64_t seconds, int64_t mostRounds = INT64_MAX) {
    if (mostRounds <= 0) return 0;
    left = std::max<int64_t>(left, 1);
    if (seconds < left) {
        left -= seconds;
        return 0;
    }
    seconds -= left;
    left = period;
    if (period <= 0) return 1;  // the table names none
    int64_t rounds = 1 + seconds / period;
    if (rounds >= mostRounds) return mostRounds;
    left -= seconds % period;
    return rounds;
}

#pragma once
// The device's clock since 1970 UTC, as it is: WorldTimeManager has the time that can be trusted.

#include "Prelude.h"
#include "engine/time/Clock.h"

namespace TimeHelper {

inline int64_t ClientNow() { return Clock::Now(); }  // milliseconds
inline int64_t ClientNowSeconds() { return ClientNow() / 1000; }
inline int64_t Now() { return ClientNow(); }

// Minutes and seconds, "02:05"; whole hours are dropped.
inline std::string ToTimeFormat(float time) {
    int32_t seconds = ToInt(time) % 3600;
    return fmt::format("{:02}:{:02}", seconds / 60, seconds % 60);
}

}  // namespace TimeHelper

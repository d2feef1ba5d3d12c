#include "Clock.h"

#include <atomic>
#include <chrono>

namespace engine {
namespace {
// Microseconds, so that short frames add up. Negative: the real time counts.
std::atomic<int64_t> gSetTime = -1;
}  // namespace

int64_t Clock::Now() {
    if (int64_t set = gSetTime; set >= 0) return set / 1000;
    using namespace std::chrono;
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

void Clock::SetNow(int64_t milliseconds) { gSetTime = milliseconds * 1000; }
void Clock::UseRealTime() { gSetTime = -1; }

void Clock::Advance(float seconds) {
    mFrameTime = seconds;
    mSinceStart += seconds;
    ++mFrame;
    if (gSetTime >= 0) gSetTime += int64_t(double(seconds) * 1e6 + 0.5);
}

}  // namespace engine

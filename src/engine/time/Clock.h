#pragma once
// The one clock. The frame loop moves it; tests set it.

#include <cstdint>

#include "../Singleton.h"

namespace engine {

class Clock : public Singleton<Clock> {
  public:
    // The device's time in milliseconds since 1970-01-01 UTC. May be called from any thread.
    static int64_t Now();
    // Stops the device's time at this moment; it then moves with the frames only. For tests.
    static void SetNow(int64_t milliseconds);
    static void UseRealTime();

    float FrameTime() const { return mFrameTime * timeScale; }  // seconds of this frame, scaled
    float UnscaledFrameTime() const { return mFrameTime; }
    double SinceStart() const { return mSinceStart; }  // unscaled seconds of all frames
    int64_t Frame() const { return mFrame; }
    void Advance(float seconds);

    float timeScale = 1;

  private:
    float mFrameTime = 0;
    double mSinceStart = 0;
    int64_t mFrame = 0;
};

}  // namespace engine

// Shows how many frames a second the game manages.

#include <deque>
#include <numeric>

#include "core/CustomBehaviour.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "engine/time/Clock.h"

// Averages over the latest frames and writes the result twice a second, not on every frame.
class DebugInfo : public CustomBehaviour {
  public:
    void Started() override {
        Every(0.5f, [this] { ReflashFPS(); });
    }
    void Update() override {
        mFrameTimes.push_back(Clock::Instance().UnscaledFrameTime());
        // Keeps at most 20 frames, so old ones stop counting.
        if (mFrameTimes.size() > 20) mFrameTimes.pop_front();
    }
    FIELDS(mFps)

  private:
    void ReflashFPS() {
        float all = std::accumulate(mFrameTimes.begin(), mFrameTimes.end(), 0.f);
        // Frames divided by their total time: 20 frames in 0.32 seconds show 62.50. The check
        // avoids dividing by zero before any time was measured.
        if (all > 0) mFps->SetText(fmt::format("FPS: {:.2f}", float(mFrameTimes.size()) / all));
    }
    Ref<Text> mFps;
    std::deque<float> mFrameTimes;  // the last ones
};
COMPONENT(DebugInfo)

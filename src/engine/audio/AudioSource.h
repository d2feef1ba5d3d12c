#pragma once
// Plays one sound at a time. It keeps the sound's time by itself, frame by frame, so that it ends when it should also
// where nothing can be heard.

#include "../object/Component.h"
#include "Sound.h"

namespace engine {

class AudioSource : public Component {
  public:
    // These two count from the next Play on.
    std::shared_ptr<const Sound> clip;
    bool loop = false;
    // 0 to 1.
    float volume = 1;
    // 0 holds the sound where it is, though it still counts as playing. Any other value is the normal speed.
    float pitch = 1;

    // From the beginning, also when it plays already. An inactive object stays silent.
    void Play();
    void Stop();
    void Pause() { mPaused = true; }
    void Resume() { mPaused = false; }
    bool IsPlaying() const { return mRest > 0 && !mPaused; }
    bool IsSilent() const { return mPaused || mHidden || pitch == 0; }

    void FrameTick() override;
    void FocusChanged(bool focused) override;
    void Disabled() override { Stop(); }

    FIELDS(loop, volume, pitch)

  private:
    float mRest = 0;  // seconds until it ends
    bool mPaused = false;
    bool mHidden = false;  // the game is in the background
};

}  // namespace engine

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

    // From the beginning or that second, also when it plays already. An inactive object stays silent. Only long sounds
    // can start further in.
    void Play(float from = 0);
    void Stop();
    // Until Resume, also what it is then told to play.
    void Pause() { mPaused = true; }
    void Resume() { mPaused = false; }
    bool IsPlaying() const { return mTime < mEnd && !mPaused; }
    // Seconds it has played, with those it left out at first and all repeats.
    float Time() const { return mTime; }
    bool IsSilent() const { return mPaused || mHidden || pitch == 0; }

    void FrameTick() override;
    void FocusChanged(bool focused) override;
    void Disabled() override { Stop(); }

    FIELDS(loop, volume, pitch)

  private:
    float mTime = 0, mEnd = 0;  // it plays from the one to the other
    bool mPaused = false;
    bool mHidden = false;  // the game is in the background
};

}  // namespace engine

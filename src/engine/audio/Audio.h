#pragma once
// The loudspeaker: it sounds what the audio sources play. Without one the game runs just the same, in silence.

#include <memory>

#include "../Singleton.h"

namespace engine {

class AudioSource;

class Audio : public Singleton<Audio> {
  public:
    // Opens the device, so that a game without a sound never does.
    Audio();
    ~Audio();

    // Off: nothing is opened. Tells it to the next Audio, also to that of the next game in this process.
    static void UseDevice(bool use);

    // Sounds the source's clip from where its time stands. When no voice is free, the sound is left out, and also when
    // the same one has begun just now: two at once would only be one, much louder.
    void Start(const AudioSource& source);
    // Follows the source's volume, and whether it is silent. A short sound that falls silent is over, unless it repeats.
    void Adjust(const AudioSource& source);
    // A long sound fades away, and the next long one waits for that.
    void End(const AudioSource& source);

  private:
    struct Device;
    std::unique_ptr<Device> mDevice;  // null: silence
};

}  // namespace engine

#pragma once
// A recorded sound as it lies in its file. Music is Ogg Vorbis, an effect a wave file: it is decoded as a whole, and for
// Ogg Vorbis the mixer would stand still meanwhile. What is heard all the time may have further takes beside it:
// cannon.wav, cannon-2.wav, cannon-3.wav. They are played by turns.

#include "../assets/Asset.h"

namespace engine {

class Sound : public Asset {
  public:
    std::vector<std::string> takes;
    float length = 0;  // of the longest, in seconds
};

template <>
std::shared_ptr<const Sound> LoadAsset(std::string_view path);

}  // namespace engine

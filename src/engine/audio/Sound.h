#pragma once
// A recorded sound, short or long, as it lies in its file (Ogg Vorbis). What is heard all the time may have further
// takes beside it: cannon.ogg, cannon-2.ogg, cannon-3.ogg. They are played by turns.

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

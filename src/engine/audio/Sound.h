#pragma once
// A recorded sound, short or long, as it lies in its file (Ogg Vorbis).

#include "../assets/Asset.h"

namespace engine {

class Sound : public Asset {
  public:
    std::string bytes;
    float length = 0;  // in seconds
};

template <>
std::shared_ptr<const Sound> LoadAsset(std::string_view path);

}  // namespace engine

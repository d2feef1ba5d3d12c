#include "Sound.h"

#include <fmt/format.h>

#include <algorithm>
#include <unordered_map>

#include "../Log.h"
#include "../Singleton.h"

namespace engine {
namespace {

struct SoundCache : Singleton<SoundCache> {
    std::unordered_map<std::string, std::shared_ptr<const Sound>> loaded;
};

uint64_t ReadNumber(std::string_view bytes, size_t at, size_t size) {
    uint64_t number = 0;
    for (size_t i = size; i-- > 0;) number = number << 8 | uint8_t(bytes.at(at + i));
    return number;
}

// A wave file opens with its bytes per second, and how many there are stands before them. Ogg Vorbis opens with its
// samples per second, and its last page tells how many there are.
float ReadLength(std::string_view bytes) {
    if (size_t data = bytes.find("data"); bytes.starts_with("RIFF") && data != bytes.npos)
        return float(double(ReadNumber(bytes, data + 4, 4)) / double(ReadNumber(bytes, 28, 4)));
    size_t header = bytes.find("\x01vorbis"), lastPage = bytes.rfind("OggS");
    if (header == bytes.npos || lastPage == bytes.npos)
        throw std::runtime_error("this is neither a wave file nor Ogg Vorbis");
    return float(double(ReadNumber(bytes, lastPage + 6, 8)) / double(ReadNumber(bytes, header + 12, 4)));
}

}  // namespace

template <>
std::shared_ptr<const Sound> LoadAsset(std::string_view path) {
    auto& known = SoundCache::Instance().loaded[std::string(Stem(path))];
    if (known) return known;
    auto sound = std::make_shared<Sound>();
    sound->path = path;
    std::string bytes;
    for (std::string take(path); ReadContent(take, bytes);
         take = fmt::format("{}-{}", Stem(path), sound->takes.size() + 1)) {
        try {
            sound->length = std::max(sound->length, ReadLength(bytes));
        } catch (const std::exception& failure) {
            LogError(take + ": " + failure.what());
            return nullptr;
        }
        sound->takes.push_back(std::move(bytes));
    }
    if (sound->takes.empty()) return nullptr;
    return known = sound;
}

}  // namespace engine

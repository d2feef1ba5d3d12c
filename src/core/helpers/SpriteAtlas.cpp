#include "SpriteAtlas.h"

#include <algorithm>

namespace {

constexpr char kEnding[] = ".spriteatlas";

struct Atlases : Singleton<Atlases> {
    OrderedMap<std::string, std::shared_ptr<SpriteAtlas>> byName;
    Atlases() {
        for (auto& picture : PicturesBelow("")) {
            std::string name = SpriteAtlas::NameFor(picture->path);
            if (name.empty()) continue;
            auto& atlas = byName[Stem(name)];
            if (!atlas) atlas = std::make_shared<SpriteAtlas>();
            atlas->path = "SpriteAtlas/" + name;
            auto file = std::string_view(picture->path).substr(picture->path.rfind('/') + 1);
            atlas->sprites.emplace_back(Stem(file), picture);
        }
    }
};

}  // namespace

std::string SpriteAtlas::NameFor(std::string_view picturePath) {
    auto parts = Split(picturePath, '/');
    bool inLanguage = picturePath.find("ImageText") != picturePath.npos;
    size_t first = inLanguage ? 1 : 0, count = inLanguage ? 3 : 2;
    if (parts.size() < std::max<size_t>(first + count, 3)) return "";
    std::string name;
    for (size_t i = 0; i < count; ++i) name += (i ? "_" : "") + std::string(parts[first + i]);
    name += kEnding;
    std::transform(name.begin(), name.end(), name.begin(),
                   [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; });
    return name;
}

template <>
std::shared_ptr<const SpriteAtlas> engine::LoadAsset(std::string_view path) {
    auto* atlas = Atlases::Instance().byName.Find(Stem(path.substr(path.rfind('/') + 1)));
    return atlas ? *atlas : nullptr;
}

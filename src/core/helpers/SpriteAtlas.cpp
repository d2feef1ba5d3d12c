#include "SpriteAtlas.h"

#include <algorithm>

namespace {

constexpr char kEnding[] = ".spriteatlas";

struct Atlases : Singleton<Atlases> {
    OrderedMap<std::string, std::shared_ptr<SpriteAtlas>> byName;
    Atlases() {
        // Pictures of a folder follow each other, and belong to one atlas.
        std::string_view folder;
        SpriteAtlas* atlas = nullptr;
        for (auto& picture : PicturesBelow("")) {
            std::string_view path = picture->path;
            size_t file = path.rfind('/') + 1;
            if (path.substr(0, file) != folder) {
                folder = path.substr(0, file);
                atlas = Named(SpriteAtlas::NameFor(path));
            }
            if (atlas) atlas->sprites.emplace_back(Stem(path.substr(file)), picture);
        }
    }
    SpriteAtlas* Named(const std::string& name) {
        if (name.empty()) return nullptr;
        auto& atlas = byName[Stem(name)];
        if (!atlas) atlas = std::make_shared<SpriteAtlas>();
        atlas->path = "SpriteAtlas/" + name;
        return atlas.get();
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
    std::transform(name.begin(), name.end(), name.begin(), [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; });
    return name;
}

template <>
std::shared_ptr<const SpriteAtlas> engine::LoadAsset(std::string_view path) {
    auto* atlas = Atlases::Instance().byName.Find(Stem(path.substr(path.rfind('/') + 1)));
    return atlas ? *atlas : nullptr;
}

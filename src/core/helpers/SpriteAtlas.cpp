/*
 * Sorts all pictures into atlases by the folders they lie in, and answers requests for an atlas by
 * its name. The constructor of Atlases fills the map once, with NameFor choosing the atlas of each
 * picture. LoadAsset then only looks up the map, and returns null for an unknown name.
 */
#include "SpriteAtlas.h"

namespace {

constexpr char kEnding[] = ".spriteatlas";

struct Atlases : Singleton<Atlases> {
    OrderedMap<std::string, std::shared_ptr<SpriteAtlas>> byName;
    Atlases() {
        for (auto& picture : PicturesBelow("")) {
            std::string name = SpriteAtlas::NameFor(picture->path);
            // A picture with too few folders above it belongs to no atlas.
            if (name.empty()) continue;
            auto& atlas = byName[Stem(name)];
            if (!atlas) {
                atlas = std::make_shared<SpriteAtlas>();
                atlas->path = "SpriteAtlas/" + name;
            }
            // The sprite's name is the file name without its folders, ending included.
            auto file = std::string_view(picture->path).substr(picture->path.rfind('/') + 1);
            atlas->sprites.emplace_back(file, picture);
        }
    }
};

}  // namespace

std::string SpriteAtlas::NameFor(std::string_view picturePath) {
    bool inLanguage = picturePath.find("ImageText") != picturePath.npos;
    size_t begin = inLanguage ? picturePath.find('/') + 1 : 0, end = begin;
    // Each pass moves end to the next slash. The language counts as a folder of its own, hence
    // three instead of two.
    for (int folders = inLanguage ? 3 : 2; folders > 0; --folders)
        if ((end = picturePath.find('/', end + 1)) == picturePath.npos) return "";
    std::string name(picturePath.substr(begin, end - begin));
    for (char& c : name) c = c == '/' ? '_' : c >= 'A' && c <= 'Z' ? char(c + 32) : c;
    return name + kEnding;
}

template <>
std::shared_ptr<const SpriteAtlas> engine::LoadAsset(std::string_view path) {
    // Only the last part of the path counts, so the folder that a caller names does not matter.
    auto* atlas = Atlases::Instance().byName.Find(Stem(path.substr(path.rfind('/') + 1)));
    return atlas ? *atlas : nullptr;
}

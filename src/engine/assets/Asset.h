#pragma once
// What is loaded by path and shared: pictures, templates, sounds, rigs, texts. Paths are relative to content/ and may
// carry any ending; the file is found by the part before it.

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "../object/Geometry.h"

namespace engine {

class Asset {
  public:
    virtual ~Asset() = default;
    std::string path;
};

// A picture lies somewhere on a page, together with others. Sizes are in picture units: one pixel each, as drawn.
class Picture : public Asset {
  public:
    int page = -1;
    Rect area;   // its pixels on the page, y down
    Vec2 size;   // in picture units
    Vec2 pivot;  // the drawing's own point (0, 0), seen from the upper left corner, y down
    Vec2 shape;  // where it lies on the page again, all white and half as large; (0, 0): nowhere
};

// The path up to its ending: "Sound/GetGold.mp3" and "Sound/GetGold.ogg" are one.
std::string_view Stem(std::string_view path);

// The only way files of content/ are read: on phones the game's package is no folder. Empty and false when missing.
bool ReadContent(std::string_view path, std::string& bytes);
// The whole path of the file with this stem, ending included, or "".
std::string FindContent(std::string_view path);
// Null when there is none.
std::shared_ptr<const Picture> FindPicture(std::string_view path);
// Everything below a folder, in the order of the alphabet.
std::vector<std::string> ContentBelow(std::string_view folder);
std::vector<std::shared_ptr<const Picture>> PicturesBelow(std::string_view folder);

// Reads another package from now on, or the game's own again. For tests.
void SetContentFolder(const std::string& folder = "");

// Loads an asset of that kind, or answers the one loaded before; null when there is none. Each kind defines its own.
template <class T>
std::shared_ptr<const T> LoadAsset(std::string_view path);
template <>
std::shared_ptr<const Picture> LoadAsset(std::string_view path);

}  // namespace engine

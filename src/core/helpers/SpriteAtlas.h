#pragma once
// All pictures of one theme, by name. "commonimage_hero" holds what lies below CommonImage/Hero, "en_main_btn" what lies
// below ImageText/EN/Main/Btn.

#include "Prelude.h"
#include "engine/assets/Asset.h"

class SpriteAtlas : public Asset {
  public:
    std::vector<std::pair<std::string, std::shared_ptr<const Picture>>> sprites;

    // The atlas that a picture belongs to, or "" for a path that has too few folders.
    static std::string NameFor(std::string_view picturePath);
};
template <>
std::shared_ptr<const SpriteAtlas> engine::LoadAsset(std::string_view path);

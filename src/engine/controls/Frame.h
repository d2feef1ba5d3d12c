#pragma once
// The picture behind a control, stretched so that its borders keep their size. styles.xml names them.

#include "../assets/Asset.h"

namespace engine {

class Frame : public Asset {
  public:
    std::shared_ptr<const Picture> picture;  // null: a plain surface
    Insets border;
    Insets padding;  // from the frame's edge to its content
};

// By its name in styles.xml; any other path is a picture that is stretched as a whole.
template <>
std::shared_ptr<const Frame> LoadAsset(std::string_view path);

}  // namespace engine

#pragma once
// A picture in the sea. Its own point (0, 0) lies where the object is; 100 of its units are one of the world.

#include <memory>

#include "../assets/Asset.h"
#include "../object/Component.h"

namespace engine {

class Sprite : public Component {
  public:
    std::shared_ptr<const Picture> image;
    Colour colour;
    // Repeated so often to the right and downwards, for water and ropes.
    Vec2 repeat{1, 1};

    void Draw(Painter& painter, const Matrix& toWindow, float alpha) override;

    FIELDS(image, colour, repeat)
};

}  // namespace engine

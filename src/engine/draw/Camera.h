#pragma once
// The eye over the sea. `size` is half the height that it sees on a screen of the usual shape.

#include "../Singleton.h"
#include "../object/Component.h"
#include "../object/Geometry.h"

namespace engine {

class Camera : public Component, public SingleComponent<Camera> {
  public:
    float size = 10;

    Matrix ToWindow() const;  // from the world to pixels, y down
    Vec2 WorldPoint(Vec2 pixel) const { return ToWindow().Inverse() * pixel; }

    FIELDS(size)
};

}  // namespace engine

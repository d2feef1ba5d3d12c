/*
 * Maps the world to window pixels around the window's middle, y flipped; size 10 gives 96 pixels a
 * unit at canvas scale 1.
 */
#include "Camera.h"

#include "../Engine.h"
#include "../object/Register.h"

namespace engine {
COMPONENT(Camera)

Matrix Camera::ToWindow() const {
    auto& engine = Engine::Instance();
    float pixels = 960 / size * engine.CanvasScale();
    Vec2 middle = engine.windowSize * 0.5f;
    return Matrix{pixels, 0, 0, -pixels, middle.x, middle.y} * object->World().Inverse();
}

}  // namespace engine

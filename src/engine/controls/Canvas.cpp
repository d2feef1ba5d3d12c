/*
 * Scales a board in the sea down once, and fits a screen canvas to the window each frame.
 */
#include "Canvas.h"

#include "../Engine.h"
#include "../object/Register.h"

namespace engine {
COMPONENT(Canvas)

void Canvas::Created() {
    if (inSea) object->SetScale({0.01f, 0.01f, 1});
    FrameTick();
}

void Canvas::FrameTick() {
    if (!inSea) SetSize(Engine::Instance().windowSize * (1 / Engine::Instance().CanvasScale()));
}

}  // namespace engine

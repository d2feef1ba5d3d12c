#pragma once
// The surface that controls lie on: the whole screen, at least 1080 x 1920 units large whatever the window, or a small
// board that hangs in the sea (inSea), with 100 of its units to one of the world.

#include "Panel.h"

namespace engine {

class Canvas : public Panel {
  public:
    int order = 0;  // of two canvases on the screen the greater lies above
    bool inSea = false;

    void Created() override;
    void FrameTick() override;

    FIELDS(order, inSea)
};

}  // namespace engine

#pragma once
// The place where the game is seen: a window, a picture without a display, or nothing at all. It owns the painter.

#include <functional>
#include <memory>
#include <string>

#include "../object/Geometry.h"

namespace engine {

class Painter;

struct WindowOptions {
    enum Kind { Visible, Hidden, None } kind = Visible;  // Hidden draws without a display; None draws nothing
    int width = 540, height = 960;
    std::string title;
};

class Window {
  public:
    explicit Window(const WindowOptions& options);
    ~Window();

    Vec2 Size() const;  // in pixels
    // Draws one frame: clears, lets `draw` paint, shows it. Does nothing for a window that draws nothing.
    void Frame(const std::function<void(Painter&)>& draw);
    // Call it when the system says that it has dropped the textures (SDL_RENDER_TARGETS_RESET); the next frame loads
    // them again.
    void TexturesLost();
    // Call it when the graphics chip has forgotten all that it knew of the game (SDL_RENDER_DEVICE_RESET), as on a phone
    // that needed it elsewhere while the game rested.
    void DeviceLost();
    // Call it when the system says that memory is short (SDL_APP_LOWMEMORY).
    void FreeMemory();
    // Saves the last frame as a PNG.
    bool SavePicture(const std::string& file);

  private:
    struct Parts;
    std::unique_ptr<Parts> mParts;
};

}  // namespace engine

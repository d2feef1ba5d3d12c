/*
 * Parts holds the chain of SDL's video system, window, renderer and painter, built in that order
 * and taken down in reverse. Without a window the calls do nothing, and Size gives the size asked
 * for. The renderer and painter can be replaced while the window stays, which is how a lost device
 * is overcome.
 */
#include "Window.h"

#include <SDL.h>
#include <SDL_image.h>
#include <fmt/format.h>

#include <stdexcept>
#include <string_view>

#include "../Log.h"
#include "FramePainter.h"

namespace engine {

struct Window::Parts {
    Vec2 size;
    SDL_Window* window = nullptr;
    SDL_Renderer* renderer = nullptr;
    std::unique_ptr<FramePainter> painter;

    // True only while this object holds SDL's video system, so that Close gives it back just once.
    bool video = false, visible = false;

    bool Open(const WindowOptions& options);
    bool MakePainter();  // also in place of one whose device is lost
    void Close();
    ~Parts() { Close(); }
};

bool Window::Parts::Open(const WindowOptions& options) {
    video = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
    if (!video) return false;
    visible = options.kind == WindowOptions::Visible;
    uint32_t flags = visible ? SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI : SDL_WINDOW_HIDDEN;
    std::string_view system = SDL_GetPlatform();
    if (system == "Android" || system == "iOS") flags |= SDL_WINDOW_FULLSCREEN;  // else the status bar lies over it
    window = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, options.width,
                              options.height, flags);
    if (window && MakePainter()) return true;
    // Takes down whatever was made, so that Open can be called again with another driver.
    Close();
    return false;
}

// The painter goes before the renderer it was made with. If no new renderer can be made, both stay
// null and Frame tries again at its next call.
bool Window::Parts::MakePainter() {
    painter.reset();
    if (renderer) SDL_DestroyRenderer(renderer);
    renderer = SDL_CreateRenderer(window, -1, visible ? SDL_RENDERER_PRESENTVSYNC : 0);
    // Pictures of the game and its tests are taken from any frame, and have to be whole.
    if (renderer) painter = std::make_unique<FramePainter>(renderer, visible);
    return renderer;
}

void Window::Parts::Close() {
    painter.reset();
    if (renderer) SDL_DestroyRenderer(renderer);
    if (window) SDL_DestroyWindow(window);
    // Cleared pointers make a second Close harmless, as when the destructor follows a failed Open.
    renderer = nullptr;
    window = nullptr;
    if (video) SDL_QuitSubSystem(SDL_INIT_VIDEO);
    video = false;
}

Window::Window(const WindowOptions& options) : mParts(std::make_unique<Parts>()) {
    mParts->size = {float(options.width), float(options.height)};
    if (options.kind == WindowOptions::None) return;
    // The hints come before Open because SDL reads them while it creates the window, the renderer
    // and the textures.
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "1");
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    SDL_SetHint(SDL_HINT_ORIENTATIONS, "Portrait PortraitUpsideDown");
    SDL_SetHint(SDL_HINT_ANDROID_TRAP_BACK_BUTTON, "1");  // it comes as a key
    bool open = false;
    if (options.kind == WindowOptions::Visible) {
        open = mParts->Open(options);
    } else {
        // The first of them draws with OpenGL where there is one, the second always works.
        for (const char* driver : {"offscreen", "dummy"}) {
            // The override is needed to win against a driver set in the environment, which a plain
            // hint would not replace.
            SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, driver, SDL_HINT_OVERRIDE);
            if ((open = mParts->Open(options))) break;
        }
        // Later starts of the video system choose their driver in the usual way again.
        SDL_ResetHint(SDL_HINT_VIDEODRIVER);
    }
    if (!open) throw std::runtime_error(std::string("cannot open a window: ") + SDL_GetError());
}

// It stands here because the unique_ptr needs the full definition of Parts to delete it.
Window::~Window() = default;

Vec2 Window::Size() const {
    int width, height;
    // On high-density displays a window has more pixels than points, so the renderer is asked and
    // the wanted size serves only as a fallback.
    if (!mParts->renderer || SDL_GetRendererOutputSize(mParts->renderer, &width, &height) != 0) return mParts->size;
    return {float(width), float(height)};
}

void Window::Frame(const std::function<void(Painter&)>& draw) {
    // A painter missing after a failed replacement is made here; if that fails too, the frame is
    // skipped and `draw` isn't called.
    if (!mParts->window || (!mParts->painter && !mParts->MakePainter())) return;
    mParts->painter->Begin(Size());
    draw(*mParts->painter);
    mParts->painter->Show();
    SDL_RenderPresent(mParts->renderer);
}

void Window::TexturesLost() {
    if (mParts->painter) mParts->painter->TexturesLost();
}

void Window::DeviceLost() {
    if (mParts->window) mParts->MakePainter();
}

void Window::FreeMemory() {
    if (mParts->painter) mParts->painter->FreeMemory();
}

bool Window::SavePicture(const std::string& file) {
    if (!mParts->painter) return false;
    // What has been shown can no longer be read.
    mParts->painter->Show();
    // The frame is painted once more but not presented, so its pixels can still be read back.
    Vec2 size = Size();
    SDL_Surface* picture = SDL_CreateRGBSurfaceWithFormat(0, int(size.x), int(size.y), 24, SDL_PIXELFORMAT_RGB24);
    // The chain stops at the first failure, and a null picture is not touched. The pitch is passed
    // because rows may be padded: 541 pixels need 1623 bytes, but the rows lie 1624 apart.
    bool saved = picture &&
                 SDL_RenderReadPixels(mParts->renderer, nullptr, picture->format->format, picture->pixels,
                                      picture->pitch) == 0 &&
                 IMG_SavePNG(picture, file.c_str()) == 0;
    SDL_FreeSurface(picture);
    if (!saved) LogError(fmt::format("cannot save the picture {}: {}", file, SDL_GetError()));
    return saved;
}

}  // namespace engine

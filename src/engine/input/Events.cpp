#include "Events.h"

#include <SDL.h>

#include "../Engine.h"
#include "../draw/Window.h"
#include "Input.h"

namespace engine {

void ReadSystemEvents(Window& window) {
    auto& input = Input::Instance();
    auto& engine = Engine::Instance();
    // The mouse speaks in window points, which may be several pixels each.
    auto pixel = [&](float x, float y, Uint32 windowId) {
        int width = 1, height = 1;
        if (SDL_Window* window = SDL_GetWindowFromID(windowId)) SDL_GetWindowSize(window, &width, &height);
        return Vec2{x * engine.windowSize.x / float(width), y * engine.windowSize.y / float(height)};
    };
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        switch (event.type) {
            case SDL_QUIT: engine.Quit(); break;
            case SDL_APP_WILLENTERBACKGROUND: engine.FocusChanged(false); break;
            case SDL_APP_DIDENTERFOREGROUND: engine.FocusChanged(true); break;
            case SDL_RENDER_DEVICE_RESET:
            case SDL_RENDER_TARGETS_RESET: window.TexturesLost(); break;
            case SDL_WINDOWEVENT:
                if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) engine.FocusChanged(false);
                if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) engine.FocusChanged(true);
                break;
            case SDL_KEYUP:
                if (event.key.keysym.sym == SDLK_ESCAPE || event.key.keysym.sym == SDLK_AC_BACK) engine.BackKeyUp();
                break;
            case SDL_MOUSEBUTTONDOWN:
            case SDL_MOUSEBUTTONUP: {
                // Touches also come as a mouse; once is enough.
                if (event.button.which == SDL_TOUCH_MOUSEID || event.button.button != SDL_BUTTON_LEFT) break;
                Vec2 at = pixel(float(event.button.x), float(event.button.y), event.button.windowID);
                event.type == SDL_MOUSEBUTTONDOWN ? input.Press(0, at) : input.Release(0, at);
                break;
            }
            case SDL_MOUSEMOTION:
                if (event.motion.which != SDL_TOUCH_MOUSEID)
                    input.Move(0, pixel(float(event.motion.x), float(event.motion.y), event.motion.windowID));
                break;
            case SDL_FINGERDOWN:
            case SDL_FINGERMOTION:
            case SDL_FINGERUP: {
                int finger = int(event.tfinger.fingerId) + 1;
                Vec2 at = engine.windowSize * Vec2{event.tfinger.x, event.tfinger.y};
                if (event.type == SDL_FINGERDOWN) input.Press(finger, at);
                else if (event.type == SDL_FINGERMOTION) input.Move(finger, at);
                else input.Release(finger, at);
                break;
            }
        }
    }
}

}  // namespace engine

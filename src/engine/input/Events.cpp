#include "Events.h"

#include <SDL.h>

#include <optional>
#include <utility>

#include "../Engine.h"
#include "../draw/Window.h"
#include "Input.h"

namespace engine {
namespace {

// Tells the engine at the very moment when the player leaves or comes back: a phone may stop the game for good as soon
// as it has taken note, long before the next frame reads the events.
class Comings : public Singleton<Comings> {
  public:
    Comings() : mGameThread(SDL_ThreadID()) { SDL_SetEventFilter(&Filter, this); }
    ~Comings() { SDL_SetEventFilter(nullptr, nullptr); }

    // False when the event is about something else.
    bool Handle(const SDL_Event& event) {
        switch (event.type) {
            case SDL_QUIT:
            case SDL_APP_TERMINATING:
                Engine::Instance().Quit();
                return true;
            case SDL_APP_WILLENTERBACKGROUND:
                SetFocus(false);
                return true;
            case SDL_APP_DIDENTERFOREGROUND:
                SetFocus(true);
                return true;
            case SDL_WINDOWEVENT:
                if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) return SetFocus(false), true;
                if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) return SetFocus(true), true;
        }
        return false;
    }

  private:
    // Some systems report from a thread of their own. Such an event stays in the queue, for ReadSystemEvents.
    static int Filter(void* comings, SDL_Event* event) {
        auto* self = static_cast<Comings*>(comings);
        return SDL_ThreadID() != self->mGameThread || !self->Handle(*event);
    }
    // Phones tell it twice, of the window and of the application. The first word always counts.
    void SetFocus(bool focused) {
        if (std::exchange(mFocused, focused) != focused) Engine::Instance().FocusChanged(focused);
    }

    const SDL_threadID mGameThread;
    std::optional<bool> mFocused;
};

struct Keyboard : Singleton<Keyboard> {
    bool wasUp = false;
};

// The keyboard is up while somebody writes. Who puts it away, such as with a phone's back key, has written.
void FollowKeyboard(Input& input) {
    bool& wasUp = Keyboard::Instance().wasUp;
    bool isUp = SDL_IsTextInputActive();
    if (wasUp && !isUp) input.typed = nullptr;
    wasUp = bool(input.typed);
    if (wasUp != isUp) wasUp ? SDL_StartTextInput() : SDL_StopTextInput();
}

}  // namespace

void ReadSystemEvents(Window& window) {
    auto& input = Input::Instance();
    auto& engine = Engine::Instance();
    // The mouse speaks in window points, which may be several pixels each.
    auto pixel = [&](float x, float y, Uint32 windowId) {
        int width = 1, height = 1;
        if (SDL_Window* window = SDL_GetWindowFromID(windowId)) SDL_GetWindowSize(window, &width, &height);
        return Vec2{x * engine.windowSize.x / float(width), y * engine.windowSize.y / float(height)};
    };
    auto& comings = Comings::Instance();
    FollowKeyboard(input);
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        if (comings.Handle(event)) continue;
        switch (event.type) {
            case SDL_RENDER_DEVICE_RESET:
                window.DeviceLost();
                break;
            case SDL_RENDER_TARGETS_RESET:
                window.TexturesLost();
                break;
            case SDL_APP_LOWMEMORY:
                window.FreeMemory();
                break;
            case SDL_KEYUP:
                if (event.key.keysym.sym == SDLK_ESCAPE || event.key.keysym.sym == SDLK_AC_BACK) engine.BackKeyUp();
                break;
            case SDL_TEXTINPUT:
                input.Type(event.text.text);
                break;
            case SDL_KEYDOWN:
                if (event.key.keysym.sym == SDLK_BACKSPACE) input.Type("\b");
                if (event.key.keysym.sym == SDLK_RETURN || event.key.keysym.sym == SDLK_KP_ENTER) input.Type("\n");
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
                if (event.tfinger.touchId == SDL_MOUSE_TOUCHID) break;  // on phones the mouse also comes as a touch
                int finger = int(event.tfinger.fingerId) + 1;
                Vec2 at = engine.windowSize * Vec2{event.tfinger.x, event.tfinger.y};
                if (event.type == SDL_FINGERDOWN)
                    input.Press(finger, at);
                else if (event.type == SDL_FINGERMOTION)
                    input.Move(finger, at);
                else
                    input.Release(finger, at);
                break;
            }
        }
    }
}

}  // namespace engine

#include "engine/input/Events.h"

#include <SDL.h>

#include "EngineTest.h"
#include "engine/draw/Window.h"
#include "engine/input/Input.h"

using namespace engine;

namespace {

class EventsTest : public EngineTest {
  protected:
    EventsTest() { SDL_InitSubSystem(SDL_INIT_EVENTS); }
    ~EventsTest() override { SDL_QuitSubSystem(SDL_INIT_EVENTS); }
    static void Tell(bool down, SDL_TouchID touch, Uint32 mouse) {
        SDL_Event finger{}, button{};
        finger.type = down ? SDL_FINGERDOWN : SDL_FINGERUP;
        finger.tfinger.touchId = touch;
        button.type = down ? SDL_MOUSEBUTTONDOWN : SDL_MOUSEBUTTONUP;
        button.button.which = mouse;
        button.button.button = SDL_BUTTON_LEFT;
        SDL_PushEvent(&finger);
        SDL_PushEvent(&button);
    }
};

// Phones tell of a touch as of a mouse, too, and of a mouse as of a touch.
TEST_F(EventsTest, WhatIsToldTwiceIsOnePress) {
    constexpr struct {
        SDL_TouchID touch;
        Uint32 mouse;
    } both[] = {{1, SDL_TOUCH_MOUSEID}, {SDL_MOUSE_TOUCHID, 0}};
    Window window({WindowOptions::None});
    ReadSystemEvents(window);  // what came before it listens is not for the game
    for (auto [touch, mouse] : both) {
        for (bool down : {true, false}) {
            Tell(down, touch, mouse);
            ReadSystemEvents(window);
            Run(0.1f);
            EXPECT_EQ(Input::Instance().Touches(), size_t(down)) << touch;
        }
    }
}

// With the back key or its own; on a phone SDL follows.
TEST_F(EventsTest, AKeyboardThatWasPutAwayComesWithTheNextTap) {
    Window window({WindowOptions::None});
    auto& typed = Input::Instance().typed;
    for (int times = 0; times < 2; ++times) {
        typed = Always([](const std::string&) {});
        ReadSystemEvents(window);
        EXPECT_TRUE(SDL_IsTextInputActive());
        SDL_StopTextInput();
        ReadSystemEvents(window);
        EXPECT_FALSE(SDL_IsTextInputActive());
        EXPECT_FALSE(typed);
    }
}

}  // namespace

#pragma once
// One run of the game, from its start to its end: in a window until the player leaves, or step by step for tests and
// pictures. Several runs can follow each other in one process.

#include <optional>

#include "Prelude.h"
#include "engine/draw/Window.h"

namespace engine {
class Object;
}

struct GameOptions {
    WindowOptions window;
    std::string saveFolder;        // "": the player's own
    std::string scene;             // "": the start scene
    std::string language;          // of the device; "": as the system says
    std::optional<uint64_t> seed;  // for the same draws each time
    bool notch = false;            // the screen counts as one with a notch
};

class Game {
  public:
    explicit Game(const GameOptions& options);
    ~Game();

    // Until the player leaves. Answers whether the game shall start anew.
    bool Play();
    // Shows the present state.
    void Draw();
    // Lets game time pass, in frames of 1/60 s.
    void Run(float seconds);
    // Taps the control of that path ("ShopDialog/buy") as a finger would. False, and a message, when it isn't there or
    // something lies over it.
    bool Press(const std::string& path);
    // The active object of that path, or null.
    static Object* Find(std::string_view path);
    bool SavePicture(const std::string& file);

  private:
    Window mWindow;
};

#pragma once
// What the system tells the window: touches, the mouse, keys, focus, the end.

namespace engine {

class Window;

// Hands everything that has happened to Input and Engine.
void ReadSystemEvents(Window& window);

}  // namespace engine

#pragma once
// The screen as a player finds it: by what shows, and by what a finger reaches.

#include <string_view>

namespace engine {

class Object;

// Like Object::Find in everything there is, for what can be seen; null when there is none.
Object* FindShown(std::string_view path);
// Whether its middle is on the screen and a tap there comes to it or something in it. `except` is looked through.
bool IsReachable(const Object& control, const Object* except = nullptr);

}  // namespace engine

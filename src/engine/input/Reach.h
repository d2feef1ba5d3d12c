#pragma once
// The screen as a player finds it: by what shows, and by what a finger reaches.

#include <string_view>

#include "../object/Geometry.h"

namespace engine {

class Object;

// Like Object::Find in everything there is, for what can be seen; null when there is none.
Object* FindShown(std::string_view path);
// Whether a tap there comes to it or something in it. `except` is looked through.
bool IsHit(const Object& control, Vec2 pixel, const Object* except = nullptr);
// The same for its middle, which has to be on the screen.
bool IsReachable(const Object& control, const Object* except = nullptr);

}  // namespace engine

/*
 * Looks up active objects by a path of names and tells whether a touch at a pixel lands on a
 * control or something inside it.
 */
#include "Reach.h"

#include "../Engine.h"
#include "Input.h"

namespace engine {
namespace {

// Goes depth first, and a name may lie at any depth: for "a/b" it looks for an active "a", then
// for a "b" anywhere below that. If that "a" holds none, the search goes on beneath it with the
// whole path.
Object* FindBelow(const Object& below, std::string_view path) {
    size_t slash = path.find('/');
    for (auto* child : below.Children()) {
        if (!child->IsActive()) continue;
        if (child->name == path.substr(0, slash)) {
            if (slash == path.npos) return child;
            if (auto* found = FindBelow(*child, path.substr(slash + 1))) return found;
        }
        if (auto* found = FindBelow(*child, path)) return found;
    }
    return nullptr;
}

}  // namespace

Object* FindShown(std::string_view path) {
    Object* found = FindBelow(Engine::Instance().Kept(), path);
    return found ? found : FindBelow(Engine::Instance().Scene(), path);
}

bool IsHit(const Object& control, Vec2 pixel, const Object* except) {
    for (Object* hit = Input::HitAt(pixel, except); hit; hit = hit->Parent())
        if (hit == &control) return true;
    return false;
}

bool IsReachable(const Object& control, const Object* except) {
    Vec2 pixel = Input::PixelOf(control), window = Engine::Instance().windowSize;
    return Rect{0, 0, window.x, window.y}.Contains(pixel) && IsHit(control, pixel, except);
}

}  // namespace engine

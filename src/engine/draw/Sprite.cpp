#include "Sprite.h"

#include <algorithm>

#include "../object/Register.h"
#include "Painter.h"

namespace engine {
COMPONENT(Sprite)

void Sprite::Draw(Painter& painter, const Matrix& toWindow, float alpha) {
    if (!image) return;
    constexpr float unit = 0.01f;
    Vec2 one = image->size * unit;
    Vec2 corner{-image->pivot.x * unit, image->pivot.y * unit};  // the upper left one
    for (float down = 0; down < repeat.y; ++down)
        for (float right = 0; right < repeat.x; ++right) {
            // The last ones may be cut: a rope ends where it ends.
            Vec2 share{std::min(1.f, repeat.x - right), std::min(1.f, repeat.y - down)};
            Vec2 size = one * share;
            Rect place{corner.x + right * one.x, corner.y - down * one.y - size.y, size.x, size.y};
            painter.Draw(*image, {0, 0, image->size.x * share.x, image->size.y * share.y}, place, toWindow,
                         colour.Faded(alpha));
        }
}

}  // namespace engine

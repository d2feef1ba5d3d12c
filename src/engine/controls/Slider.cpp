/*
 * Keeps a number within a range, draws it as a filled bar and sets it from touches. Reads go
 * through Value(), which clamps, so the field itself may lie outside; both setters compare clamped
 * values and tell only of a real change.
 */
#include "Slider.h"

#include <algorithm>

#include "../draw/Painter.h"
#include "../object/Register.h"

namespace engine {
COMPONENT(Slider)

namespace {
constexpr float kTouchHeight = 96;  // a finger needs more than the bar
}

// Clamping needs an upper end that isn't below the lower one: if max is less than min, the result
// is min.
float Slider::Value() const { return std::clamp(value, min, std::max(min, max)); }

void Slider::SetValue(float newValue) {
    float before = Value();
    value = newValue;
    value = Value();
    if (value != before) changed(value);
}

void Slider::SetRange(float newMin, float newMax) {
    float before = Value();
    min = newMin, max = newMax;
    value = Value();
    if (value != before) changed(value);
}

float Slider::Share() const { return max > min ? (Value() - min) / (max - min) : 0; }

// The ends of the bar are round: the knob's middle stays half the bar's height away from them.
void Slider::Drag(const PointerEvent& event) {
    if (!Moves()) return;
    Layout::Settle();
    Rect room = Content();
    // In a bar of 300 by 20 the knob has 280 to go; a touch 150 from the left gives (150 - 10) /
    // 280 = 0.5.
    float way = room.width - room.height;
    if (way > 0) SetValue(min + (max - min) * (event.In(*object).x - room.x - room.height / 2) / way);
}

bool Slider::Catches(Vec2 place) const {
    Rect area = Area();
    // A bar 40 high gets 28 more above and below.
    float more = std::max(kTouchHeight - area.height, 0.f) / 2;
    return touch && Moves() && Rect{area.x, area.y - more, area.width, area.height + more * 2}.Contains(place);
}

void Slider::Draw(Painter& painter, const Matrix& toWindow, float alphaAround) {
    Panel::Draw(painter, toWindow, alphaAround);
    Rect room = Content();
    float middle = room.height / 2 + (room.width - room.height) * Share();
    Colour tint = colour.Faded(alphaAround);
    // At share 0 the fill is still as wide as it is high, so without a knob it is left out.
    if (bar && (knob || Share() > 0)) {
        Rect filled{room.x, room.y, middle + room.height / 2, room.height};
        painter.DrawStretched(*bar->picture, bar->border, filled, toWindow, tint);
    }
    if (!knob) return;
    Vec2 size = knob->size;
    Rect place{room.x + middle - size.x / 2, room.y + (room.height - size.y) / 2, size.x, size.y};
    painter.Draw(*knob, {0, 0, size.x, size.y}, place, toWindow, tint);
}

}  // namespace engine

#pragma once
// How a tween gets from its start to its end: 0 to 1 in, 0 to 1 out, though some run a little past it on the way.

#include <vector>

#include "../object/Parse.h"

namespace engine {

enum class Ease {
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InCirc,
    OutCirc,
    InOutCirc,
    InBack,
    OutBack,
    InOutBack,
};
ENUM_NAMES(Ease, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InCirc,
           OutCirc, InOutCirc, InBack, OutBack, InOutBack)

float Eased(Ease ease, float time);

// A curve of one's own, drawn smoothly through its points (time, value). In templates: "0 0;0.6 1.2;1 1"
struct EaseCurve {
    std::vector<Vec2> points;
    float At(float time) const;
};
inline bool ParseText(std::string_view text, EaseCurve& out) { return ParseText(text, out.points); }

}  // namespace engine

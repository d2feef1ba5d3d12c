/*
 * Maps a time from 0 to 1 to progress, either by a named formula or by a smooth curve through
 * given points.
 */
#include "Ease.h"

#include <algorithm>
#include <cmath>

namespace engine {

float Eased(Ease ease, float time) {
    if (ease == Ease::Linear) return time;
    // After Linear come groups of three: in, out, in and out. Value 5 gives which 4, so family 1
    // (squares) run outwards: at 0.5 that is 1 - 0.25 = 0.75.
    int which = int(ease) - 1;
    auto in = [family = which / 3](float t) {
        switch (family) {
            case 0:
                return 1 - std::cos(t * 1.5707964f);
            case 1:
                return t * t;
            case 2:
                return t * t * t;
            case 3:
                return 1 - std::sqrt(std::max(0.f, 1 - t * t));
            default:
                return t * t * (2.70158f * t - 1.70158f);  // a tenth too far
        }
    };
    switch (which % 3) {
        case 0:
            return in(time);
        case 1:
            return 1 - in(1 - time);
        default:
            return time < 0.5f ? in(time * 2) / 2 : 1 - in(2 - time * 2) / 2;
    }
}

// Expects points in ascending x. Before the first and from the last on, the end values hold.
float EaseCurve::At(float time) const {
    if (points.empty()) return time;
    size_t next = 0;
    while (next < points.size() && points[next].x <= time) ++next;
    if (next == 0) return points.front().y;
    if (next == points.size()) return points.back().y;
    // Each point's slope is that between its neighbours.
    auto slope = [&](size_t i) {
        Vec2 way = points[std::min(i + 1, points.size() - 1)] - points[i > 0 ? i - 1 : 0];
        return way.x > 0 ? way.y / way.x : 0;
    };
    Vec2 from = points[next - 1], to = points[next];
    // The search leaves from.x <= time < to.x, so span is above zero even when points share an x.
    float span = to.x - from.x, t = (time - from.x) / span, rest = 1 - t;
    // Cubic Hermite: through (0,0), (1,1), (2,0) the slopes at the first two are 1 and 0, so time
    // 0.5 gives 0.125 + 0.5 = 0.625.
    return rest * rest * ((1 + 2 * t) * from.y + t * span * slope(next - 1)) +
           t * t * ((3 - 2 * t) * to.y - rest * span * slope(next));
}

}  // namespace engine

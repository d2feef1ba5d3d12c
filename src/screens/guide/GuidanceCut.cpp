/*
 * Darkens the panel except for a hole that starts wide open and shrinks onto the target. Init sets
 * the target and the starting size, FrameTick eases mSize towards Goal, and Draw builds the dark
 * from triangles around a hole of that size. The target's area is worked out anew at each use, so
 * the hole follows a control that moves.
 */
#include "GuidanceCut.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/animation/Smooth.h"
#include "engine/draw/Painter.h"
#include "engine/draw/View.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "engine/time/Clock.h"

COMPONENT(GuidanceCut)

namespace {
constexpr Vec2 kWideOpen{1500, 1500};
constexpr float kDark = 0.6f;
constexpr float kPale = 0.25f;  // what rests looks so, and can be read
constexpr float kRim = 10;      // from light to dark
constexpr float kCorner = 28;   // of a rectangle
constexpr float kFar = 6000;    // off every screen
constexpr int kQuarter = 12;    // points in a quarter of the outline
}  // namespace

// Size and speed start over as well, so each call closes in from wide open instead of going on
// from the last hole.
void GuidanceCut::Init(Object* target, bool isRect, bool isDark) {
    object->SetActive(true);
    mTarget = target;
    mIsRect = isRect;
    mIsDark = isDark;
    mSize = kWideOpen;
    mSpeed = {};
}

// Needs a target. Its area is taken to the window and from there into this panel's own space. A
// mirrored scale can swap the corners: 50 and 20 still give x 20 and width 30.
Rect GuidanceCut::Lit() const {
    Rect area = mTarget->AsPanel() ? mTarget->AsPanel()->Area() : Rect();
    Matrix toHere = View::ToWindow(*object).Inverse() * View::ToWindow(*mTarget);
    Vec2 a = toHere * Vec2{area.x, area.y}, b = toHere * Vec2{area.x + area.width, area.y + area.height};
    return {std::min(a.x, b.x), std::min(a.y, b.y), std::abs(b.x - a.x), std::abs(b.y - a.y)};
}

// A circle takes the longer side as its diameter: a control of 80 by 40 gets 80 by 80, a rectangle
// stays 80 by 40.
Vec2 GuidanceCut::Goal() const {
    Vec2 size = Lit().Size();
    float longer = std::max(size.x, size.y);
    return mIsRect ? size : Vec2{longer, longer};
}

Rect GuidanceCut::Light() const {
    Rect lit = Lit();
    Vec2 size = Goal();
    return {lit.x + (lit.width - size.x) / 2, lit.y + (lit.height - size.y) / 2, size.x, size.y};
}

void GuidanceCut::FrameTick() {
    if (!mTarget) return;
    Vec2 goal = Goal();
    float seconds = Clock::Instance().FrameTime();
    mSize.x = Smooth(mSize.x, goal.x, mSpeed.x, mShrinkTime, seconds);
    mSize.y = Smooth(mSize.y, goal.y, mSpeed.y, mShrinkTime, seconds);
}

void GuidanceCut::Draw(Painter& painter, const Matrix& toWindow, float alpha) {
    if (!mIsDark && !mTarget) return;
    Colour dark = Colour{6, 38, 60, 255}.Faded((mIsDark ? kDark : kPale) * alpha);
    if (!mTarget) return painter.Fill(Area(), toWindow, dark);

    Rect lit = Lit();
    Vec2 centre{lit.x + lit.width / 2, lit.y + lit.height / 2};
    // A narrow rectangle can't have the full corner: 40 by 100 gets a radius of 20, not 28. For a
    // circle the radius is half the size, so the corner offset below comes to zero.
    float round = mIsRect ? std::min({kCorner, mSize.x / 2, mSize.y / 2}) : mSize.x / 2;
    // Straight on from the hole's edge: where it is light, where it is dark, and off the screen.
    auto ring = [&](int point) {
        // Both ends of a quarter are among its 12 points: point 11 is at 11/11 of the first turn,
        // and point 12 starts the second in the same direction but from the next corner. The
        // stretch between them is a straight side.
        float turn = float(point / kQuarter) + float(point % kQuarter) / float(kQuarter - 1);
        Vec2 way{std::cos(turn * 1.5707963f), std::sin(turn * 1.5707963f)};
        int quarter = point / kQuarter % 4;
        Vec2 corner{mSize.x / 2 - round, mSize.y / 2 - round};
        if (quarter == 1 || quarter == 2) corner.x = -corner.x;
        if (quarter >= 2) corner.y = -corner.y;
        auto at = [&](float out) { return centre + corner + way * (round + out); };
        return std::array{at(0), at(kRim), at(kFar)};
    };
    std::vector<Painter::Corner> corners;
    auto band = [&](Vec2 a, Vec2 b, Vec2 c, Vec2 d, Colour inner) {
        // Two triangles make one piece of the band, with the inner colour at a and b and the dark
        // at c and d.
        corners.insert(corners.end(), {{a, inner}, {b, inner}, {c, dark}, {b, inner}, {c, dark}, {d, dark}});
    };
    for (int i = 0; i < kQuarter * 4; ++i) {
        // The remainder leads the last point, 47, back to 0 and closes the outline.
        auto here = ring(i), next = ring((i + 1) % (kQuarter * 4));
        band(here[0], next[0], here[1], next[1], dark.Faded(0));
        band(here[1], next[1], here[2], next[2], dark);
    }
    painter.Triangles(corners, toWindow);
}

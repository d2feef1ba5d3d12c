/*
 * Scrolls a page by moving the content object itself: its position is the only record of the
 * offset, counted from mCorner, which Arrange() sets. Drag events move the page directly;
 * FrameTick() measures the speed meanwhile and, after the release, glides on or springs back. It
 * ends with Tell(), so that moves made by other code are reported, too.
 */
#include "ScrollView.h"

#include <algorithm>

#include "../animation/Smooth.h"
#include "../draw/Painter.h"
#include "../draw/View.h"
#include "../object/Register.h"
#include "../time/Clock.h"

namespace engine {
COMPONENT(ScrollView)

namespace {

constexpr float kBarWidth = 20, kLeastThumb = 72;
constexpr float kSpringTime = 0.12f;

Vec2 Inside(Vec2 offset, Vec2 range) {
    return {std::clamp(offset.x, 0.f, range.x), std::clamp(offset.y, 0.f, range.y)};
}

// Past its end the content follows the finger less and less, and never by a whole view.
float Stretched(float over, float view) {
    if (view <= 0) return 0;
    // With a view of 400, pulling 400 too far shows 1 - 1 / 1.55, about 0.355 of the view, or 142.
    float share = 1 - 1 / (std::abs(over) * 0.55f / view + 1);
    return std::copysign(share * view, over);
}

}  // namespace

// Keeps the first child that is a panel in content. Without one it returns null, and Offset(),
// Range() and SetOffset() rely on their callers having checked that.
Panel* ScrollView::Page() {
    if (!content)
        for (auto* child : object->Children())
            if (child->AsPanel()) {
                content = child;
                break;
            }
    return content ? content->AsPanel() : nullptr;
}

// --- Layout

Vec2 ScrollView::Measure(float width) {
    Vec2 wanted = Panel::Measure(width);
    return {horizontal ? 0 : wanted.x, vertical ? 0 : wanted.y};
}

void ScrollView::Arrange() {
    Panel* page = Page();
    if (!page) return;
    // Held at its upper left corner, the page grows downwards and to the right, so the offset
    // survives.
    if (Vec2 upperLeft{0, 1}; page->Pivot() != upperLeft) page->SetPivot(upperLeft);
    // Read before mCorner changes: the page stays scrolled as far as it was when the room moves.
    Vec2 offset = Vec2(content->Position()) - mCorner;
    Rect room = Content();
    Vec2 size = page->Wanted(horizontal ? 0 : room.width);
    if (!horizontal) size.x = room.width;
    if (!vertical) size.y = room.height;
    // What needs no bar stands in the middle, not beside the bar's place.
    if (track && size.y <= room.height) room.x = Area().x + (Area().width - room.width) / 2;
    mCorner = {room.x, room.y + room.height};
    Place(*page, size, {mCorner.x + offset.x, mCorner.y + offset.y - size.y});
}

// --- Where it is

Vec2 ScrollView::ViewSize() const {
    Layout::Settle();
    return Content().Size();
}

Vec2 ScrollView::Offset() {
    Vec2 at = content->Position();
    return {mCorner.x - at.x, at.y - mCorner.y};
}

Vec2 ScrollView::Range() {
    Vec2 all = Page()->Size(), view = ViewSize();
    return {horizontal ? std::max(all.x - view.x, 0.f) : 0, vertical ? std::max(all.y - view.y, 0.f) : 0};
}

void ScrollView::SetOffset(Vec2 offset) {
    if (offset != Offset()) content->SetPosition({mCorner.x - offset.x, mCorner.y + offset.y, content->Position().z});
}

// Range 600 and offset 150 give 1 - 0.25 = 0.75. A page that fits counts as left and top, which
// also avoids dividing by zero.
Vec2 ScrollView::NormalisedPosition() {
    if (!Page()) return {0, 1};
    Vec2 offset = Offset(), range = Range();
    return {range.x > 0 ? offset.x / range.x : 0, range.y > 0 ? 1 - offset.y / range.y : 1};
}

void ScrollView::SetNormalisedPosition(Vec2 position) {
    if (!Page()) return;
    SetOffset(Vec2{position.x, 1 - position.y} * Range());
    mSpeed = {};
    // Otherwise the jump would count as speed in the next frame of a drag.
    mLast = Offset();
    Tell();
}

void ScrollView::Tell() {
    Vec2 now = NormalisedPosition();
    if (now == mTold) return;
    mTold = now;
    changed(now);
}

// --- Movement

void ScrollView::DragBegin(const PointerEvent& event) {
    if (!Page()) return;
    mDragging = true;
    mSpeed = {};
    // Taken in the view's own space, as the page moves along with the finger.
    mDragStart = event.In(*object);
    mDragOffset = mLast = Offset();
}

void ScrollView::Drag(const PointerEvent& event) {
    if (!mDragging || !Page()) return;
    Vec2 moved = event.In(*object) - mDragStart, view = ViewSize();
    // Counted from the start of the drag, so the stretching isn't applied on top of itself.
    Vec2 wanted = mDragOffset + Vec2{horizontal ? -moved.x : 0, vertical ? moved.y : 0};
    Vec2 inside = Inside(wanted, Range()), over = wanted - inside;
    SetOffset(inside + Vec2{Stretched(over.x, view.x), Stretched(over.y, view.y)});
}

void ScrollView::DragEnd(const PointerEvent&) {
    // What came with the release counts, too: between two pictures of a slow phone that can be the whole flick. How
    // long it took isn't known; a tenth of a second is near enough.
    if (std::exchange(mDragging, false) && Page()) mSpeed = mSpeed + (Offset() - mLast) * 10;
}
void ScrollView::Disabled() {
    mDragging = false;
    mSpeed = {};
}

// Past an end a spring pulls back and stops within 0.5 of it. Inside, the power makes the slowing
// independent of the frame rate: 0.135 leaves 135 of 1000 after a second. The result may overshoot
// an end; the next frame springs back with the speed that is left.
float ScrollView::Glide(float now, float range, float& speed, float seconds) const {
    float inside = std::clamp(now, 0.f, range);
    if (now != inside) {
        now = Smooth(now, inside, speed, kSpringTime, seconds);
        if (std::abs(now - inside) > 0.5f) return now;
        speed = 0;
        return inside;
    }
    speed *= std::pow(decelerationRate, seconds);
    if (std::abs(speed) < 5) speed = 0;
    return now + speed * seconds;
}

// At 60 frames a second a drag's speed goes a third of the way to the latest one each frame; a
// frame of a twentieth of a second or longer takes it over fully. Zero seconds must leave early,
// as the speed is divided by them.
void ScrollView::FrameTick() {
    float seconds = Clock::Instance().UnscaledFrameTime();
    if (!Page() || seconds <= 0) return;
    Vec2 now = Offset();
    auto& input = Input::Instance();
    if (mDragging) {
        // The speed of the last moments, not of the last one alone: fingers tremble.
        mSpeed = mSpeed + ((now - mLast) * (1 / seconds) - mSpeed) * std::min(seconds * 20, 1.f);
    } else if (input.IsDown() && Area().Contains(View::ToWindow(*object).Inverse() * input.Position())) {
        mSpeed = {};  // a finger holds it
    } else {
        Vec2 range = Range();
        SetOffset({Glide(now.x, range.x, mSpeed.x, seconds), Glide(now.y, range.y, mSpeed.y, seconds)});
    }
    mLast = Offset();
    Tell();
}

void ScrollView::Draw(Painter& painter, const Matrix& toWindow, float alphaAround) {
    Panel::Draw(painter, toWindow, alphaAround);
    if (!track || !thumb || !Page() || Range().y <= 0) return;
    Rect area = Area(), bar{area.x + area.width - kBarWidth, area.y, kBarWidth, area.height};
    Colour tint = Colour().Faded(alphaAround);
    painter.DrawStretched(*track->picture, track->border, bar, toWindow, tint);
    // A bar of 400 showing 400 of 1000 gets a thumb of 160. For 8000 it would be 20 and is raised
    // to 72, or to the bar's height if that is less.
    float length = std::max(bar.height * ViewSize().y / Page()->Size().y, std::min(kLeastThumb, bar.height));
    // Needs the bar's full height, so it comes before the thumb's length replaces that.
    bar.y += (bar.height - length) * std::clamp(NormalisedPosition().y, 0.f, 1.f);
    bar.height = length;
    painter.DrawStretched(*thumb->picture, thumb->border, bar, toWindow, tint);
}

}  // namespace engine

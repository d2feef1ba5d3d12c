/*
 * Lays out nested rectangles in two directions. A change climbs with Unsettle() to the topmost
 * panel it can affect and queues that one; reading a size settles the queue. Then LayOut() goes
 * down: it stores the size, lets Arrange() size and place the flowing children by what Wanted()
 * reports, and leaves free and anchored ones to PlaceFree(). A child's mHold remembers where its
 * holding point lay, so a later pass shifts it by the difference and keeps what code has moved.
 */
#include "Panel.h"

#include <algorithm>

#include "../draw/Painter.h"
#include "../object/Register.h"
#include "Button.h"

namespace engine {
COMPONENT(Panel)

bool ParseText(std::string_view text, Anchor& out) {
    // The default leaves an unnamed direction in the middle: "top" gives (0.5, 1) for both
    // corners, "top wide" gives (0, 1) to (1, 1). After an unknown word, out may be partly filled.
    out = Anchor();
    out.given = true;
    for (auto word : Split(text, ' ')) {
        auto set = [](float& min, float& max, float a, float b) { min = a, max = b; };
        if (word == "left")
            set(out.min.x, out.max.x, 0, 0);
        else if (word == "right")
            set(out.min.x, out.max.x, 1, 1);
        else if (word == "wide")
            set(out.min.x, out.max.x, 0, 1);
        else if (word == "bottom")
            set(out.min.y, out.max.y, 0, 0);
        else if (word == "top")
            set(out.min.y, out.max.y, 1, 1);
        else if (word == "high")
            set(out.min.y, out.max.y, 0, 1);
        else if (word == "all")
            out.min = {0, 0}, out.max = {1, 1};
        else if (word != "middle")
            return false;
    }
    return true;
}

void Layout::Add(Panel* panel) { mUnsettled.push_back(panel); }

// The list is taken away first: a Settle() reached from within the loop then returns at once, as
// long as nothing new was added.
void Layout::SettleAll() {
    // While this runs, places are read and set as they are.
    auto unsettled = std::exchange(mUnsettled, {});
    for (size_t i = 0; i < unsettled.size(); ++i) {
        Panel* panel = unsettled[i].get();
        if (!panel || !panel->mUnsettled) continue;
        // A panel inside another one is placed by it; this is the topmost that has to change.
        Object* above = panel->object->Parent();
        if (above && above->AsPanel())
            above->AsPanel()->PlaceFree(*panel);
        else
            panel->LayOut(panel->Wanted(0));
    }
}

// --- Size and place

Vec2 Panel::Size() const {
    Layout::Settle();
    return mSize;
}

// The parent is told separately, since Unsettle() stops at a panel of fixed size and the
// neighbours would keep their old places.
void Panel::SetSize(Vec2 newSize) {
    if (size == newSize) return;
    size = newSize;
    ContentChanged();
    if (Object* above = object->Parent(); above && above->mPanel) above->mPanel->ChildrenChanged();
}

// At 100 by 50, going from pivot (0.5, 0.5) to (0, 1) makes moved (-50, 25). The object goes there
// and its children shift by (50, -25) to make up for it. The holds change along, or the next
// Follow() would move things.
void Panel::SetPivot(Vec2 newPivot) {
    Layout::Settle();
    Vec2 moved = (newPivot - pivot) * mSize;
    mHold = mHold + (newPivot - pivot) * AnchoredSpan();
    object->mPosition = Vec3(object->Local() * moved, object->mPosition.z);
    pivot = newPivot;
    // Nothing moves on the screen, neither this nor what is in it.
    for (auto* child : object->mChildren) {
        child->mPosition = child->mPosition - Vec3(moved);
        if (child->mPanel) child->mPanel->mHold = child->mPanel->mHold - moved;
    }
}

Rect Panel::Area() const {
    Vec2 now = Size();
    return {-pivot.x * now.x, -pivot.y * now.y, now.x, now.y};
}

// mHold is set to the new point at once, so the next Follow() sees no difference and the panel
// stays. Being anchored it leaves Flowing(), hence the parent places the others again.
void Panel::SetAnchor(Vec2 point) {
    Layout::Settle();
    Object* above = object->Parent();
    anchor = {point, point, true};
    if (!above || !above->mPanel) return;
    mHold = (point - above->mPanel->pivot) * above->mPanel->mSize;
    above->mPanel->ChildrenChanged();
}

Vec2 Panel::AnchoredPosition() const { return Vec2(object->Position()) - mHold; }
void Panel::SetAnchoredPosition(Vec2 position) {
    Vec3 now = object->Position();
    object->SetPosition(Vec3(position + mHold, now.z));
}

Vec2 Panel::AnchoredSpan() const {
    Object* above = object->Parent();
    return above && above->mPanel ? (anchor.max - anchor.min) * above->mPanel->Size() : Vec2();
}

// In a parent 200 wide, a panel stretched from 0 to 1 with size.x -20 and pivot 0.5 is 180 wide.
// At anchored position 0 its offsets are 100 - 90 = 10 and 10 + 180 - 200 = -10.
Vec2 Panel::OffsetMin() const { return AnchoredPosition() + AnchoredSpan() * pivot - Size() * pivot; }
Vec2 Panel::OffsetMax() const { return OffsetMin() + Size() - AnchoredSpan(); }
void Panel::SetOffsets(Vec2 min, Vec2 max) {
    SetSize(max - min);  // of a stretched control: what it is larger than its span
    SetAnchoredPosition(min + (max - min) * pivot);
}

void Panel::SetFrame(std::shared_ptr<const Frame> newFrame) {
    frame = std::move(newFrame);
    ContentChanged();
}

bool Panel::Catches(Vec2 place) const { return touch && Area().Contains(place) && (frame || object->Get<Button>()); }

// The left value alone decides for all four sides.
Insets Panel::Padding() const { return padding.left >= 0 ? padding : frame ? frame->padding : Insets(); }

Rect Panel::Content() const {
    Insets edge = Padding();
    return {-pivot.x * mSize.x + edge.left, -pivot.y * mSize.y + edge.bottom, mSize.x - edge.left - edge.right,
            mSize.y - edge.top - edge.bottom};
}

// --- Layout

void Panel::Unsettle() {
    // Up to the first whose own size doesn't hang on its content.
    Panel* top = this;
    while (true) {
        // Dropped even if the panel is marked already: Wanted() may have been asked since.
        top->mWantedFor = -1;
        if (top->mUnsettled) return;
        top->mUnsettled = true;
        Object* above = top->object->mParent;
        bool fixed = top->size.x > 0 && top->size.y > 0;
        bool apart = top->mFree || top->anchor.given;  // its neighbours' places don't hang on its size
        // A text that changes in a panel fixed at 300 by 200 gets no further than that panel; what
        // is around it isn't laid out.
        if (!above || !above->mPanel || apart || (fixed && top->fill == Fill::None && top->grow == 0)) break;
        top = above->mPanel;
    }
    Layout::Instance().Add(top);
}

// Without mReplace, Place() would leave a child of unchanged size where it was.
void Panel::ChildrenChanged() {
    mReplace = true;
    Unsettle();
}

void Panel::ContentChanged() { Unsettle(); }

std::vector<Panel*> Panel::Flowing() const {
    std::vector<Panel*> flowing;
    for (auto* child : object->mChildren)
        if (Panel* panel = child->mPanel; panel && child->mActive && !panel->mFree && !panel->anchor.given)
            flowing.push_back(panel);
    return flowing;
}

// With a padding of 10 all round and width 200, Measure(180) returning 150 by 40 makes 170 by 60.
Vec2 Panel::Wanted(float width) {
    if (size.x > 0 && size.y > 0) return size;
    if (mWantedFor == width) return mWanted;
    Insets edge = Padding();
    float room = size.x > 0 ? size.x : width;
    // At least 1, because 0 would tell Measure() that any width will do.
    Vec2 content = Measure(room > 0 ? std::max(room - edge.left - edge.right, 1.f) : 0);
    mWanted = {size.x > 0 ? size.x : content.x + edge.left + edge.right,
               size.y > 0 ? size.y : content.y + edge.top + edge.bottom};
    mWantedFor = width;
    return mWanted;
}

Vec2 Panel::Measure(float width) {
    Vec2 most;
    for (auto* child : Flowing()) {
        Vec2 wanted = child->Wanted(width);
        most = {std::max(most.x, wanted.x), std::max(most.y, wanted.y)};
    }
    return most;
}

void Panel::LayOut(Vec2 newSize) {
    if (newSize != mSize)
        mReplace = true;
    else if (!mUnsettled)
        return;
    mSize = newSize;
    mUnsettled = false;
    // Place() sets mReplace when a child's size differs, but children handled before that one have
    // kept their old places. A pass that began with mReplace set has placed them all and needs no
    // second one.
    bool all = mReplace;
    Arrange();
    if (mReplace && !all) Arrange();  // a child has another size, and that moves its neighbours, too
    for (auto* child : object->mChildren)
        if (child->mPanel && (child->mPanel->mFree || child->mPanel->anchor.given)) PlaceFree(*child->mPanel);
    mReplace = false;
}

void Panel::Arrange() {
    Rect room = Content();
    for (auto* child : Flowing()) {
        Vec2 wanted = SizeIn(room.width, *child);
        if (child->fill == Fill::Y || child->fill == Fill::Both) wanted.y = room.height;
        if (child->mMoved) {
            Follow(*child, {0.5f, 0.5f});
            child->LayOut(wanted);
        } else {
            Place(*child, wanted, {room.x + (room.width - wanted.x) / 2, room.y + (room.height - wanted.y) / 2});
        }
    }
}

// In a width of 200, content that wants 260 is cut to 200, while a fixed size.x of 260 stays. The
// height was already measured for this width.
Vec2 Panel::SizeIn(float width, Panel& child) {
    Vec2 wanted = child.Wanted(width);
    bool fills = child.fill == Fill::X || child.fill == Fill::Both;
    if (fills || (child.size.x <= 0 && wanted.x > width)) wanted.x = width;
    return wanted;
}

void Panel::Place(Panel& child, Vec2 newSize, Vec2 lowerLeft) {
    if (newSize != child.mSize) mReplace = true;
    if (mReplace) {
        Vec2 at = lowerLeft + child.pivot * newSize;
        child.object->mPosition = Vec3(at, child.object->mPosition.z);
        child.mHold = (Vec2{0.5f, 0.5f} - pivot) * mSize;
    }
    child.LayOut(newSize);
}

// In a stretched direction size is added to the span: 400 with size.x -40 gives 360, and the
// height is measured for that. Stretched both ways, nothing needs measuring.
void Panel::PlaceFree(Panel& child) {
    bool wide = child.anchor.min.x != child.anchor.max.x, high = child.anchor.min.y != child.anchor.max.y;
    Vec2 span = (child.anchor.max - child.anchor.min) * mSize;
    Vec2 wanted = wide && high ? child.size : child.Wanted(wide ? span.x + child.size.x : mSize.x);
    if (wide) wanted.x = span.x + child.size.x;
    if (high) wanted.y = span.y + child.size.y;
    Follow(child, child.anchor.min + (child.anchor.max - child.anchor.min) * child.pivot);
    child.LayOut(wanted);
}

// Keeps its distance to that point of this panel: it stays where code has moved it.
void Panel::Follow(Panel& child, Vec2 point) {
    // When the parent grows from 200 to 300 with its pivot in the middle, a child held at the
    // right goes from hold 100 to 150 and so moves by 50.
    Vec2 hold = (point - pivot) * mSize;
    child.object->mPosition = child.object->mPosition + Vec3(hold - child.mHold);
    child.mHold = hold;
}

void Panel::Draw(Painter& painter, const Matrix& toWindow, float alphaAround) {
    DrawFrame(painter, toWindow, colour.Faded(alphaAround));
}

void Panel::DrawFrame(Painter& painter, const Matrix& toWindow, Colour tint) {
    if (!frame) return;
    if (frame->picture)
        painter.DrawStretched(*frame->picture, frame->border, Area(), toWindow, tint);
    else
        painter.Fill(Area(), toWindow, tint);
}

}  // namespace engine

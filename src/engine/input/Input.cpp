#include "Input.h"

#include <algorithm>

#include "../Engine.h"
#include "../Log.h"
#include "../controls/Button.h"
#include "../controls/Canvas.h"
#include "../controls/ScrollView.h"
#include "../draw/Camera.h"
#include "../draw/View.h"
#include "../time/Clock.h"

namespace engine {
namespace {

// Farther than this, in canvas units, a press is a drag.
constexpr float kDragDistance = 16;
// Seconds; the two halves of a double tap are closer together.
constexpr double kPause = 0.3;
// Whoever taps one place in a hurry goes on until they see what has changed there.
constexpr double kHurry = 0.45;
constexpr double kRow = 1.5;       // taps that are closer together belong to one row
constexpr float kSamePlace = 120;  // canvas units
// A finger comes down no farther than this from the middle of what it means, in canvas units.
constexpr float kFingertip = 50;

Object* TargetAbove(Object* object, bool forDrags) {
    for (; object; object = object->Parent())
        for (auto* component : object->Components())
            if (auto* target = dynamic_cast<PointerTarget*>(component); target && (!forDrags || target->TakesDrags()))
                return object;
    return nullptr;
}

bool TakesQuickTaps(const Object& object) {
    return std::ranges::any_of(object.Components(), [](auto* component) {
        auto* target = dynamic_cast<PointerTarget*>(component);
        return target && target->TakesQuickTaps();
    });
}

template <class F>
void Tell(const Ref<Object>& object, F call) {
    if (!object) return;
    auto components = object->Components();
    for (auto* component : components)
        if (auto* target = dynamic_cast<PointerTarget*>(component)) Guard([&] { call(*target); });
}

Object* HitBelow(Object& object, const Matrix& around, Vec2 pixel, const Object* except) {
    if (!object.IsActive()) return nullptr;
    float given = 1 / object.pressScale;  // what gives way doesn't slip from under the finger at its edge
    Matrix toWindow = around * object.Local() * Matrix{given, 0, 0, given, 0, 0};
    if (toWindow.a * toWindow.d == toWindow.b * toWindow.c) return nullptr;  // no size: it has yet to pop up
    Panel* panel = object.AsPanel();
    if (panel && (panel->alpha == 0 || panel->rehearses)) return nullptr;  // it has yet to come into sight
    Vec2 place = toWindow.Inverse() * pixel;
    if (panel && panel->Clips() && !panel->Area().Contains(place)) return nullptr;
    auto& children = object.Children();
    for (size_t i = children.size(); i-- > 0;)
        if (Object* hit = HitBelow(*children[i], toWindow, pixel, except)) return hit;
    return panel && &object != except && panel->Catches(place) ? &object : nullptr;
}

// How far beside the button a finger there came down; endless where it can't have meant it.
float MissedBy(const Button& button, Vec2 pixel) {
    const Object& object = *button.object;
    if (!button.interactable || !object.IsActiveInTree() || !object.AsPanel()) return INFINITY;
    float given = 1 / object.pressScale;  // it is judged as it was before the finger came
    Matrix toWindow = View::ToWindow(object) * Matrix{given, 0, 0, given, 0, 0};
    Rect area = object.AsPanel()->Area();
    Vec2 half{area.width / 2, area.height / 2}, away = pixel - toWindow * (Vec2{area.x, area.y} + half);
    half = half * Vec2{std::hypot(toWindow.a, toWindow.b), std::hypot(toWindow.c, toWindow.d)};
    float finger = kFingertip * Engine::Instance().CanvasScale();
    if (std::abs(away.x) > std::max(half.x, finger) || std::abs(away.y) > std::max(half.y, finger)) return INFINITY;
    // Where the finger would have met it. Something may lie over that.
    half = half * 0.99f;
    Vec2 edge = pixel - away + Vec2{std::clamp(away.x, -half.x, half.x), std::clamp(away.y, -half.y, half.y)};
    return TargetAbove(Input::HitAt(edge), false) == &object ? (pixel - edge).Length() : INFINITY;
}

// A list only wants to be dragged.
bool WantsTaps(const Object* target) { return target && !target->Get<ScrollView>(); }

// Whom a press there is for, on that target.
Object* MeantOn(Object* target, Vec2 pixel) {
    if (WantsTaps(target)) return target;
    float least = INFINITY;
    for (auto* part : {&Engine::Instance().Kept(), &Engine::Instance().Scene()})
        for (auto* button : part->GetAllBelow<Button>())
            if (float missedBy = MissedBy(*button, pixel); missedBy < least) {
                least = missedBy;
                target = button->object;
            }
    return target;
}

// Whether a release there, on that target, still is for the one that was pressed.
bool IsStillMeant(const Object& pressed, Vec2 pixel, const Object* target) {
    if (target == &pressed) return true;
    auto* button = pressed.Get<Button>();
    return button && !WantsTaps(target) && MissedBy(*button, pixel) < INFINITY;
}

}  // namespace

Vec2 PointerEvent::In(const Object& object) const { return View::ToWindow(object).Inverse() * position; }
Vec2 Input::PixelOf(const Object& object) {
    Rect area = object.AsPanel() ? object.AsPanel()->Area() : Rect();
    return View::ToWindow(object) * Vec2{area.x + area.width / 2, area.y + area.height / 2};
}

Object* Input::HitAt(Vec2 pixel, const Object* except) {
    Layout::Settle();
    auto hitOn = [&](const std::vector<Canvas*>& canvases) {
        Object* hit = nullptr;
        for (size_t i = canvases.size(); i-- > 0 && !hit;)
            hit = HitBelow(*canvases[i]->object, View::Around(*canvases[i]->object), pixel, except);
        return hit;
    };
    Object* hit = hitOn(View::Canvases());
    return hit || !Camera::Exists() ? hit : hitOn(View::Boards());
}

Object* Input::MeantAt(Vec2 pixel) { return MeantOn(TargetAbove(HitAt(pixel), false), pixel); }

void Input::Pause(double coming) {
    mPausedAt = Clock::Instance().SinceStart();
    mSeenAt = std::max(mSeenAt, mPausedAt + coming);
    mIsUnseen = true;
}

void Input::PauseHere() { mSeenAt = std::max(mSeenAt, Clock::Instance().SinceStart()); }

void Input::Shown() {
    double now = Clock::Instance().SinceStart(), late = now - mPausedAt;
    mPictureTook = std::min(now - std::exchange(mShownAt, now), kPause);
    if (!std::exchange(mIsUnseen, false) || late >= kPause) return;
    mPausedAt += late;
    mSeenAt += late;
}

bool Input::IsPaused(Vec2 pixel) const {
    double now = Clock::Instance().SinceStart();
    if (now < mPausedAt + kPause) return true;
    if ((pixel - mTappedAt).Length() >= kSamePlace * Engine::Instance().CanvasScale()) return false;
    Object* target = now < mLastTap + kRow ? MeantAt(pixel) : nullptr;
    auto* button = target ? target->Get<Button>() : nullptr;
    bool isNew = button && !button->atOnce && now < button->CameUpAt() + mPictureTook + kHurry;
    return isNew || now < mSeenAt + kHurry;
}

void Input::Handle() {
    auto events = std::exchange(mEvents, {});
    mIsAnswering = true;
    for (auto& event : events) Handle(event);
    mIsAnswering = false;
    if (auto text = std::exchange(mTyped, {}); !text.empty()) Guard([&] { typed(text); });
}

void Input::LetGo() {
    for (auto& pointer : std::exchange(mPointers, {})) {
        if (pointer.isDrag) Tell(pointer.dragged, [&](PointerTarget& target) { target.DragEnd(pointer.event); });
        if (!pointer.isDrag || pointer.target == pointer.dragged)
            Tell(pointer.target, [&](PointerTarget& target) { target.PointerUp(pointer.event); });
    }
}

void Input::Hover(const PointerEvent& event) {
    Ref<Object> now = TargetAbove(event.hit.get(), false);
    if (now == mHovered) return;
    Tell(std::exchange(mHovered, now), [&](PointerTarget& target) { target.PointerExit(event); });
    Tell(now, [&](PointerTarget& target) { target.PointerEnter(event); });
}

void Input::Handle(const Happened& happened) {
    mPosition = happened.at;
    auto pointer = std::find_if(mPointers.begin(), mPointers.end(), [&](auto& p) { return p.event.id == happened.id; });
    if (happened.kind == Down) {
        if (pointer != mPointers.end() || (!multiTouch && !mPointers.empty())) return;
        Pointer made;
        made.event = {happened.id, happened.at, happened.at, {}, HitAt(happened.at)};
        made.under = TargetAbove(made.event.hit.get(), false);
        made.target = MeantOn(made.under.get(), happened.at);
        if (IsPaused(happened.at) && !(made.target && made.target == mTapped && TakesQuickTaps(*made.target))) return;
        mTappedAt = happened.at;
        mLastTap = Clock::Instance().SinceStart();
        mPointers.push_back(made);
        typed = nullptr;
        pressed();
        Hover(made.event);
        Tell(made.target, [&](PointerTarget& target) { target.PointerDown(made.event); });
        return;
    }
    if (pointer == mPointers.end()) {
        // Only a mouse moves about without a press; a finger that does was one too many.
        if (happened.kind == Moved && happened.id == 0)
            Hover({happened.id, happened.at, happened.at, {}, HitAt(happened.at)});
        return;
    }
    // Callbacks may change the list: work on a copy and put it back.
    Pointer now = *pointer;
    now.event.moved = happened.at - now.event.position;
    now.event.position = happened.at;
    now.event.hit = HitAt(happened.at);
    Hover(now.event);
    if (happened.kind == Moved) {
        float distance = (happened.at - now.event.pressed).Length() / Engine::Instance().CanvasScale();
        if (!now.isDrag && distance > kDragDistance) {
            now.dragged = TargetAbove(now.under.get(), true);
            now.isDrag = bool(now.dragged);
            if (now.isDrag) {
                if (now.target != now.dragged)
                    Tell(now.target, [&](PointerTarget& target) { target.PointerUp(now.event); });
                Tell(now.dragged, [&](PointerTarget& target) { target.DragBegin(now.event); });
            }
        }
        if (now.isDrag) Tell(now.dragged, [&](PointerTarget& target) { target.Drag(now.event); });
        pointer = std::find_if(mPointers.begin(), mPointers.end(), [&](auto& p) { return p.event.id == happened.id; });
        if (pointer != mPointers.end()) *pointer = now;
        return;
    }
    mPointers.erase(pointer);
    if (now.isDrag) Tell(now.dragged, [&](PointerTarget& target) { target.DragEnd(now.event); });
    if (now.isDrag && now.target != now.dragged) return;
    Tell(now.target, [&](PointerTarget& target) { target.PointerUp(now.event); });
    if (now.isDrag || !now.target) return;
    if (!IsStillMeant(*now.target, happened.at, TargetAbove(now.event.hit.get(), false))) return;
    mTapped = now.target;
    Tell(now.target, [&](PointerTarget& target) { target.PointerClick(now.event); });
}

}  // namespace engine

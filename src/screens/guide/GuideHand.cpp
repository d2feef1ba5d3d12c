/*
 * Plays one of two endless shows: a tap on a control, or a drag between two places. Both starts
 * call EndGuide first, so the old tween is gone before a new one begins. A tap keeps its target,
 * and FrameTick moves the hand along with it. A drag leaves mTarget null, since there the tween
 * itself moves the hand between ends fixed at the start.
 */
#include "GuideHand.h"

#include <cmath>

#include "engine/controls/Panel.h"
#include "engine/draw/View.h"
#include "engine/input/Input.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"

COMPONENT(GuideHand)

namespace {
constexpr float kSpeed = 1000;  // units a second

Tween Tap(Object& hand) {
    return Tween::Sequence().Append(Tween::Scale(&hand, 0.8f, 0.25f)).Append(Tween::Scale(&hand, 1, 0.25f));
}
}  // namespace

Vec2 GuideHand::PlaceOf(const Object& target) const {
    return View::ToWindow(*object).Inverse() * Input::PixelOf(target);
}

void GuideHand::StartClickGuide(Object& target, float angle) {
    EndGuide();
    object->SetActive(true);
    mTarget = &target;
    mHandObject->SetTurn(angle);
    mHandObject->SetPosition(PlaceOf(target));
    mHandTween = Tap(*mHandObject).Interval(0.2f).SetLoops(-1).SetTarget(mHandObject);
}

void GuideHand::StartDrawGuide(const Object& from, const Object& to) {
    EndGuide();
    object->SetActive(true);
    Vec2 start = PlaceOf(from), end = PlaceOf(to), way = end - start;
    mDrawTarget->SetActive(true);
    mDrawTarget->SetPosition(start);
    // atan2 gives radians, hence the factor to degrees. A way along positive x gives 0, and so a
    // turn of 90.
    mDrawTarget->SetTurn(std::atan2(way.y, way.x) * 57.29578f + 90);  // the picture points down
    mDrawTarget->AsPanel()->SetSize({mDrawTarget->AsPanel()->Size().x, way.Length()});
    mHandObject->SetTurn(0);
    mHandObject->SetPosition(start);
    // The move lasts by its length: 500 units take half a second.
    mHandTween = Tap(*mHandObject)
                     .Interval(0.1f)
                     .Append(Tween::Move(mHandObject, end, way.Length() / kSpeed))
                     .Interval(0.2f)
                     .SetLoops(-1)
                     .SetTarget(mHandObject);
}

void GuideHand::EndGuide() {
    // The tween must end before the scale is reset, as it may stop halfway through a tap, at 0.8
    // for instance.
    mHandTween.Kill();
    mTarget = nullptr;
    mHandObject->SetScale(1);
    mDrawTarget->SetActive(false);
    object->SetActive(false);
}

void GuideHand::FrameTick() {
    if (mTarget) mHandObject->SetPosition(PlaceOf(*mTarget));
}

#pragma once
// The hand that shows what to do: it taps on a control, or draws a finger from one place to another.

#include "Prelude.h"
#include "engine/animation/Tween.h"
#include "engine/object/Component.h"

class GuideHand : public Component {
  public:
    void StartClickGuide(Object& target, float angle);
    void StartDrawGuide(const Object& from, const Object& to);
    void EndGuide();
    void FrameTick() override;

    FIELDS(mHandObject, mDrawTarget)

  private:
    Vec2 PlaceOf(const Object& target) const;

    Ref<Object> mHandObject;
    Ref<Object> mDrawTarget;  // the arrow along the way
    Ref<Object> mTarget;      // what it taps on, which may move
    Tween mHandTween;
};

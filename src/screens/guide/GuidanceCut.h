#pragma once
// The spotlight: it closes in on a control, and a finger reaches nothing else. It goes along when the control moves.

#include "Prelude.h"
#include "engine/controls/Panel.h"

class GuidanceCut : public Panel {
  public:
    // Without a target all is dark, and nothing is kept from the finger.
    void Init(Object* target, bool isRect, bool isDark);
    Rect Light() const;  // once it has closed in
    Vec2 HoleSize() const { return mSize; }
    bool IsDark() const { return mIsDark; }

    bool Catches(Vec2 place) const override { return mTarget && !Lit().Contains(place); }
    void FrameTick() override;
    void Draw(Painter& painter, const Matrix& toWindow, float alpha) override;

    FIELDS(mShrinkTime)

  private:
    Rect Lit() const;  // the target, seen from here
    Vec2 Goal() const;

    float mShrinkTime = 0.3f;
    Ref<Object> mTarget;
    bool mIsRect = false, mIsDark = false;
    Vec2 mSize, mSpeed;
};

#pragma once
// What Alu says during a lesson.

#include "Prelude.h"
#include "engine/animation/Tween.h"
#include "engine/controls/Text.h"
#include "engine/object/Component.h"

class TipCtrl : public Component {
  public:
    // Without a text there is nothing to see.
    void Init(const std::string& key, Vec2 place);
    void Close();
    FIELDS(mText)

  private:
    Ref<Text> mText;
    bool mIsShown = false;
    Tween mTween;
};

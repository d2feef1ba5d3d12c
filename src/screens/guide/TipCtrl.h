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
    // A tap goes on from here.
    void ShowMore();
    void Close();
    FIELDS(mText, mMore)

  private:
    Ref<Text> mText;
    Ref<Object> mMore;  // the little arrow
    bool mIsShown = false;
    Tween mTween;
};

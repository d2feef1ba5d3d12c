#pragma once
// The banner that flies in when a main task is done.

#include "Prelude.h"
#include "engine/animation/Tween.h"
#include "engine/object/Component.h"

namespace engine {
class Text;
}

class ShowFinishedEffectComponent : public Component, public SingleComponent<ShowFinishedEffectComponent> {
  public:
    void ShowEffect(std::string text);

    FIELDS(mEffectAnim, mText)
    HANDLERS(ShowEffect)

  private:
    Ref<Object> mEffectAnim;  // the banner, hidden at first
    Ref<Text> mText;
    Tween mShow;
};

#pragma once
// How a dialog comes and goes: its mask, or all of it, fades in while its panel pops up, and the reverse.

#include "Prelude.h"
#include "engine/animation/Tween.h"
#include "engine/object/Component.h"
#include "engine/object/Task.h"

namespace engine {
class Panel;
}

class DialogActionComponent : public Component {
  public:
    void Started() override;
    void Destroyed() override;
    void Close();  // the dialog around it
    void DialogIn();
    void DialogOut(Action<> cb);

    FIELDS(mMaskImage, mActionNode, fades)
    OPTIONAL(mMaskImage)
    HANDLERS(Close)

  protected:
    Ref<Panel> mMaskImage;

  private:
    Task<> ComeIn();
    void Uncover();
    void ClearTween();

    Ref<Object> mActionNode;
    bool fades = false;  // without a mask: all of it
    Tween mDOFade, mDOScale;
    bool mLeaving = false;
    bool mCovers = false;  // the spinner's cover is on for it
};

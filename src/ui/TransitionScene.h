#pragma once
// The mask that covers the screen while the scene changes.

#include "Prelude.h"
#include "engine/animation/Tween.h"
#include "engine/object/Component.h"

namespace engine {
class Panel;
class Rig;
}  // namespace engine

class TransitionScene : public Component, public SingleComponent<TransitionScene> {
  public:
    // Covers the screen, then calls back; it stays covered.
    void ShowMask(Action<> callBack);
    // Uncovers it, then calls back.
    void ShowMaskOut(Action<> callBack);
    // Covers, calls the first, uncovers, calls the second.
    void DoMaskOut(Action<> pendCallBack, Action<> completeCallBack);
    // From the first cloud to the last.
    bool IsShown() const;
    void DoFadeOut();
    void Clear();
    void Destroyed() override { Clear(); }

    FIELDS(mCutTranf, mImage, mCurAnim)

  private:
    void PlayAnim(const std::string& animName, Action<> callBack);
    void Completed();

    Ref<Object> mCutTranf;
    Ref<Panel> mImage;
    Tween mTween;
    Ref<Rig> mCurAnim;  // its parent is what shows
    std::vector<Action<>> mWaiting;
};

#pragma once
// Covers the screen while something is under way, and shows a turning wheel when it takes long. It is a switch, no
// counter: one removal ends it.

#include "core/CustomBehaviour.h"
#include "engine/animation/Tween.h"

class LoadingCricleComponent : public CustomBehaviour, public SingleComponent<LoadingCricleComponent> {
  public:
    bool AddLoadingCricle(float delay);  // false: it is on already
    void RemoveLoadingCricle();
    void Show();
    void Hide();

    FIELDS(cricle, rootNode)

  private:
    Ref<Object> cricle;    // the wheel; its parent is what shows
    Ref<Object> rootNode;  // the cover
    int64_t mShowTimer = -1;
    Tween mTurning;
};

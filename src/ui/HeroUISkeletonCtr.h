#pragma once
// The figure of a hero in a cell or dialog, by the number that the Hero table gives it.

#include "Prelude.h"
#include "engine/animation/Rig.h"

class HeroUISkeletonCtr : public Component {
  public:
    // Does nothing when that figure is there already.
    void Init(int spineIndex);
    void SetIdleState() { mSkeletonG->Play(0, "idle", true); }
    void SetMoveState() { mSkeletonG->Play(0, "move", true); }
    void SetScale(float scaleValue);  // -1 mirrors it

    FIELDS(mSkeletonDataAsset, mSkeletonG)

  private:
    std::vector<std::shared_ptr<const RigData>> mSkeletonDataAsset;
    Ref<Rig> mSkeletonG;
    int mOldIndex = -1;
};

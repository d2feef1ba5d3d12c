#pragma once
// The figure of a hero in a cell or dialog, by the number that the Hero table gives it.

#include "Prelude.h"
#include "engine/animation/Rig.h"

class HeroUISkeletonCtr : public Component {
  public:
    // Does nothing when that figure is there already.
    void Init(int spineIndex);
    void Play(std::string_view clip) { mSkeletonG->Play(0, clip, true); }
    void SetIdleState() { Play("idle"); }
    void SetMoveState() { Play("move"); }
    void SetScale(float scaleValue);  // -1 mirrors it
    // Those who fought last, or would now if nobody has since the game was started; the first of them in the last place.
    // Places without a sailor are hidden.
    static void ShowFighters(const std::vector<Ref<HeroUISkeletonCtr>>& places, std::string_view clip);

    FIELDS(mSkeletonDataAsset, mSkeletonG)

  private:
    std::vector<std::shared_ptr<const RigData>> mSkeletonDataAsset;
    Ref<Rig> mSkeletonG;
    int mOldIndex = -1;
};

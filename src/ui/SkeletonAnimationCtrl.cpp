// A figure that plays its clips in random order.

#include "Prelude.h"
#include "core/helpers/RandomHelper.h"
#include "engine/animation/Rig.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"

// Each finished clip starts the next through the completion handler. Started only adds that
// handler and plays nothing itself, so the chain begins with the first clip that completes.
class SkeletonAnimationCtrl : public Component {
  public:
    void Started() override {
        mSpineAni = object->Get<Rig>();
        if (!mSpineAni) {
            LogError("找不到SkeletonAnimation");
            return;
        }
        // A copy taken once, before the handler that draws from it is added.
        mAinmNames = mSpineAni->ClipNames();
        mSpineAni->AddCompleted(On(this, [this] { PlayAnim(RandomHelper::RandomItem(mAinmNames)); }));
    }
    // Needs the Rig that Started looks up.
    void PlayAnim(std::string animName) { mSpineAni->Play(0, animName, false); }

    HANDLERS(PlayAnim)

  private:
    Ref<Rig> mSpineAni;
    std::vector<std::string> mAinmNames;
};
COMPONENT(SkeletonAnimationCtrl)

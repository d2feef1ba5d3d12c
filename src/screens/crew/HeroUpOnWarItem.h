#pragma once
// A place for a sailor on deck or in a cabin: locked, free, or with the one who works there. A tap sends them off.

#include "Prelude.h"
#include "StaticData/ShipBuildType.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
}
class HeroUISkeletonCtr;

class HeroUpOnWarItem : public Component {
  public:
    // Seats are numbered from 0. Calls back once somebody was sent off.
    void Init(int seat, ShipBuildType place, const Action<>& changed);
    void ButtonClick();
    void DownWarClick();

    FIELDS(mLockStateObj, mEmetyStateObj, mHaveState, mQualityLightImg, mHeroSkeletonCtr)
    HANDLERS(ButtonClick, DownWarClick)

  private:
    Ref<Object> mLockStateObj, mEmetyStateObj, mHaveState;  // one of them shows
    Ref<Image> mQualityLightImg;
    Ref<HeroUISkeletonCtr> mHeroSkeletonCtr;
    int64_t mHeroUid = -1;
    Action<> mChanged;
};

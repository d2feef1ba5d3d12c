#pragma once
// A place for a sailor on deck or in a cabin: locked, free, or with the one who works there. A tap leads to his page, or
// to a sailor for a free place.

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
    void FreeClick();
    void SailorClick();
    void DownWarClick();

    FIELDS(mLockStateObj, mEmetyStateObj, mHaveState, mCanTakeObj, mQualityLightImg, mHeroSkeletonCtr)
    HANDLERS(ButtonClick, FreeClick, SailorClick, DownWarClick)

  private:
    Ref<Object> mLockStateObj, mEmetyStateObj, mHaveState;  // one of them shows
    Ref<Object> mCanTakeObj;                                // it is free, and there is somebody who could take it
    Ref<Image> mQualityLightImg;
    Ref<HeroUISkeletonCtr> mHeroSkeletonCtr;
    int64_t mHeroUid = -1;
    Action<> mChanged;
};

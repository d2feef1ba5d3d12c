#pragma once
// Marks a sailor's place in a cabin that is free, or that the next level brings.

#include "Prelude.h"
#include "StaticData/ShipBuildType.h"
#include "engine/object/Component.h"

class HeroSignItem : public Component {
  public:
    // Places are numbered from 1.
    void Init(ShipBuildType shipBuildType, int seat);
    void ButtonClick();

    FIELDS(mLockObj, mChuiSignObj, mAddHeroSignObj)
    HANDLERS(ButtonClick)

  private:
    Ref<Object> mLockObj, mChuiSignObj, mAddHeroSignObj;  // at most one of them shows
    ShipBuildType mShipBuildType = ShipBuildType::None;
    bool mOpensNext = false;
};

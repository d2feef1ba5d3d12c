#pragma once
// A sailor's place in a cabin's window: taken, free or locked.

#include "StaticData/ShipBuildType.h"
#include "ui/HeroSeat.h"

class CabinBuildOnWarItem : public HeroSeat {
  public:
    // Places are numbered from 1. A tap on an open one tells who is there, or -1.
    void Init(int seat, ShipBuildType shipBuildType, const Action<int64_t>& tapped);
    void OnWarHero();
    void lockBtn();

    HANDLERS(OnWarHero, lockBtn)

  private:
    int64_t mHeroUid = -1;
    ShipBuildType mShipBuildType = ShipBuildType::None;
    int mSlotIndex = -1;
    Action<int64_t> mButtonClickAction;
};

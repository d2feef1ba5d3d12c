#pragma once
// A sailor at work in a cabin: walks up and down before the furniture, and rests now and then.

#include "Prelude.h"
#include "StaticData/ShipBuildType.h"
#include "engine/object/Component.h"

class HeroUISkeletonCtr;

class CabinHeroItem : public Component {
  public:
    // Stays between the two bounds, seen from its parent.
    void Init(int64_t heroUid, ShipBuildType shipBuildType, float minX, float maxX);
    int64_t HeroUid() const { return mHeroUid; }
    void FrameTick() override;
    void ButtonCLick();

    FIELDS(mHeroUiSkeletonG, mIdleMaxTimer, mMaxMoveTimer, mMoveSpeed)
    HANDLERS(ButtonCLick)

  private:
    void ChangeState();
    void SetDir(int dir);

    Ref<HeroUISkeletonCtr> mHeroUiSkeletonG;
    float mIdleMaxTimer = 1.5f, mMaxMoveTimer = 3;  // seconds
    float mMoveSpeed = 20;                          // units a second
    int64_t mHeroUid = -1;
    ShipBuildType mShipBuildType = ShipBuildType::None;
    float mMinX = 0, mMaxX = 0;
    int mDir = 0;  // 1 to the right, -1 to the left, 0 rests
    float mTimer = 0;
};

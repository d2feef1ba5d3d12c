#pragma once
// What a template says of the unit it shows: where it can be hit, and which of its parts are moved by the game.

#include "BattleTypes.h"
#include "battle/parts/SeaComponents.h"
#include "core/CustomBehaviour.h"
#include "engine/animation/Rig.h"

class BattleUnitConfig : public CustomBehaviour {
  public:
    void SetHpGroupAlpha(float alpha);

    BattleBodyType mBattleBodyType = BattleBodyType::Point;
    Vec2 mBodyCenterPos;
    float mBodyRange = 1, mBodyWidth = 1, mBodyHeight = 1;

    bool mNeedPaintHp = true;
    Vec2 mHpBarPaintPos;
    Ref<Object> mHpBarObject;
    Ref<Sprite> mSpriteHpBarBack, mSpriteHpBarValue1, mSpriteHpBarValue2;  // the second follows the first slowly

    Ref<Object> mStunObject, mForstObject;  // seen while it is stunned or frozen

    Ref<Object> mTalkObject;
    Ref<Text> mTextTalk;

    Ref<Rig> mSkeletonAnimator;
    std::vector<Ref<Rig>> mSkeletonAnimatorList;  // further figures that do what the first one does
    Ref<UnitCanvasComponent> mUnitCanvasComponent;
    Ref<ShipEventComponent> mShipEventComponent;
    std::vector<Ref<ShipEventComponent>> mShipEventComponentList;

    FIELDS(mBattleBodyType, mBodyCenterPos, mBodyRange, mBodyWidth, mBodyHeight, mNeedPaintHp, mHpBarPaintPos,
           mHpBarObject, mSpriteHpBarBack, mSpriteHpBarValue1, mSpriteHpBarValue2, mStunObject, mForstObject,
           mTalkObject, mTextTalk, mSkeletonAnimator, mSkeletonAnimatorList, mUnitCanvasComponent, mShipEventComponent,
           mShipEventComponentList)
    OPTIONAL(mHpBarObject, mSpriteHpBarBack, mSpriteHpBarValue1, mSpriteHpBarValue2, mStunObject, mForstObject,
             mTalkObject, mTextTalk, mSkeletonAnimator, mSkeletonAnimatorList, mUnitCanvasComponent,
             mShipEventComponent, mShipEventComponentList)
};

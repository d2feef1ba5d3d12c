/*
 * Walks one sailor between two bounds, with rests in between. FrameTick drives it: when mTimer has
 * run out, ChangeState draws walking or resting and sets the timer anew, and mDir then decides
 * whether the sailor moves in this frame. Init zeroes the timer, so the first frame after it picks
 * a state.
 */
#include "CabinHeroItem.h"

#include "CabinBuildCommonMsg.h"
#include "StaticData/StaticHero.h"
#include "core/helpers/RandomHelper.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "engine/time/Clock.h"
#include "model/UserModel.h"
#include "ui/HeroUISkeletonCtr.h"

COMPONENT(CabinHeroItem)

void CabinHeroItem::Init(int64_t heroUid, ShipBuildType shipBuildType, float minX, float maxX) {
    mHeroUid = heroUid;
    mShipBuildType = shipBuildType;
    mMinX = minX;
    mMaxX = maxX;
    mTimer = 0;
    auto* hero = UserModel::Instance().mMyHeroInfos.Find(heroUid);
    auto* row = hero ? StaticDataInterface::Hero->GetData(hero->heroID) : nullptr;
    if (row) mHeroUiSkeletonG->Init(row->SpineIndex);
}

void CabinHeroItem::ChangeState() {
    bool isMoving = RandomHelper::RandomRange(0, 2) == 1;
    mTimer = isMoving ? mMaxMoveTimer : mIdleMaxTimer;
    if (!isMoving) {
        mDir = 0;
        return mHeroUiSkeletonG->SetIdleState();
    }
    float x = object->Position().x;
    // At or beyond a bound the way leads back inside; elsewhere a draw of 0 or 1 becomes -1 or 1.
    SetDir(x <= mMinX ? 1 : x >= mMaxX ? -1 : RandomHelper::RandomRange(0, 2) * 2 - 1);
    mHeroUiSkeletonG->SetMoveState();
}

void CabinHeroItem::SetDir(int dir) {
    mDir = dir;
    // The sign of the scale turns the figure round. A rest therefore sets mDir directly, as a 0
    // passed here would shrink the figure to nothing.
    mHeroUiSkeletonG->SetScale(float(dir));
}

void CabinHeroItem::FrameTick() {
    if (mTimer <= 0) ChangeState();
    float seconds = Clock::Instance().FrameTime();
    mTimer -= seconds;
    if (mDir == 0) return;
    Vec3 place = object->Position();
    place.x += float(mDir) * mMoveSpeed * seconds;
    // The test of mDir keeps a sailor who is past the bound, but already on the way back, from
    // turning again. The place is not clamped, so a step may end slightly outside.
    if (place.x <= mMinX && mDir < 0) SetDir(1);
    if (place.x >= mMaxX && mDir > 0) SetDir(-1);
    object->SetPosition(place);
}

void CabinHeroItem::ButtonCLick() { OpenCabin({mShipBuildType}); }

/*
 * Takes a reward through its states: it leaps to a place nearby, lies there until IsDue, then
 * flies to the origin, where the ship is, and ends. The subclasses mostly change when it is due;
 * food and items also change how it ends.
 */
#include "BattleEffectRewardData.h"

#include "battle/BattleManager.h"
#include "core/helpers/RandomHelper.h"

namespace {

constexpr float kLeap = 3;
constexpr float kLiesThere = 1.5f;

}  // namespace

void BattleEffectRewardData::StartAnim(Vec2 startPos) {
    mPos = Vec3(startPos);
    Vec2 leap{RandomHelper::RandomRange(-kLeap, kLeap), RandomHelper::RandomRange(-kLeap, kLeap)};
    mTargetPos = BattleManager::Instance().KeepInBoundary(startPos + leap);
}

bool BattleEffectRewardData::IsDue() { return mIsNeedReturn ? mIsReturning : mBattleEffectTimer > kLiesThere; }

void BattleEffectRewardData::UpdateAI(float time) {
    if (mState == State::Lies) {
        // The timer runs only while it lies, so the leap doesn't count towards kLiesThere.
        mBattleEffectTimer += time;
        if (!IsDue()) return;
        mState = State::Returns;
        mTargetPos = {};
    }
    float step = mFlySpeed * time;
    if (step < Distance(mPos, mTargetPos)) return ChangePosWithOutZ(Along(Heading(mPos, mTargetPos), step));
    SetPosWithOutZ(mTargetPos);
    if (mState == State::Returns) End();
    mState = State::Lies;
}

bool BattleEffectMysticalTreasureData::IsDue() { return mBattleEffectTimer > kLiesThere; }

void BattleEffectFoodData::UpdateAI(float time) {
    BattleEffectRewardData::UpdateAI(time);
    // IsDue is false for food, so it stays at its target until mIsEat is set.
    if (mIsEat && Vec2(mPos) == mTargetPos) End();
}

void BattleEffectItemData::UpdateAI(float time) {
    // The base UpdateAI isn't called, so an item neither leaps nor flies.
    if ((mCanExistTime -= time) <= 0 || IsNearShip()) End();
}

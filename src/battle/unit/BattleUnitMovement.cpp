#include <algorithm>

#include "BattleUnitObjectData.h"
#include "battle/BattleManager.h"
#include "battle/object/BattleBaseObjectUnit.h"
#include "core/helpers/RandomHelper.h"
#include "engine/object/Object.h"

void BattleUnitObjectData::CheckPosBoundary() {
    if (!mIsNeedCheckBoundary || mCurBattleUnitState == BattleUnitState::HIT_FLY) return;
    mPos = Vec3(BattleManager::Instance().KeepInBoundary(mPos), mPos.z);
}

void BattleUnitObjectData::UpdateMoveToTarget(float time, Vec2 target) {
    float angle = Heading(mPos, target);
    ChangeDirectionByAngle(angle);
    ChangePosWithOutZ(Along(angle, GetMoveSpeed() * time));
    mBattleBaseObjectUnit->SetMoveStatus(true);
}

void BattleUnitObjectData::UpdateMoveForward(float time, float angle) {
    ChangePosWithOutZ(Along(angle, GetMoveSpeed() * time));
    mBattleBaseObjectUnit->SetMoveStatus(true);
}

void BattleUnitObjectData::UpdateRandomMove(float time) {
    if (!mCurTargetMovePos) {
        mCurTargetMovePos = {RandomHelper::RandomRange(-9.f, 9.f), RandomHelper::RandomRange(-9.f, 9.f)};
        return;
    }
    if (Distance(mPos, *mCurTargetMovePos) > GetMoveSpeed() * time) return UpdateMoveToTarget(time, *mCurTargetMovePos);
    SetPosWithOutZ(*mCurTargetMovePos);
    mCurTargetMovePos.reset();
}

void BattleUnitObjectData::UpdateBindingPos() {
    if (mIsBindingObject && mBindingObject) SetPosWithOutZ(mBindingObject->WorldPosition());
}

bool BattleUnitObjectData::IsTargetInBaseAttackRange() const {
    return GetDisByBodyComponent(*this, *mCurLockOnTarget) <= mBaseAttackSkill->mCheckRange;
}

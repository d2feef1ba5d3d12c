/*
 * Moves a unit over the plane by one frame's step, speed times time. Roaming and following a road
 * both keep a goal between frames: while there is one, UpdateMoveTo walks towards it and clears it
 * on arrival, and the next call chooses another.
 */
#include <algorithm>

#include "BattleUnitObjectData.h"
#include "battle/BattleManager.h"
#include "battle/effect/BattleParticleObjectData.h"
#include "battle/object/BattleBaseObjectUnit.h"
#include "core/helpers/RandomHelper.h"
#include "engine/object/Object.h"
#include "scene/BattleScene.h"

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
    if (mCurTargetMovePos) return UpdateMoveTo(time, mCurTargetMovePos);
    mCurTargetMovePos = {RandomHelper::RandomRange(-9.f, 9.f), RandomHelper::RandomRange(-9.f, 9.f)};
}

void BattleUnitObjectData::UpdateMoveToLockOnTargetByRoad(float time, const BattleUnitObjectData& target) {
    // The road is searched again once this goal is reached, not in each frame, so a moving target
    // is followed cell by cell.
    if (mCurRoadMoveTarget) return UpdateMoveTo(time, mCurRoadMoveTarget);
    auto road = BattleManager::Instance().mMapMsg.FindRoad(MapMsg::GetMapNodePosByWorldPos(mPos),
                                                           MapMsg::GetMapNodePosByWorldPos(target.mPos));
    // No way, or both in the same cell: it stays put and searches again at the next call.
    if (road.empty()) return;
    float aside = RandomHelper::RandomRange(-0.1f, 0.1f);  // not all in one track
    mCurRoadMoveTarget = MapMsg::GetWorldPosByMapNodePos(road.front()) + Vec2{0, aside};
}

void BattleUnitObjectData::UpdateMoveTo(float time, std::optional<Vec2>& goal) {
    // At speed 2 and a frame of 0.05 the step is 0.1; a goal 0.08 away is taken exactly, where a
    // full step would overshoot it. The goal must hold a value.
    if (Distance(mPos, *goal) > GetMoveSpeed() * time) return UpdateMoveToTarget(time, *goal);
    SetPosWithOutZ(*goal);
    goal.reset();
}

void BattleUnitObjectData::AddSwimBubble() {
    auto aside = [] { return RandomHelper::RandomRange(-0.2f, 0.2f); };
    auto bubble = BattleScene::Instance().CreateParticleUnit("Particle1", Vec2(mPos) + Vec2{aside(), aside()},
                                                             RandomHelper::RandomRange(0.3f, 0.6f));
    if (!bubble) return;
    bubble->mCurMoveDir = RandomHelper::RandomRange(80.f, 100.f);
    bubble->mCurMoveSpeed = bubble->mNeedDisappearTime = 1.5f;
}

void BattleUnitObjectData::UpdateBindingPos() {
    if (mIsBindingObject && mBindingObject) SetPosWithOutZ(mBindingObject->WorldPosition());
}

bool BattleUnitObjectData::IsTargetInBaseAttackRange() const {
    // Needs a target and a base attack. AttackRange is already in mCheckRange, since
    // AddBaseAttackSkillById multiplied it in.
    return GetDisByBodyComponent(*this, *mCurLockOnTarget) <= mBaseAttackSkill->mCheckRange;
}

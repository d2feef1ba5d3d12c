/*
 * Moves a unit either through an action, which holds mCurMoveExecution and works in its
 * FixedUpdate, or straight towards a destination at the unit's speed. Beginning an action stops
 * the way to the destination, and it stays stopped when the action is over: SetDestination or
 * SetNavStop(false) starts it again.
 */
#include "MotionComponent.h"

#include <algorithm>

#include "UnitEntity.h"
#include "core/Log.h"

namespace TQ::Combat {

void MotionComponent::Update(double dt) {
    if (!mDestination || mIsNavStopped || !IsEnableMove()) return;
    Vec2 way = *mDestination - OwnerUnit().mPosition;
    float step = float(Speed() * dt), left = way.Length();
    // With a speed of 4 and a dt of 0.5 the step is 2, so of 10 that are left the unit goes a
    // fifth. When no more than a step is left, it is put exactly on the destination and can't
    // overshoot.
    if (left > step) return Move(way * (step / left));
    MovePosition(*mDestination);
    mDestination.reset();
}

void MotionComponent::OnLeave(bool isDead) {
    StopMove();
    UnitComponent::OnLeave(isDead);
}

void MotionComponent::ApplyMove(ActionMotionExecutionEntity& execution) {
    if (mCurMoveExecution) {
        Log::Warning("正在执行其他移动操作");
        mCurMoveExecution->EndExecute();
    }
    mCurMoveExecution = &execution;
}

void MotionComponent::StopMove() {
    if (mCurMoveExecution) mCurMoveExecution->EndExecute();
    SetNavStop(true);
}

bool MotionComponent::IsEnableMove() const { return !mIsMoveLocked && !OwnerUnit().Has(StatusType::MoveForbid); }

int32_t MotionComponent::Speed() const {
    return std::max(OwnerUnit().mAttributeComponent->Get(AttributeType::MoveSpeed), 0);
}

void MotionComponent::Move(Vec2 offset) {
    if (IsEnableMove()) MovePosition(OwnerUnit().mPosition + offset);
}

void MotionComponent::MovePosition(Vec2 position) { OwnerUnit().mPosition = position; }

// --- Moves

Task<bool> ActionMotionExecutionEntity::BeginExecute() {
    auto& motion = *mExecutor->mMotionComponent;
    // Ends a former move before ApplyMove, which logs a warning if it still finds one.
    motion.StopMove();
    motion.ApplyMove(*this);
    return ActionExecutionEntity::BeginExecute();
}

void ActionMotionExecutionEntity::Update(double dt) {
    Entity::Update(dt);
    // The base's update may have ended this move, and then it must not take another step.
    if (IsEnded()) return;
    if (mExecutor)
        FixedUpdate(float(dt));
    else
        EndExecute();
}

void ActionMotionExecutionEntity::OnDestroy() {
    // Only the move that still holds the place may clear it. One that was replaced would otherwise
    // throw out its successor.
    if (mExecutor && mExecutor->mMotionComponent->mCurMoveExecution == this) {
        mExecutor->mMotionComponent->UnApplyMove();
        mExecutor->mMotionComponent->SetNavStop(true);
    }
    ActionExecutionEntity::OnDestroy();
}

}  // namespace TQ::Combat

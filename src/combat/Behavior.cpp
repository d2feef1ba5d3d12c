/*
 * Turns a behaviour's data into a running execution below the unit that the data names, with the
 * entity picked by the behaviour's own kind, and lets a unit's component stop or lock what it
 * does.
 */
#include "Behavior.h"

#include "UnitEntity.h"
#include "engine/object/Register.h"

namespace TQ::Combat {

RECORD(BehaviorNormal)

namespace {

class BehaviorNormalExecution : public BehaviorExecutionEntity {
  protected:
    void Executing() override {
        auto& config = static_cast<const BehaviorNormal&>(*mBehaviorBase);
        // This pointer aims at the list but shares ownership of the whole behaviour, so the list
        // stays alive while its actions run.
        EndAfter(CreateEventExecution({mBehaviorBase, &config.mEventData}, mExecData, *mExecutor));
    }
};

}  // namespace

BehaviorExecutionEntity& BehaviorBase::CreateExecution(std::shared_ptr<const BehaviorBase> behavior,
                                                       std::shared_ptr<const ExecData> execData) {
    auto& execution = behavior->MakeExecution(*execData->mBehaviorExcutorUnit);
    execution.mExecutor = execData->mBehaviorExcutorUnit;
    execution.mBehaviorBase = std::move(behavior);
    execution.mExecData = std::move(execData);
    return execution;
}

BehaviorExecutionEntity& BehaviorNormal::MakeExecution(UnitEntity& unit) const {
    return unit.CreateChild<BehaviorNormalExecution>();
}

void BehaviorComponent::OnLeave(bool isDead) {
    StopBehavior();
    UnitComponent::OnLeave(isDead);
}

void BehaviorComponent::StopBehavior() {
    if (mCurBehaviorExection) mCurBehaviorExection->EndExecute();
}

// Locks are counted, so two holders need two removals before the unit is free.
void BehaviorComponent::AddBehaviorLock(bool isStopCurAction) {
    if (isStopCurAction) StopBehavior();
    ++mBehaviorLockCount;
}

}  // namespace TQ::Combat

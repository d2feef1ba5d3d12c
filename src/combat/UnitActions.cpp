// What a list of actions does to units: heal them, give and take buffs, go to them.

#include "BattleContext.h"
#include "BuffAbilityEntity.h"
#include "MotionComponent.h"
#include "UnitAction.h"
#include "engine/object/Register.h"

namespace TQ::Combat {

struct Action_UnitCure : ActionBase {
    UnitFinder mTargetUnit;
    NumberValue mNumber;
    FIELDS(Base<ActionBase>, mTargetUnit, mNumber)

    void Act(UnitEntity& executor, UnitEntity& target, const ExecData& data) const {
        target.mAttributeComponent->AddHP(int32_t(data.GetNumber(mNumber, executor)));
    }
    PLAYED_AS(ActionExecution_Unit<Action_UnitCure>)
};
RECORD(Action_UnitCure)

struct Action_AddBuff : ActionBase {
    UnitFinder mTargetUnit;
    std::shared_ptr<const BuffDataObject> mBuffData;
    FIELDS(Base<ActionBase>, mTargetUnit, mBuffData)

    void Act(UnitEntity& executor, UnitEntity& target, const ExecData&) const {
        if (mBuffData && !target.IsLeaving()) target.AddBuff(mBuffData, &executor);
    }
    PLAYED_AS(ActionExecution_Unit<Action_AddBuff>)
};
RECORD(Action_AddBuff)

struct Action_RemoveBuff : ActionBase {
    UnitFinder mTargetUnit;
    std::string mBuffId;  // the first of that Id
    FIELDS(Base<ActionBase>, mTargetUnit, mBuffId)

    void Act(UnitEntity&, UnitEntity& target, const ExecData&) const {
        if (auto* buff = target.GetBuffAbility(mBuffId)) buff->Destroy();
    }
    PLAYED_AS(ActionExecution_Unit<Action_RemoveBuff>)
};
RECORD(Action_RemoveBuff)

namespace {

class ActionExecution_MoveToTarget : public ActionMotionExecutionEntity {
  protected:
    void FixedUpdate(float dt) override;
};

}  // namespace

struct Action_MoveToTarget : ActionBase {
    UnitFinder mTargetUnit;
    float mDistance = 0;  // that is left between both borders
    FIELDS(Base<ActionBase>, mTargetUnit, mDistance)
    PLAYED_AS(ActionExecution_MoveToTarget)
};
RECORD(Action_MoveToTarget)

void ActionExecution_MoveToTarget::FixedUpdate(float) {
    auto& config = Data<Action_MoveToTarget>();
    auto* target = mExecData->GetUnit(config.mTargetUnit);
    if (!target || target->IsLeaving()) return EndExecute();
    float left = UnitDistance(*mExecutor, *target) - config.mDistance;
    if (left <= 1e-3f) return EndExecute();
    Vec2 way = target->mPosition - mExecutor->mPosition;
    mExecutor->TurnTo(target->mPosition);
    mExecutor->mMotionComponent->SetDestination(mExecutor->mPosition + way * (left / way.Length()));
}

}  // namespace TQ::Combat

/*
 * Turns action records into executions that can be played. CreateExecution finds the acting unit,
 * lets the record make its kind of execution through MakeExecution, and hands it the record and
 * the shared data; beginning it is left to the caller.
 */
#include "ActionBase.h"

#include "MasterEntity.h"
#include "UnitEntity.h"
#include "engine/object/Register.h"

namespace TQ::Combat {

RECORD(ActionTag)
RECORD(ActionGotoTag)
RECORD(ActionDelayTime)
RECORD(Action_WaitTime)

namespace {

class ActionExecution_WaitTime : public ActionExecutionEntity {
  protected:
    void Executing() override {
        // The cast in Data holds because Action_WaitTime is what makes this class.
        After(Data<Action_WaitTime>().mWaitTime, [this] { EndExecute(); });
    }
};

}  // namespace

ActionExecutionEntity* ActionBase::CreateExecution(std::shared_ptr<const ActionBase> action,
                                                   std::shared_ptr<const ExecData> execData, MasterEntity& master) {
    auto* unit = execData->GetUnit(action->mExcutorUnit);
    if (!unit) {
        LogWarning("an action is left out: its unit isn't there");
        return nullptr;
    }
    // Has to come before the move below, which leaves action empty. The execution then keeps the
    // record alive.
    auto& execution = action->MakeExecution(master);
    execution.mExecutor = unit;
    execution.mData = std::move(action);
    execution.mExecData = std::move(execData);
    return &execution;
}

UnitEntity* ActionExecutionEntity::FindTarget(const UnitFinder& finder) const {
    auto* target = mExecData->GetUnit(finder);
    if (!target) LogWarning("an action is left out: its target isn't there");
    return target;
}

ActionExecutionEntity& ActionBase::MakeExecution(MasterEntity& master) const {
    return master.CreateChild<ActionExecutionEntity>();
}

ActionExecutionEntity& Action_WaitTime::MakeExecution(MasterEntity& master) const {
    return master.CreateChild<ActionExecution_WaitTime>();
}

}  // namespace TQ::Combat

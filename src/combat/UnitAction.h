#pragma once
// What actions on another unit share. Such an action has its target in `mTargetUnit` and does its work in
//   void Act(UnitEntity& executor, UnitEntity& target, const ExecData& data) const;

#include "ActionBase.h"
#include "MasterEntity.h"
#include "UnitEntity.h"

namespace TQ::Combat {

#define PLAYED_AS(Execution)                                                    \
  protected:                                                                    \
    ActionExecutionEntity& MakeExecution(MasterEntity& master) const override { \
        return master.CreateChild<Execution>();                                 \
    }

// Does its work at once, when its target is there.
template <class Config>
class ActionExecution_Unit : public ActionExecutionEntity {
  protected:
    void Executing() override {
        auto& config = Data<Config>();
        auto* target = mExecutor ? FindTarget(config.mTargetUnit) : nullptr;
        if (target) config.Act(*mExecutor, *target, *mExecData);
        EndExecute();
    }
};

}  // namespace TQ::Combat

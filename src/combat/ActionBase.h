#pragma once
// One step of a list of actions. Each kind is a record that files name, and says what plays it.

#include "ExecutionEntity.h"

namespace TQ::Combat {

class ActionExecutionEntity;

struct ActionBase {
    virtual ~ActionBase() = default;
    // Ready to begin, below the master: it can outlast its list, and its unit. Null, and a message in the log, when its
    // unit isn't there.
    static ActionExecutionEntity* CreateExecution(std::shared_ptr<const ActionBase> action,
                                                  std::shared_ptr<const ExecData> execData, MasterEntity& master);

    bool mWaitEnd = true;  // the next one begins when this has ended
    UnitFinder mExcutorUnit;
    FIELDS(mWaitEnd, mExcutorUnit)

  protected:
    virtual ActionExecutionEntity& MakeExecution(MasterEntity& master) const;
};

struct ActionTag : ActionBase {
    std::string Tag;
    FIELDS(Base<ActionBase>, Tag)
};

// Goes on at the first tag of that name.
struct ActionGotoTag : ActionTag {};

struct ActionDelayTime : ActionBase {
    bool IsRandomTime = false;
    float DelayTime = 0, DelayTimeMin = 0, DelayTimeMax = 0;
    FIELDS(Base<ActionBase>, IsRandomTime, DelayTime, DelayTimeMin, DelayTimeMax)
};

struct Action_WaitTime : ActionBase {
    float mWaitTime = 0;
    FIELDS(Base<ActionBase>, mWaitTime)

  protected:
    ActionExecutionEntity& MakeExecution(MasterEntity& master) const override;
};

// Plays one action. This one does nothing, and ends.
class ActionExecutionEntity : public ExecutionEntity {
  public:
    std::shared_ptr<const ActionBase> mData;
    std::shared_ptr<const ExecData> mExecData;

  protected:
    void Executing() override { EndExecute(); }
    // Null, and a message in the log, when it isn't there.
    UnitEntity* FindTarget(const UnitFinder& finder) const;
    template <class T>
    const T& Data() const {
        return static_cast<const T&>(*mData);
    }
};

}  // namespace TQ::Combat

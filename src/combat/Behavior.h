#pragma once
// Something that a unit does by its own mind, as its file says, and what it is doing now.

#include "EventExecution.h"
#include "UnitComponent.h"

namespace TQ::Combat {

enum class BehaviorType {
    None = 0,
    Move = 1,
    FroceMove = 2,
    NormalAttack = 4,
    ReleaseSkill = 8,
    Blink = 16,
    Lock = 1024
};
ENUM_NAMES(BehaviorType, None, Move, FroceMove, NormalAttack, ReleaseSkill, Blink, Lock)

class BehaviorExecutionEntity;

struct BehaviorBase {
    virtual ~BehaviorBase() = default;
    // Ready to begin, below the unit that the data names as the one who does it.
    static BehaviorExecutionEntity& CreateExecution(std::shared_ptr<const BehaviorBase> behavior,
                                                    std::shared_ptr<const ExecData> execData);

    Combat::BehaviorType BehaviorType = Combat::BehaviorType::None;
    std::vector<Combat::BehaviorType> ForbidBehaviorType;
    FIELDS(BehaviorType, ForbidBehaviorType)

  protected:
    virtual BehaviorExecutionEntity& MakeExecution(UnitEntity& unit) const = 0;
};

// A list of actions.
struct BehaviorNormal : BehaviorBase {
    EventData mEventData;
    FIELDS(Base<BehaviorBase>, mEventData)

  protected:
    BehaviorExecutionEntity& MakeExecution(UnitEntity& unit) const override;
};

class BehaviorExecutionEntity : public ExecutionEntity {
  public:
    std::shared_ptr<const BehaviorBase> mBehaviorBase;
    std::shared_ptr<const ExecData> mExecData;
};

class BehaviorComponent : public UnitComponent {
  public:
    void OnLeave(bool isDead) override;

    void StopBehavior();
    // While there are more locks than were taken away, it chooses nothing new.
    void AddBehaviorLock(bool isStopCurAction);
    void RemoveBehaviorLock() { --mBehaviorLockCount; }
    bool IsBehaviorLocked() const { return mBehaviorLockCount > 0; }

    Ref<ExecutionEntity> mCurBehaviorExection;

  private:
    int mBehaviorLockCount = 0;
};

}  // namespace TQ::Combat

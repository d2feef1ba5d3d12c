#pragma once
// Something that is being done: a behaviour, one action, a list of them. Whoever begins it may wait for its end.

#include <optional>

#include "Entity.h"
#include "Finders.h"

namespace TQ::Combat {

class BuffAbilityEntity;
class SkillAbilityEntity;

// Headings in degrees: 0 is up, 90 is left.
float HeadingOf(Vec2 direction);
Vec2 DirectionOf(float heading);

enum class ActionExcutionReason { None, Behavior, SkillRelease, Buff };

// Whom and what all actions of one run are about.
struct ExecData {
    ActionExcutionReason mReason = ActionExcutionReason::None;  // says which pair of units counts
    Ref<UnitEntity> mBehaviorExcutorUnit, mBehaviorInputUnit;
    Ref<UnitEntity> mSkillReleaseUnit, mSkillAttackedUnit;
    Ref<UnitEntity> mBuffBindUnit, mBuffTriggerUnit;
    Ref<SkillAbilityEntity> mSkillAbilityEntity;
    Ref<BuffAbilityEntity> mBuffAbilityEntity;
    Vec2 mInputPoint;

    // Null, or empty, when it needs a unit that isn't there, or no more.
    UnitEntity* GetUnit(const UnitFinder& finder) const;
    std::optional<Vec2> GetPosition(const UnitEntity& excutor, const PositionFinder& finder) const;
    std::optional<float> GetDirection(const UnitEntity& excutor, const DirectionFinder& finder) const;
    float GetNumber(const NumberValue& number, const UnitEntity& attackUnit) const;
};

class ExecutionEntity : public Entity {
  public:
    // It acts from its next tick on. The task is over when it has ended, whatever ended it: with false.
    virtual Task<bool> BeginExecute();
    void EndExecute();
    bool IsEnded() const { return mIsEnded; }

    Ref<UnitEntity> mExecutor;

  protected:
    virtual void Executing() {}
    void OnDestroy() override;
    // Begins another one, which ends with this, and is over when that is. Null: at once.
    Task<> Play(ExecutionEntity* execution);
    Task<> EndAfter(ExecutionEntity* execution);

    Ref<ExecutionEntity> mCurExecutionEntity;  // that it waits for

    Task<bool> mCompletionTask;

  private:
    bool mIsInited = false, mIsEnded = true;
};

}  // namespace TQ::Combat

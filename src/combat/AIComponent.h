#pragma once
// A unit's mind: what it knows of those around it, and what it does by itself. A fight with a BattleContext can give its
// units one of another kind, which chooses otherwise.

#include <optional>

#include "AIData.h"
#include "UnitComponent.h"

namespace TQ::Combat {

class ExecutionEntity;
class SkillAbilityEntity;

class AIComponent : public UnitComponent {
  public:
    void Setup();
    void OnGameStart() override;
    void Update(double dt) override;

    // Endless when there is nobody.
    float TargetDistance();  // from border to border
    float EnemyDistance();   // to the middle of the nearest enemy

    void OnHurt(UnitEntity& by);

    Ref<UnitEntity> mTargetUnit;
    const UnitAIDataConfig* mAIData = nullptr;    // null: it has no mind of its own
    const AIBehaviorConfig* mBehavior = nullptr;  // what it chose last

  protected:
    // It may choose, and does nothing yet.
    bool IsFree() const;
    // In each step in which it is free: mTargetUnit, which it may keep, and then what it does.
    virtual void ChooseTarget();
    virtual void ChooseBehavior();
    void Begin(const AIBehaviorConfig& behavior);
    // What it would use now; null when that is no skill, or must wait.
    SkillAbilityEntity* FindSkill(const AIBehaviorConfig& behavior) const;
    bool CanBegin(const AIBehaviorConfig& behavior) const;
    ExecutionEntity* CreateExecution(const AIBehaviorConfig& behavior) const;

    std::vector<Ref<UnitEntity>> mHurtBy;

  private:
    // It is farther than OutOfRange.
    void LoseTarget();

    std::optional<float> mTargetDistance, mEnemyDistance;  // asked for since the last step
};

}  // namespace TQ::Combat

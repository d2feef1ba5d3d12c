#pragma once
// How a unit moves: one move at a time, or straight to where it is sent.

#include <optional>

#include "ActionBase.h"
#include "UnitComponent.h"

namespace TQ::Combat {

class ActionMotionExecutionEntity;

class MotionComponent : public UnitComponent {
  public:
    void Update(double dt) override;
    void OnLeave(bool isDead) override;

    // Makes it the unit's move; another one ends.
    void ApplyMove(ActionMotionExecutionEntity& execution);
    void UnApplyMove() { mCurMoveExecution = nullptr; }
    void StopMove();  // the unit stands still
    Ref<ActionMotionExecutionEntity> mCurMoveExecution;

    bool IsEnableMove() const;  // neither locked nor forbidden
    int32_t Speed() const;      // in a second; who is slowed by more than all stands still
    void Move(Vec2 offset);     // does nothing when it may not
    void MovePosition(Vec2 position);

    // --- On its own way, at its MoveSpeed
    void SetDestination(Vec2 destination) { mDestination = destination, mIsNavStopped = false; }
    void SetNavStop(bool isStop) { mIsNavStopped = isStop; }
    bool IsNavFinished() const { return !mDestination; }

    bool mIsMoveLocked = false;

  private:
    std::optional<Vec2> mDestination;
    bool mIsNavStopped = false;
};

// Plays an action that moves its unit.
class ActionMotionExecutionEntity : public ActionExecutionEntity {
  public:
    Task<bool> BeginExecute() override;
    void Update(double dt) override;

  protected:
    void Executing() override {}  // it lasts until its FixedUpdate ends it
    virtual void FixedUpdate(float dt) = 0;
    void OnDestroy() override;
};

}  // namespace TQ::Combat

#pragma once
// Something that a unit does over time: a skill, or a sailor's job. Its unit moves it on each frame until it is finished.

#include "TriggerData.h"

class BattleExecution {
  public:
    virtual ~BattleExecution() = default;
    // Reads what it was given.
    virtual void Init() {}
    // Only for those that run beside the unit's one action.
    virtual void StartExecution() {}
    // May come at any time from outside.
    virtual void FinishExecution() { mIsFinish = true; }
    virtual void BattleUpdate(float /*time*/) {}

    bool mIsFinish = false;
    BattleUnitObjectData* mCreater = nullptr;  // it holds this, so it is there
    TriggerData parameters;
};

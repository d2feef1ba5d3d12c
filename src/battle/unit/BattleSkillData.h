#pragma once
// A skill that a unit has: its definition, and how long until it can be used again.

#include <memory>

#include "battle/object/BattleTypes.h"

class BattleExecution;
class BattleUnitObjectData;
struct SkillDataObject;

class BattleSkillData {
  public:
    // A skill without a definition is told in the log and can never be used.
    BattleSkillData(const std::string& id, BattleUnitObjectData* owner, int level = 1);

    void BattleUpdate(float time);  // cools down
    bool CanUse() const { return mSkillData && mCooldownTime == 0; }
    void CoolDown();  // it has been used
    float GetCurCooldownValue() const;
    float GetCoolDownPercent() const;  // 1: ready
    // As at the start of a fight, or so many seconds.
    void ResetAwakeColdTime(float num) { mCooldownTime = num == 0 ? mAwakeColdTime : num; }
    // Counts an event that the skill waits for; true when it was the last one.
    bool IsFinishNeedCount(float num);
    // Ready to begin, but for its creator and parameters. Null without a definition.
    std::shared_ptr<BattleExecution> CreateExecution() const;

    std::string mSkillId;
    std::shared_ptr<const SkillDataObject> mSkillData;
    float mCooldownTime = 0;
    float mCooldownValue = 0;
    float mAwakeColdTime = 0;
    float mCheckRange = 0;
    float mCountValue = 0;
    int mLevel = 1;
    EventTriggerBaseType mTriggerType = EventTriggerBaseType::None;
    bool mIsBaseAttack = false;

  private:
    BattleUnitObjectData* mOwner;
};
using SkillPtr = std::shared_ptr<BattleSkillData>;

#pragma once
// A skill that a unit has: its cooldown, and the buffs that come with it.

#include "AbilityEntity.h"

struct SkillDataObject;

namespace TQ::Combat {

class SkillExecution;

class SkillAbilityEntity : public AbilityEntity {
  public:
    void Init(std::shared_ptr<const SkillDataObject> skillData) { mSkillData = std::move(skillData); }
    void Update(double dt) override;
    void ActivateAbility() override;
    // One use of it, ready to begin. Null, and a message in the log, when this kind of fight can't play it.
    SkillExecution* CreateExecution(UnitEntity* target);
    bool IsReady() const { return mCooldownTime <= 0; }

    std::shared_ptr<const SkillDataObject> mSkillData;
    double mCooldownTime = 0;  // what is left of it

  protected:
    void EndAbility() override;
};

}  // namespace TQ::Combat

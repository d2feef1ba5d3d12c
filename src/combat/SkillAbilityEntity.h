#pragma once
// A skill that a unit has: its cooldown, and the buffs that come with it.

#include "AbilityEntity.h"

struct SkillDataObject;

namespace TQ::Combat {

class BuffAbilityEntity;

class SkillAbilityEntity : public AbilityEntity {
  public:
    void Init(std::shared_ptr<const SkillDataObject> skillData) { mSkillData = std::move(skillData); }
    void Update(double dt) override;
    void ActivateAbility() override;

    std::shared_ptr<const SkillDataObject> mSkillData;
    double mCooldownTime = 0;  // what is left of it

  protected:
    void EndAbility() override;

  private:
    std::vector<Ref<BuffAbilityEntity>> mChildBuffList;
};

}  // namespace TQ::Combat

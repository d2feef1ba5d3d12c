#include "SkillAbilityEntity.h"

#include "BuffAbilityEntity.h"
#include "UnitEntity.h"
#include "core/Log.h"
#include "skills/config/SkillDataObject.h"

namespace TQ::Combat {

UnitEntity& AbilityEntity::OwnerUnit() const { return static_cast<UnitEntity&>(*Parent()); }

void SkillAbilityEntity::ActivateAbility() {
    Log::Debug("添加技能:" + mSkillData->Name);
    mCooldownTime = mSkillData->AwakeColdTime;
    for (auto& buff : mSkillData->ChildBuffs) mChildBuffList.push_back(&OwnerUnit().AddBuff(buff, &OwnerUnit()));
}

void SkillAbilityEntity::Update(double dt) {
    Entity::Update(dt);
    RunDown(mCooldownTime, dt);
}

void SkillAbilityEntity::EndAbility() {
    Log::Debug("移除技能:" + mSkillData->Name);
    for (auto& buff : std::exchange(mChildBuffList, {}))
        if (buff) buff->Destroy();
    OwnerUnit().UnAttachSkillAbility(*this);
}

}  // namespace TQ::Combat

/*
 * Keeps one skill of a unit: activation sets the first cooldown and adds the child buffs, Update
 * runs the cooldown down, and CreateExecution makes an object for a single use. Making one doesn't
 * touch the cooldown of a playable skill; SkillExecution::Cast sets it.
 */
#include "SkillAbilityEntity.h"

#include <limits>

#include "SkillExecution.h"
#include "UnitEntity.h"
#include "core/Log.h"
#include "skills/config/SkillDataObject.h"

namespace TQ::Combat {

void SkillAbilityEntity::ActivateAbility() {
    Log::Debug("添加技能:" + mSkillData->Name);
    // The wait before the first use has its own length; later ones take ColdTime.
    mCooldownTime = mSkillData->AwakeColdTime;
    AddChildBuffs(mSkillData->ChildBuffs, &OwnerUnit());
}

SkillExecution* SkillAbilityEntity::CreateExecution(UnitEntity* target) {
    if (!dynamic_cast<const SkillConfig_ActionList*>(mSkillData->SkillTemplateConfig.get())) {
        LogError(fmt::format("skill {} is of a kind that only the ship's fights can play", mSkillData->Id));
        mCooldownTime = std::numeric_limits<double>::infinity();  // nobody tries it again
        return nullptr;
    }
    auto& execution = OwnerUnit().CreateChild<SkillExecution_ActionList>(*this);
    execution.mExecutor = &OwnerUnit();
    execution.mInputTarget = target;
    // Taken once, so the point doesn't follow a target that walks on. Without a target it is where
    // the unit itself stands.
    execution.mInputPoint = target ? target->mPosition : OwnerUnit().mPosition;
    return &execution;
}

void SkillAbilityEntity::Update(double dt) {
    Entity::Update(dt);
    RunDown(mCooldownTime, dt);
}

void SkillAbilityEntity::EndAbility() {
    Log::Debug("移除技能:" + mSkillData->Name);
    AbilityEntity::EndAbility();
    OwnerUnit().UnAttachSkillAbility(*this);
}

}  // namespace TQ::Combat

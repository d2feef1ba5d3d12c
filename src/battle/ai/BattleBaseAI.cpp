#include "BattleBaseAI.h"

#include "battle/unit/BattleUnitObjectData.h"
#include "skills/SkillDataObject.h"

BattleSkillData* BattleBaseAI::GetCanUseSkill() const {
    constexpr float kReachesTheShip = 2;
    BattleSkillData* best = nullptr;
    for (auto& skill : mAiSkillList) {
        if (!skill->CanUse() || skill->mTriggerType != EventTriggerBaseType::None) continue;
        if (skill->mSkillData->SkillCheckRange < kReachesTheShip) continue;
        if (!best || skill->mSkillData->mSkillUsePriority > best->mSkillData->mSkillUsePriority) best = skill.get();
    }
    return best;
}

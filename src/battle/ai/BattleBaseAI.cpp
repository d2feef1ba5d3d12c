/*
 * Picks the skill a unit uses next: among ready skills without a trigger type and with enough
 * range the highest priority wins, and on a tie the one earlier in mAiSkillList stays.
 */
#include "BattleBaseAI.h"

#include "battle/unit/BattleUnitObjectData.h"
#include "skills/config/SkillDataObject.h"

BattleSkillData* BattleBaseAI::GetCanUseSkill() const {
    constexpr float kReachesTheShip = 2;
    BattleSkillData* best = nullptr;
    int priority = -9999;  // of skills that it never chooses
    for (auto& skill : mAiSkillList) {
        if (!skill->CanUse() || skill->mTriggerType != EventTriggerBaseType::None) continue;
        if (skill->mSkillData->SkillCheckRange < kReachesTheShip) continue;
        if (skill->mSkillData->mSkillUsePriority <= priority) continue;
        best = skill.get();
        priority = skill->mSkillData->mSkillUsePriority;
    }
    return best;
}

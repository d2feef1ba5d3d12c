/*
 * Holds a unit's skills and starts them in two ways. The start methods run a skill as the unit's
 * one action, which ends the action before it; TriggerEvent runs the skills that wait for an event
 * as executions beside that action. AddSkill is the way onto the list: it also records the awaited
 * event in mTriggers, without which TriggerEvent would pass the skill over.
 */
#include <algorithm>

#include "BattleAdditionalEffect.h"
#include "BattleUnitObjectData.h"
#include "battle/BattleManager.h"
#include "battle/object/BattleBaseObjectUnit.h"
#include "skills/config/SkillDataObject.h"

// --- What it can do

SkillPtr BattleUnitObjectData::AddSkill(SkillPtr skill) {
    // An event numbered 3 sets bit 3, the value 8, so the numbers must stay below 32. Removing
    // skills leaves the bit set, which costs TriggerEvent no more than a vain walk.
    mTriggers |= 1u << int(skill->mTriggerType);
    return mBattleSkillDataList.emplace_back(std::move(skill));
}

SkillPtr BattleUnitObjectData::AddBaseAttackSkillById(const std::string& id) {
    auto skill = std::make_shared<BattleSkillData>(id, this);
    skill->mIsBaseAttack = true;
    skill->mCheckRange *= Ability(AttributeType::AttackRange);
    return mBaseAttackSkill = AddSkill(std::move(skill));
}

void BattleUnitObjectData::ChangeBaseAttackSkillById(const std::string& id) {
    std::erase_if(mBattleSkillDataList, [](auto& skill) { return skill->mIsBaseAttack; });
    AddBaseAttackSkillById(id);
}

SkillPtr BattleUnitObjectData::AddSkillById(const std::string& id, int level) {
    auto skill = std::make_shared<BattleSkillData>(id, this, level);
    if (skill->mSkillData && skill->mSkillData->mIsSkillUnique && GetSkillDataById(id)) return skill;
    return AddSkill(std::move(skill));
}

SkillPtr BattleUnitObjectData::AddSuperSkillById(const std::string& id) {
    return mAceSkill = AddSkill(std::make_shared<BattleSkillData>(id, this));
}

SkillPtr BattleUnitObjectData::GetSkillDataById(std::string_view id) const {
    // Searched from the back: of several skills with the same id, the one added last is found.
    auto found = std::ranges::find(mBattleSkillDataList.rbegin(), mBattleSkillDataList.rend(), id,
                                   [](auto& skill) { return std::string_view(skill->mSkillId); });
    return found == mBattleSkillDataList.rend() ? nullptr : *found;
}

// --- What it does

void BattleUnitObjectData::StartAction(const SkillPtr& skill, TriggerData parameters) {
    // The cool-down begins even when no execution comes of it, but then the running action goes
    // on.
    skill->CoolDown();
    auto execution = skill->CreateExecution();
    if (!execution) return;
    execution->mCreater = this;
    execution->parameters = std::move(parameters);
    StartNewAction(std::move(execution));
}

void BattleUnitObjectData::StartBaseAttack(TriggerData parameters) {
    TriggerEvent(EventTriggerBaseType::Attack);
    StartAction(mBaseAttackSkill, std::move(parameters));
    BattleManager::Instance().AddSkillUse(mBaseAttackSkill->mSkillId, mCampType);
}

void BattleUnitObjectData::StartSkillById(std::string_view id, TriggerData parameters) {
    if (auto skill = GetSkillDataById(id)) StartAction(skill, std::move(parameters));
}

void BattleUnitObjectData::StartSuperSkill(TriggerData parameters) {
    if (BattleManager::Instance().mIsGameOver || !CanSuperskill()) return;
    mBattleBaseObjectUnit->SetMoveStatus(false);
    // Passes on the direction and place alone, with defaults where they are missing; a target in
    // the parameters is dropped.
    TriggerData given;
    given.MoveDir = parameters.MoveDir.value_or(0);
    given.TargetPos = parameters.TargetPos.value_or(Vec2());
    ChangeDirectionByAngle(0);
    StartAction(mAceSkill, std::move(given));
    BattleManager::Instance().AddSkillUse(mAceSkill->mSkillId, mCampType);
}

void BattleUnitObjectData::TriggerEvent(EventTriggerBaseType type, TriggerData data) {
    // Stands before the test of the bit, so a kill brings rage even to a unit without a skill for
    // it.
    if (type == EventTriggerBaseType::Kill) RecoveryRage(std::ceil(Ability(AttributeType::RageRecoveryKill)));
    if (!(mTriggers >> int(type) & 1)) return;
    for (size_t i = 0; i < mBattleSkillDataList.size(); ++i) {
        auto skill = mBattleSkillDataList[i];
        if (skill->mTriggerType != type || !skill->CanUse()) continue;
        auto& definition = *skill->mSkillData;
        if (type == EventTriggerBaseType::Key && definition.mTriggerKey != data.Key) continue;
        if (definition.mTriggerCountValue > 0 && !skill->IsFinishNeedCount(1)) continue;
        if (!DrawProbability(definition.TriggerProbability)) continue;
        // A copy per skill, since gaps are filled from the current target. What the event brought
        // stays: after a kill TargetEnemy is the victim, not the unit now locked on.
        TriggerData given = data;
        if (mCurLockOnTarget) {
            if (!given.MoveDir) given.MoveDir = Heading(mPos, mCurLockOnTarget->mPos);
            if (!given.TargetEnemy) given.TargetEnemy = mCurLockOnTarget;
        }
        auto execution = skill->CreateExecution();
        if (!execution) continue;
        // Both must be set before AddBattleExecution, which starts the execution at once.
        execution->mCreater = this;
        execution->parameters = std::move(given);
        AddBattleExecution(std::move(execution));
        skill->CoolDown();
    }
}

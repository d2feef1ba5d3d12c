/*
 * Keeps the cooldown and the event count of one skill and makes the execution that plays it. The
 * constructor copies the values it needs from the definition; after that BattleUpdate runs the
 * cooldown down and CoolDown starts it again after use. The owner is held by a bare pointer and
 * must outlive the skill.
 */
#include "BattleSkillData.h"

#include <algorithm>
#include <cmath>

#include "BattleUnitObjectData.h"
#include "core/AudioManager.h"
#include "skills/BattleSkillExecution.h"

BattleSkillData::BattleSkillData(const std::string& id, BattleUnitObjectData* owner, int level)
    : mSkillId(id), mSkillData(SkillDataObject::Load(id)), mLevel(level), mOwner(owner) {
    if (!mSkillData) return;
    mAwakeColdTime = mCooldownTime = mSkillData->AwakeColdTime;
    mCooldownValue = mSkillData->ColdTime;
    mCheckRange = mSkillData->SkillCheckRange;
    mCountValue = mSkillData->mTriggerCountValue;
    mTriggerType = mSkillData->TriggerType;
}

void BattleSkillData::BattleUpdate(float time) {
    if (mCooldownTime == 0 || !mSkillData) return;
    // Such a skill doesn't cool down while its owner has less rage than it needs.
    if (mSkillData->mIsNotCdWhenNoRage && mSkillData->mNeedRage > mOwner->Ability(AttributeType::CurRage)) return;
    // Must end at exactly 0, since CanUse compares with ==.
    mCooldownTime = std::max(0.f, mCooldownTime - time);
}

void BattleSkillData::CoolDown() {
    if (!mSkillData) return;
    if (!mSkillData->mSkillAudioClip.empty()) AudioManager::Instance().PlaySound(mSkillData->mSkillAudioClip, true, 1);
    mCooldownTime = GetCurCooldownValue();
}

float BattleSkillData::GetCurCooldownValue() const {
    float speed = mIsBaseAttack ? mOwner->Ability(AttributeType::AttackSpeed) : 0;
    // A base attack with a cooldown of 2 and a speed of 1.25 waits 1.6; a speed of 0 leaves the 2
    // undivided.
    return speed == 0 ? mCooldownValue : mCooldownValue / speed;
}

float BattleSkillData::GetCoolDownPercent() const {
    float whole = GetCurCooldownValue();
    // The first wait may be longer than the usual one: 3 left of 2 would give -0.5, so it is
    // clamped to 0.
    return whole > 0 ? std::clamp(1 - mCooldownTime / whole, 0.f, 1.f) : 1;
}

bool BattleSkillData::IsFinishNeedCount(float num) {
    mCountValue -= num;
    if (mCountValue > 0) return false;
    mCountValue += mSkillData->mTriggerCountValue;  // what was too much counts for the next time
    return true;
}

std::shared_ptr<BattleExecution> BattleSkillData::CreateExecution() const {
    if (!mSkillData || !mSkillData->SkillTemplateConfig) return nullptr;
    auto execution = CreateSkillExecution(*mSkillData->SkillTemplateConfig);
    if (execution)
        execution->InitByConfig(mSkillData->SkillTemplateConfig, mSkillId, mLevel);
    else
        LogError(fmt::format("skill {} is of a kind that the ship's fights can't play", mSkillId));
    return execution;
}

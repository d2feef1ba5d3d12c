/*
 * Carries one use of a skill from release to end: it shows the sound, effect and name, starts the
 * cooldown, and tells caster and target before and after the skill's real work. That work is left
 * to SkillExecuting, which here plays a configured list of actions. Events and actions share one
 * ExecData, so it is filled in before any of them starts.
 */
#include "SkillExecution.h"

#include "EffectEntity.h"
#include "EventExecution.h"
#include "ShowBattleInfo.h"
#include "UnitEntity.h"
#include "core/AudioManager.h"
#include "core/Log.h"
#include "engine/object/Register.h"

namespace TQ::Combat {

RECORD(SkillConfig_ActionList)

void SkillExecution::Init(SkillAbilityEntity& skillAbility) {
    mSkillAbility = &skillAbility;
    mSkillData = skillAbility.mSkillData;
    Log::Debug("创建技能执行器:" + mSkillData->Name);
}

Task<> SkillExecution::Cast() {
    auto execData = std::make_shared<ExecData>();
    execData->mReason = ActionExcutionReason::SkillRelease;
    execData->mSkillReleaseUnit = mExecutor;
    execData->mSkillAttackedUnit = mInputTarget;
    execData->mSkillAbilityEntity = mSkillAbility;
    execData->mInputPoint = mInputPoint;
    mExecData = std::move(execData);

    if (!mSkillData->mSkillAudioClip.empty())
        After(mSkillData->mAudioDelay, [this] {
            if (AudioManager::Exists()) AudioManager::Instance().PlaySound(mSkillData->mSkillAudioClip, true, 1);
        });
    ShowEffect(mSkillData->mSkillReleaseEffect, *mExecutor, *mExecutor, mExecutor->mPosition);
    ShowBattleInfo::ShowSkillName(*mExecutor, *mSkillData);
    // Set before the work begins, so the cooldown already runs during the cast: with a ColdTime of
    // 5, a cast of 2 seconds leaves 3.
    if (mSkillAbility) mSkillAbility->mCooldownTime = mSkillData->ColdTime;
    TellBoth(EventTriggerType::PreGiveSkillRelease, EventTriggerType::PreReceiveSkillRelease);
    if (IsDisposed()) co_return;  // somebody who heard of it saw to that
    co_await SkillExecuting();
    TellBoth(EventTriggerType::PostGiveSkillRelease, EventTriggerType::PostReceiveSkillRelease);
    EndExecute();
}

void SkillExecution::TellBoth(EventTriggerType give, EventTriggerType receive) {
    TriggerDataReleaseSkill data;
    data.mReason = mExecData->mReason;
    data.mExecData = mExecData;
    data.mSkillData = mSkillData;
    mExecutor->TriggerEvent(give, data);
    // A skill can be used without a target; then only the caster is told.
    if (mInputTarget) mInputTarget->TriggerEvent(receive, data);
}

void SkillExecution::OnDestroy() {
    ExecutionEntity::OnDestroy();
    Log::Debug("销毁技能执行器:" + mSkillData->Name);
}

Task<> SkillExecution_ActionList::SkillExecuting() {
    // The cast relies on CreateExecution, which makes this kind only after checking the
    // configuration's type.
    auto& config = static_cast<const SkillConfig_ActionList&>(*mSkillData->SkillTemplateConfig);
    // The pointer to the event data shares ownership of the whole skill data, which therefore
    // lives as long as the list needs it.
    return Play(CreateEventExecution({mSkillData, &config.mEventData}, mExecData, *mExecutor));
}

}  // namespace TQ::Combat

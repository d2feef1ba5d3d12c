/*
 * Runs a skill through wind-up, acting and recovery, and keeps the table that maps config types to
 * executions. CreateSkillExecution makes the object, InitByConfig hands it its data, and
 * BattleUpdate then advances it each frame until it is finished. The acting phase calls the
 * subclass's ExecuteUpdate and, at their own times, the caster's effect and talk.
 */
#include "BattleSkillExecution.h"

#include "StaticData/StaticTranslationText.h"
#include "battle/object/BattleBaseObjectUnit.h"
#include "scene/BattleScene.h"

namespace {

constexpr float kShake = 0.1f;

std::unordered_map<std::type_index, MakeSkillExecution>& Players() {
    // Registrations run while static objects of other files are being set up. A static inside the
    // function exists from the first call on, whatever their order.
    static std::unordered_map<std::type_index, MakeSkillExecution> players;
    return players;
}

}  // namespace

// A second registration for the same type is ignored, as emplace keeps the first.
void RegisterSkillExecution(std::type_index config, MakeSkillExecution make) { Players().emplace(config, make); }

std::shared_ptr<BattleSkillExecution> CreateSkillExecution(const SkillConfigBase& config) {
    auto found = Players().find(typeid(config));
    return found == Players().end() ? nullptr : found->second();
}

void BattleSkillExecution::InitByConfig(std::shared_ptr<const SkillConfigBase> config, const std::string& skillId,
                                        int level) {
    mSkillConfig = std::move(config);
    mSkillId = skillId;
    mSkillLevel = level;
    // Comes last because the subclasses read mSkillConfig in their Init.
    Init();
}

void BattleSkillExecution::BattleUpdate(float time) {
    if (mIsFinish) return;
    UpdateState(time);
    // Runs in all three phases, not just while the skill acts.
    mBattleAdditionalEffectComponent.BattleUpdate(mCreater->Shared(mCreater));
}

void BattleSkillExecution::UpdateState(float time) {
    mStateTimer += time;
    switch (mBattleBaseSkillState) {
        case BattleBaseSkillState::BEHIND_SHAKE:
            // Acting starts with the next update, even without any wind-up. With 0.25 and frames
            // of 0.125, the second update changes the state and the third acts, with mSkillTimer
            // at 0.125.
            if (mStateTimer >= mSkillConfig->mBehindShakeTime) mBattleBaseSkillState = BattleBaseSkillState::EXECUTE;
            return;
        case BattleBaseSkillState::EXECUTE:
            mSkillTimer += time;
            if (!std::exchange(mIsAlreadySetAnim, true)) PlayAction(mSkillConfig->mActionName);
            UpdateSelfEffect();
            ExecuteUpdate(time);
            UpdateTalk();
            // Asked after ExecuteUpdate, so work done in this frame can end the phase at once.
            if (!IsExecuteFinish()) return;
            mBattleBaseSkillState = BattleBaseSkillState::AFTER_SHAKE;
            // Recovery is measured from here; without the reset the time spent winding up and
            // acting would count towards it.
            mStateTimer = 0;
            return;
        case BattleBaseSkillState::AFTER_SHAKE:
            if (mStateTimer >= mSkillConfig->mAfterShakeTime) FinishExecution();
    }
}

void BattleSkillExecution::PlayAction(const std::string& name) {
    if (!name.empty() && mCreater->mBattleBaseObjectUnit) mCreater->mBattleBaseObjectUnit->SetCommonTrigger(name);
}

void BattleSkillExecution::UpdateSelfEffect() {
    auto& config = *mSkillConfig;
    // The time is tested first, so the flag is set only once the effect is due. From then on it
    // stays set, even if there is no effect to show.
    if (mSkillTimer < config.mSelfEffectTime || std::exchange(mIsAlreadySelfEffect, true)) return;
    if (config.mShakeTime > 0) BattleScene::Instance().StartShake(config.mShakeTime, kShake);
    auto& target = mCreater->mCurLockOnTarget;
    // The alternative effect needs a locked target with a smaller y than the caster; otherwise the
    // usual one plays.
    bool isBelow = config.mSelfEffectResDown && target && target->mPos.y < mCreater->mPos.y;
    auto& effect = isBelow ? config.mSelfEffectResDown : config.mSelfEffectRes;
    if (!effect) return;
    BattleScene::EffectOptions options{.layer = config.mSelfEffectHierarchyType};
    if (config.mIsSameEffectDirWithCreater) options.direction = mCreater->mCurDirection;
    BattleScene::Instance().ShowEffect(effect, mCreater->mPos, 0, config.mSelfEffectScale, options);
}

void BattleSkillExecution::UpdateTalk() {
    auto& config = *mSkillConfig;
    if (mIsAlreadyTalk || config.mTalkString.empty() || mSkillTimer < config.mTalkDelayTime) return;
    // Set before looking for the unit, so a caster without one loses the line instead of trying
    // again each frame.
    mIsAlreadyTalk = true;
    if (mCreater->mBattleBaseObjectUnit) mCreater->mBattleBaseObjectUnit->Talk(Translated(config.mTalkString), 0);
}

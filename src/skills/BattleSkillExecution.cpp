#include "BattleSkillExecution.h"

#include "StaticData/StaticTranslationText.h"
#include "battle/object/BattleBaseObjectUnit.h"
#include "scene/BattleScene.h"

void BattleSkillExecution::InitByConfig(std::shared_ptr<const SkillConfigBase> config, const std::string& skillId,
                                        int level) {
    mSkillConfig = std::move(config);
    mSkillId = skillId;
    mSkillLevel = level;
    Init();
}

void BattleSkillExecution::BattleUpdate(float time) {
    if (mIsFinish) return;
    mStateTimer += time;
    switch (mBattleBaseSkillState) {
        case BattleBaseSkillState::BEHIND_SHAKE:
            if (mStateTimer < mSkillConfig->mBehindShakeTime) return;
            mBattleBaseSkillState = BattleBaseSkillState::EXECUTE;
            return;
        case BattleBaseSkillState::EXECUTE:
            if (!std::exchange(mIsBegun, true)) Begin();
            mSkillTimer += time;
            ExecuteUpdate(time);
            UpdateTalk();
            if (!IsExecuteFinish()) return;
            mBattleBaseSkillState = BattleBaseSkillState::AFTER_SHAKE;
            mStateTimer = 0;
            return;
        case BattleBaseSkillState::AFTER_SHAKE:
            if (mStateTimer >= mSkillConfig->mAfterShakeTime) FinishExecution();
    }
}

void BattleSkillExecution::UpdateTalk() {
    if (mIsAlreadyTalk || mSkillConfig->mTalkString.empty() || mSkillTimer < mSkillConfig->mTalkDelayTime) return;
    mIsAlreadyTalk = true;
    mCreater->mBattleBaseObjectUnit->Talk(StaticTranslationText::GetText(mSkillConfig->mTalkString), 0);
}

void BattleSkillExecution::ShowSelfEffect(const std::shared_ptr<const Prefab>& effect, float scale) {
    if (!effect) return;
    BattleScene::Instance().ShowEffect(effect, mCreater->mPos, 0, scale, {.direction = mCreater->mCurDirection});
}

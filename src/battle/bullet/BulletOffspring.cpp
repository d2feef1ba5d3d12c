// What comes of a shot: copies that jump on to those nearby, and others that it sets off.

#include <cmath>

#include "BattleBulletObjectData.h"
#include "battle/BattleManager.h"
#include "core/helpers/RandomHelper.h"
#include "engine/object/Object.h"
#include "scene/BattleScene.h"
#include "skills/SkillConfig_Common.h"

namespace {

// At 1 this always succeeds and at 0 never; 0.25 succeeds for drawn numbers up to 2500.
bool Draw(float probability) { return probability * 10000 >= float(RandomHelper::RandomRange(1, 10000)); }

}  // namespace

// Call it once the place is final, for both the heading and the length depend on it.
void BattleBulletObjectData::StretchToCreater() {
    mMoveDir = Heading(mPos, mCreater->mPos);
    float length = mCommonBulletConfig->mChainModeValue;
    // A length of 2 and a creator 5 away stretch it by 2.5. A length of 0 leaves the scale alone.
    if (mBattleBaseObjectUnit && length > 0)
        mBattleBaseObjectUnit->mObj->SetScale({Distance(mPos, mCreater->mPos) / length, 1, 1});
}

void BattleBulletObjectData::ContagionSelf() {
    auto& config = *mCommonBulletConfig;
    auto& skill = *mSkillConfig_Common;
    if (!mIsActive || !config.mIsContagionMode) return;
    float most = float(config.mCanContagionMaxNum) + GetAttackerAbility(AttributeType::BulletContagionNumAddition, 0);
    if (float(mAlreadyContagionNum) >= most) return;
    // With a minimum of 1, a maximum of 3 and no ability, the first jump needs no draw, the second
    // and third do, and the third copy in a line jumps no further.
    if (mAlreadyContagionNum >= config.mCanContagionMinNum && !Draw(config.mContagionProbability)) return;

    int left = config.mContagionTargetNum;
    for (auto* enemy : BattleManager::Instance().GetCanAttackBattleEnemyListInRange(mPos, config.mContagionRange,
                                                                                    BattleObjectCampType::ENEMY)) {
        if (mAlreadyAttackUnit->contains(enemy->mUniqueKey)) continue;
        // Enemies already hit cost nothing, but one that loses the draw below uses up a place.
        if (left-- <= 0) return;
        if (!Draw(config.mContagionDivisionProbability)) continue;
        for (auto& entry : skill.mBullets) {
            // Each entry of the skill's list gives one copy with this shot's own config and
            // damage; the entry decides only place and aim.
            auto copy = Fire(mCommonBulletConfig, mSkillConfig_Common, mBelongSkill, mBattleHurtData,
                             shared_from_this(), skill.mIsBulletMoveDirWithCreater ? 0 : skill.mDefaultBulletMoveDir);
            // All copies use the same pictures, so when one has none the others would have none
            // either.
            if (!copy) return;
            Vec2 offset = skill.mDefaultBulletStartPos + Vec2{entry.mOffsetX, entry.mOffsetY};
            // Without mIsStartWithCreater the offset is itself the place, unless
            // mIsBulletPosWithEnemy is set: then the copy stays where Fire put it, on this shot.
            if (skill.mIsStartWithCreater)
                copy->SetPosWithOutZ(Vec2(mPos) + offset);
            else if (!skill.mIsBulletPosWithEnemy)
                copy->SetPosWithOutZ(offset);
            copy->mAlreadyContagionNum = mAlreadyContagionNum + 1;
            copy->mAlreadyAttackUnit = mAlreadyAttackUnit;
            copy->mTargetPos = mTargetPos;
            if (entry.mIsAutoAimTarget || entry.mIsContagionAutoAimTarget) {
                // Aimed from its old place, before it may be moved on to the enemy.
                copy->mMoveDir = Heading(copy->mPos, enemy->mPos);
                if (entry.mIsStartPosByAimTarget) copy->SetPosWithOutZ(Vec2(enemy->mPos) + offset);
                if (entry.mIsChainMode) copy->StretchToCreater();
            }
            if (skill.mOtherRes)
                BattleScene::Instance().ShowEffect(
                    skill.mOtherRes, copy->mPos, 0, skill.mOtherResScale * GetBulletShapeAddition(),
                    {.layer = BattleObjectHierarchyType::BOTTOM_LAYER, .time = skill.mOtherResTime});
        }
    }
}

void BattleBulletObjectData::CreateTriggerBullets(TriggerBulletsType when) {
    auto& config = *mCommonBulletConfig;
    if (!config.mIsUseTriggerBullets || config.mTriggerBulletsType != when) return;
    // One draw decides for all entries together.
    if (!DrawProbability(int(config.mTriggerBulletsProbability * 10000))) return;

    auto skill = std::make_shared<SkillConfig_Common>();
    // With -1, ScaleOf takes each entry's own scale.
    skill->mDefaultBulletScale = skill->mDefaultBoomScale = -1;
    skill->mIsEffectAllBullet = mSkillConfig_Common->mIsEffectAllBullet;
    skill->mAdditionalEffectList = mSkillConfig_Common->mAdditionalEffectList;
    for (auto& entry : config.mBullets) {
        // A copy for each entry, so that the changed damage doesn't reach this shot or the other
        // entries.
        auto hurt = std::make_shared<BattleHurtData>(*mBattleHurtData);
        // 15 at a rate of 0.5 gives 8, rounded up. In nested entries the rates multiply.
        hurt->mDamage = std::ceil(hurt->mDamage * (entry.mAdditionalDamageRate == 0 ? 1 : entry.mAdditionalDamageRate));
        // The entry belongs to its config, which stays as long as anybody holds it.
        auto bullet =
            Fire(Config(mCommonBulletConfig, &entry), skill, mBelongSkill, std::move(hurt), shared_from_this(), 0);
        // Entries may have pictures of their own, so the others can still fire.
        if (!bullet) continue;
        Vec2 offset = {entry.mOffsetX, entry.mOffsetY};
        bullet->SetPosWithOutZ(Vec2(mPos) + offset);
        // Searched from the place with the offset. With nobody found the shot keeps its start
        // direction.
        auto* enemy = entry.mIsAutoAimTarget
                          ? BattleManager::Instance().GetOneNearestEnemyByPos(bullet->mPos, BattleObjectCampType::ENEMY)
                          : nullptr;
        if (enemy) {
            bullet->mMoveDir = Heading(bullet->mPos, enemy->mPos);
            if (entry.mIsStartPosByAimTarget) bullet->SetPosWithOutZ(Vec2(enemy->mPos) + offset);
        }
        if (entry.mIsChainMode) bullet->StretchToCreater();
    }
}

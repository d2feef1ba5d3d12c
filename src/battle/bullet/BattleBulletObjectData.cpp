/*
 * Fire fills in a shot from its configs, registers it with BattleManager and gives it a view.
 * BattleUpdate then drives it frame by frame: it waits out the appear delay, moves, looks for
 * someone to hurt as its damage type asks, sets off further shots and checks its age. The ways of
 * hurting meet in UpdateCollision, which hands enemies to AttackEnemy, where hits are counted and
 * may end the shot. A shot shares its set of enemies already hit with its contagion copies.
 */
#include "BattleBulletObjectData.h"

#include "battle/BattleManager.h"
#include "battle/object/BattleBaseObjectUnit.h"
#include "engine/object/Object.h"
#include "scene/BattleScene.h"
#include "skills/SkillConfig_Common.h"

namespace {

class BattleBulletObjectUnit : public BattleBaseObjectUnit {
  public:
    void BattleUpdate(float time) override {
        auto& bullet = static_cast<BattleBulletObjectData&>(*mBaseObjectData);
        float rotation = bullet.UpdateRotation();
        BattleBaseObjectUnit::BattleUpdate(time);
        if (bullet.mAppearDelayTimer > 0) return mObj->SetActive(false);
        if (!std::isnan(rotation)) SetRotation(rotation);
    }
};

// The skill's own scale counts unless it is -1.
float ScaleOf(float skills, float own) { return skills == -1 ? own : skills; }

}  // namespace

// The hurt data must not be null, as GetBulletShapeAddition reads its attacker before this
// returns. The shot starts at its creator's place, and callers move it afterwards.
std::shared_ptr<BattleBulletObjectData> BattleBulletObjectData::Fire(const Config& config, const SkillConfig& skill,
                                                                     const std::string& skillId,
                                                                     std::shared_ptr<BattleHurtData> hurt,
                                                                     const BattleObjectPtr& creater, float direction) {
    auto& looks = config->mBulletRes ? config->mBulletRes : skill->mDefaultBulletRes;
    if (!looks) {
        LogError("skill " + skillId + ": a shot has no picture");
        return nullptr;
    }
    auto bullet = std::make_shared<BattleBulletObjectData>();
    bullet->mBaseType = BattleBaseObjectType::BULLET;
    bullet->mCommonBulletConfig = config;
    bullet->mSkillConfig_Common = skill;
    bullet->mBelongSkill = skillId;
    bullet->mBattleHurtData = std::move(hurt);
    bullet->mCreater = creater;
    bullet->mCampType = creater->mCampType;
    bullet->mPos = creater->mPos;
    // A start direction of 30, a random draw of -5 and a direction of 90 add up to 115.
    bullet->mMoveDir = config->mStartDir + (config->mIsRandomStartDir ? config->mStartDirRange.Draw() : 0) + direction;
    bullet->mMoveSpeed = config->mStartSpeed;
    bullet->mAppearDelayTimer = config->mDelayTime;
    bullet->mCurSurroundDir = config->mSurroundStartDir;
    bullet->mCurSurroundRange = config->mSurroundRange;
    bullet->mCurChangeRangeSpeed = config->mChangeRangeSpeed;
    bullet->mCurSelfSurroundDir = config->mSelfSurroundStartDir;
    bullet->mBattleObjectHierarchyType = config->mBattleObjectHierarchyType;
    bullet->mAlreadyAttackUnit = std::make_shared<std::unordered_set<int>>();
    if (skill->mIsEffectAllBullet) bullet->mBattleAdditionalEffectComponent.Init(skill->mAdditionalEffectList);
    BattleManager::Instance().AddBattleObjectData(bullet);
    // With -1 in the skill, an own scale of 1.5 and a shape ability of 1.2, the scale is 1.8.
    float scale = ScaleOf(skill->mDefaultBulletScale, config->mBulletScale) * bullet->GetBulletShapeAddition();
    BattleScene::Instance().AddPooledView(std::make_unique<BattleBulletObjectUnit>(), bullet, looks, scale);
    return bullet;
}

// UpdateSurround, StretchToCreater and the hit line use mCreater unchecked, so none of them may
// run after this.
void BattleBulletObjectData::Release() { mCreater = mTargetEnemy = nullptr; }

void BattleBulletObjectData::BattleUpdate(float time) {
    if (mAppearDelayTimer > 0) {
        mAppearDelayTimer -= time;
        if (mAppearDelayTimer >= 0) return;
        // The part of the frame left after the delay counts as flight: 0.05 left and a frame of
        // 0.2 give 0.15 to fly.
        time = -std::exchange(mAppearDelayTimer, 0.f);
    }
    // Held back until the first live update, because the makers set mPos only after Fire returns
    // and the new shots start from it.
    if (!std::exchange(mIsAlreadyFirstInit, true)) CreateTriggerBullets(TriggerBulletsType::Immediately);
    auto& config = *mCommonBulletConfig;
    mBaseTimer += time;
    UpdateAI(time);
    switch (config.mBulletDamageType) {
        case BulletDamageType::Interval:
            UpdateIntervalDamage(time);
            break;
        case BulletDamageType::Delay:
            UpdateDelayDamage(time);
            break;
        default:
            UpdateCollision();
    }
    if (config.mTriggerBulletsType == TriggerBulletsType::Interval) {
        float often = GetAttackerAbility(AttributeType::BulletSecondCreateNumAddition, 1);
        // A base of 2 seconds and an ability of 2 give one round a second. A long frame still sets
        // off one round only, and the rest stays on the timer.
        float interval = config.mTriggerBulletsIntervalTime / (often == 0 ? 1 : often);
        mCurTriggerBulletsIntervalTime += time;
        if (mCurTriggerBulletsIntervalTime >= interval) {
            mCurTriggerBulletsIntervalTime -= interval;
            CreateTriggerBullets(TriggerBulletsType::Interval);
        }
    }
    float longer = GetAttackerAbility(AttributeType::BulletDurationAddition, 1);
    float duration = config.mDurationTime * (longer == 0 ? 1 : longer);
    // A configured 4 with an ability of 1.5 lasts 6 seconds; a configured 0 lasts 5.
    if (mBaseTimer >= (duration == 0 ? 5 : duration)) End();
}

// The fallback is what changes nothing: 1 where the caller multiplies or divides, 0 where it adds.
float BattleBulletObjectData::GetAttackerAbility(AttributeType type, float missing) const {
    auto& attacker = mBattleHurtData->mAttacker;
    return attacker ? attacker->Ability(type) : missing;
}

// --- Whom it hits

void BattleBulletObjectData::UpdateCollision() {
    float range = mCommonBulletConfig->mCollisionRange * GetBulletShapeAddition();
    if (mCommonBulletConfig->mIsAppointTargetEnemy) {
        if (mTargetEnemy) AttackEnemy(*mTargetEnemy, range);
        return;
    }
    // Those that a death calls up can be hit as well.
    auto& enemies = BattleManager::Instance().GetHostileUnitList(mCampType);
    // The index and the fresh size() allow the list to grow during a hit, which iterators might
    // not survive.
    for (size_t i = 0; i < enemies.size() && mIsActive; ++i) AttackEnemy(*enemies[i], range);
}

void BattleBulletObjectData::UpdateDelayDamage(float time) {
    mDelayDamageTimer += time;
    if (mIsAlreadyDelayDamage || mDelayDamageTimer < mCommonBulletConfig->mDelayDamageTime) return;
    mIsAlreadyDelayDamage = true;
    // Copies are made before the blast marks its victims as hit, so those can still be chosen as
    // targets.
    ContagionSelf();
    CreateTriggerBullets(TriggerBulletsType::Hit);
    UpdateCollision();
    Boom(mPos);
}

void BattleBulletObjectData::UpdateIntervalDamage(float time) {
    mIntervalDamageTimer += time;
    if (mIntervalDamageTimer < mCommonBulletConfig->mIntervalDamageTime) return;
    // Keeping the remainder holds the rhythm: 0.55 on the timer with an interval of 0.5 leaves
    // 0.05.
    mIntervalDamageTimer -= mCommonBulletConfig->mIntervalDamageTime;
    UpdateCollision();
}

void BattleBulletObjectData::AttackEnemy(BattleUnitObjectData& enemy, float range) {
    if (GetDisByBodyComponent(*this, enemy) >= range) return;
    auto& config = *mCommonBulletConfig;
    bool isKnown = mAlreadyAttackUnit->contains(enemy.mUniqueKey);
    // Even an Interval shot hurts each enemy just once unless mCanAttackRepeatEnemy is set.
    if (!mIsActive || !enemy.mCanBulletHurt || (isKnown && !config.mCanAttackRepeatEnemy) || !enemy.IsEnableAttacked())
        return;
    bool endsByHits =
        config.mBulletDamageType != BulletDamageType::Delay && config.mBulletDamageType != BulletDamageType::Interval;
    if (config.mHitLineRes) {
        SetPosWithOutZ(enemy.BodyPos());  // the next line begins here
        BattleScene::Instance().ShowLine(config.mHitLineRes, mCreater->mPos, mPos);
    }
    if (endsByHits) Boom(mPos);
    if (config.mBulletDamageType == BulletDamageType::Interval) Boom(enemy.BodyPos());

    BattleManager::Instance().AddSkillDamage(mBelongSkill, ToLong(mBattleHurtData->mDamage), mCampType);
    TriggerData hit;
    hit.TargetEnemy = enemy.Shared(&enemy);
    hit.Creater = mBattleHurtData->mAttacker;
    hit.ForceDir = mMoveDir;
    hit.Trigger = shared_from_this();
    mBattleAdditionalEffectComponent.TriggerEvent(EventTriggerBaseType::Hit, hit);
    enemy.Onhurt(*mBattleHurtData);
    ++mAlreadyAttackEnemyNum;
    mAlreadyAttackUnit->insert(enemy.mUniqueKey);
    // A limit of 1 ends it at the first hit. Repeated hits on one enemy count too.
    if (!endsByHits || mAlreadyAttackEnemyNum < config.mBulletCanAttackEnemyNum) return;
    // End comes last, since ContagionSelf does nothing for an inactive shot. The key is already in
    // the set, so no copy is aimed at the enemy just hit.
    ContagionSelf();
    CreateTriggerBullets(TriggerBulletsType::Hit);
    End();
}

void BattleBulletObjectData::Boom(Vec2 place) {
    auto& skill = *mSkillConfig_Common;
    auto& looks = mCommonBulletConfig->mBoomRes ? mCommonBulletConfig->mBoomRes : skill.mDefaultBoomRes;
    if (!looks) return;
    float scale = ScaleOf(skill.mDefaultBoomScale, mCommonBulletConfig->mBoomScale) * GetBulletShapeAddition();
    BattleScene::Instance().ShowEffect(looks, place, 0, scale);
}

#pragma once
// A shot. It flies as its config says, hurts whom it meets, and may set off others. One config serves any number of
// shots; none of them changes it.

#include <unordered_set>

#include "CommonBulletConfig.h"
#include "battle/object/BattleBaseObjectData.h"
#include "battle/unit/BattleAdditionalEffect.h"
#include "battle/unit/BattleHurtData.h"
#include "battle/unit/BattleUnitObjectData.h"

struct SkillConfig_Common;

class BattleBulletObjectData : public BattleBaseObjectData {
  public:
    using Config = std::shared_ptr<const CommonBulletConfig>;
    using SkillConfig = std::shared_ptr<const SkillConfig_Common>;

    // Fires one in that direction, with its view. Its maker puts it in its place. Null when it has no picture.
    static std::shared_ptr<BattleBulletObjectData> Fire(const Config& config, const SkillConfig& skill,
                                                        const std::string& skillId,
                                                        std::shared_ptr<BattleHurtData> hurt,
                                                        const BattleObjectPtr& creater, float direction);
    void BattleUpdate(float time) override;
    void Release() override;
    // Turns it to where it flies, or spins; answers by how much its picture is turned.
    float UpdateRotation();
    // A line from its creator to itself.
    void StretchToCreater();

    Config mCommonBulletConfig;
    SkillConfig mSkillConfig_Common;
    std::string mBelongSkill;
    std::shared_ptr<BattleHurtData> mBattleHurtData;
    BattleObjectPtr mCreater;  // who fired it, or the shot that it comes from
    UnitPtr mTargetEnemy;      // stays its target when that is dead
    Vec2 mTargetPos;
    float mMoveDir = 0, mMoveSpeed = 0;
    float mAppearDelayTimer = 0;

  private:
    // --- How it flies: BulletMotion.cpp
    void UpdateAI(float time);
    void UpdateSurround(float time);
    void TurnTowards(Vec2 aim, float time);
    bool FlyTo(Vec2 target, float time);  // true on arrival

    // --- Whom it hits
    void UpdateCollision();
    void UpdateDelayDamage(float time);
    void UpdateIntervalDamage(float time);
    void AttackEnemy(BattleUnitObjectData& enemy, float range);
    void Boom(Vec2 place);

    // --- What comes of it: BulletOffspring.cpp
    void ContagionSelf();
    void CreateTriggerBullets(TriggerBulletsType when);

    float GetAttackerAbility(AttributeType type, float missing) const;
    float GetBulletShapeAddition() const { return GetAttackerAbility(AttributeType::BulletShapeAddition, 1); }

    std::shared_ptr<std::unordered_set<int>> mAlreadyAttackUnit;  // keys; shared with those it has jumped on to
    int mAlreadyAttackEnemyNum = 0, mAlreadyContagionNum = 0;
    bool mIsAlreadyFirstInit = false, mIsAlreadyDelayDamage = false;
    float mBaseTimer = 0, mDelayDamageTimer = 0, mIntervalDamageTimer = 0, mCurTriggerBulletsIntervalTime = 0;
    std::optional<Vec2> mLastTargetPos;
    Vec2 mCurAcceleration;
    float mCurSurroundDir = 0, mCurSurroundRange = 0, mCurChangeRangeSpeed = 0, mCurSelfSurroundDir = 0;
    float mSelfRotationDir = 0;
    BattleAdditionalEffectComponent mBattleAdditionalEffectComponent;
};

// An attack without shots: everybody near enough is hit. Most enemies bump, pinch or blow themselves up this way.

#include <algorithm>
#include <unordered_set>

#include "BattleSkillExecution.h"
#include "battle/BattleManager.h"
#include "core/helpers/RandomHelper.h"
#include "engine/object/Register.h"
#include "scene/BattleScene.h"

struct SkillConfig_NormalAttack : SkillConfigBase {
    AttackType mAttackType = AttackType::NONE;
    float mDefaultDamageRate = 1;
    float mDamageCheckTime = 0;  // from then on it hits
    float mDamageRange = 1;      // from body to body
    bool mIsOnlyAttackTarget = false;
    std::shared_ptr<const Prefab> mDefaultHitRes;  // shown where it hits
    bool mIsHitWithBeattacker = false;             // turned towards the one that is hit

    float mStartMoveTime = 0, mMoveSpeed = 0, mMoveDir = 0;
    bool mIsMoveDirWithCreater = false;
    bool mIsTrackPlayer = false;  // charges at the ship, and stops at its first hit

    std::string mOverActionName;  // played when it has hit, or missed
    bool mIsExploder = false;     // it dies of it
    std::string mTriggerKey;      // an event for everybody at the end; "": none

    std::shared_ptr<const Prefab> mAttackEffectRes;  // the swing, turned towards the target
    float mAttackEffectTime = 0;
    float mAttackEffectDis = 0;  // so far ahead of the caster

    FIELDS(Base<SkillConfigBase>, mAttackType, mDefaultDamageRate, mDamageCheckTime, mDamageRange, mIsOnlyAttackTarget,
           mDefaultHitRes, mIsHitWithBeattacker, mStartMoveTime, mMoveSpeed, mMoveDir, mIsMoveDirWithCreater,
           mIsTrackPlayer, mOverActionName, mIsExploder, mTriggerKey, mAttackEffectRes, mAttackEffectTime,
           mAttackEffectDis)
};
RECORD(SkillConfig_NormalAttack)

namespace {

class BattleCommonActionExecution : public BattleSkillExecution {
  public:
    void Init() override { mConfig = static_cast<const SkillConfig_NormalAttack*>(mSkillConfig.get()); }
    void FinishExecution() override;

  protected:
    void ExecuteUpdate(float time) override;
    bool IsExecuteFinish() const override { return mHasCaught || BattleSkillExecution::IsExecuteFinish(); }

  private:
    void Move(float time);
    void HitThoseInRange();
    void Hit(BattleUnitObjectData& unit);
    void ShowAttackEffect();

    const SkillConfig_NormalAttack* mConfig = nullptr;
    std::unordered_set<int> mAlreadyAttackUnit;  // each is hit once
    bool mIsAlreadyAttackEffect = false, mHasCaught = false;
};

void BattleCommonActionExecution::ExecuteUpdate(float time) {
    if (mSkillTimer >= mConfig->mAttackEffectTime && !std::exchange(mIsAlreadyAttackEffect, true)) ShowAttackEffect();
    if (mSkillTimer >= mConfig->mStartMoveTime) Move(time);
    if (mSkillTimer >= mConfig->mDamageCheckTime) HitThoseInRange();
    if (IsExecuteFinish()) PlayAction(mConfig->mOverActionName);
}

void BattleCommonActionExecution::HitThoseInRange() {
    auto& target = mCreater->mCurLockOnTarget;
    if (mConfig->mIsOnlyAttackTarget) {
        if (target && !mAlreadyAttackUnit.contains(target->mUniqueKey)) Hit(*target);
        return;
    }
    // Those that a death calls up can be hit as well.
    auto& enemies = BattleManager::Instance().GetHostileUnitList(mCreater->mCampType);
    for (size_t i = 0; i < enemies.size(); ++i) {
        auto& unit = *enemies[i];
        if (mAlreadyAttackUnit.contains(unit.mUniqueKey) || !unit.IsEnableAttacked()) continue;
        if (GetDisByBodyComponent(*mCreater, unit) > mConfig->mDamageRange) continue;
        Hit(unit);
        mHasCaught = mConfig->mIsTrackPlayer;
    }
}

void BattleCommonActionExecution::Move(float time) {
    float angle = mConfig->mMoveDir;
    if (mConfig->mIsMoveDirWithCreater) angle = parameters.MoveDir.value_or(angle);
    if (mConfig->mIsTrackPlayer) angle = Heading(mCreater->BodyPos(), Vec2());
    if (mConfig->mMoveSpeed == 0) return;
    mCreater->ChangeDirectionByAngle(angle);
    mCreater->ChangePosWithOutZ(Along(angle, mConfig->mMoveSpeed * time));
}

void BattleCommonActionExecution::Hit(BattleUnitObjectData& unit) {
    mAlreadyAttackUnit.insert(unit.mUniqueKey);
    auto hurt = mCreater->GetBattleHurtData(mConfig->mDefaultDamageRate, mConfig->mAttackType);
    BattleManager::Instance().AddSkillDamage(mSkillId, ToLong(hurt->mDamage), mCreater->mCampType);
    if (mConfig->mDefaultHitRes) {
        float angle = mConfig->mIsHitWithBeattacker
                          ? Heading(mCreater->mPos, unit.mPos) + RandomHelper::RandomRange(-10.f, 10.f)
                          : 0;
        // On a large body it shows where the attacker touches it.
        Vec2 place =
            unit.mBattleBodyComponent.mBattleBodyType == BattleBodyType::Point ? unit.BodyPos() : mCreater->BodyPos();
        BattleScene::Instance().ShowEffect(mConfig->mDefaultHitRes, place, angle, 1);
    }
    unit.Onhurt(*hurt);
}

void BattleCommonActionExecution::ShowAttackEffect() {
    if (!mConfig->mAttackEffectRes) return;
    auto& target = mCreater->mCurLockOnTarget;
    float angle = target ? Heading(mCreater->BodyPos(), target->BodyPos()) : 0;
    BattleScene::Instance().ShowEffect(mConfig->mAttackEffectRes,
                                       mCreater->BodyPos() + Along(angle, mConfig->mAttackEffectDis), angle, 1);
}

void BattleCommonActionExecution::FinishExecution() {
    if (std::exchange(mIsFinish, true)) return;
    if (mConfig->mIsExploder) {
        if (mConfig->mDefaultHitRes) BattleScene::Instance().ShowEffect(mConfig->mDefaultHitRes, mCreater->mPos, 0, 1);
        mCreater->Dead();
    }
    if (mConfig->mTriggerKey.empty()) return;
    TriggerData data;
    data.Key = mConfig->mTriggerKey;
    BattleManager::Instance().ForEachUnit(
        [&](BattleUnitObjectData& unit) { unit.TriggerEvent(EventTriggerBaseType::Key, data); });
}

}  // namespace

PLAYED_BY(SkillConfig_NormalAttack, BattleCommonActionExecution)

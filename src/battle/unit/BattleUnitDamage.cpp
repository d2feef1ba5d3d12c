/*
 * Carries a hit from the attacker's roll to the victim's death. GetBattleHurtData runs on the
 * attacker and packs damage and crit into a record; Onhurt runs on the victim, lowers that damage
 * in place and takes it from Hp, or adds it to the session's boss total in damage mode. When Hp is
 * used up, Onhurt tells the attacker of the kill and then calls Dead, which spreads the news to
 * other units.
 */
#include <algorithm>
#include <cmath>

#include "BattleUnitObjectData.h"
#include "battle/BattleManager.h"
#include "battle/object/BattleBaseObjectUnit.h"
#include "core/AudioManager.h"
#include "core/helpers/RandomHelper.h"
#include "rules/Tasks.h"
#include "scene/BattleScene.h"
#include "scene/BattleShowInfoManager.h"

using enum AttributeType;

namespace {

constexpr float kHeavyHit = 0.02f;  // of the ship's hull: the screen trembles

// The place on its body that is nearest to there.
Vec2 EdgeTowards(const BattleUnitObjectData& unit, Vec2 there) {
    auto& body = unit.mBattleBodyComponent;
    Vec2 middle = unit.BodyPos(), way = there - middle;
    // With a body 2 wide and 1 high, a point 5 to the right and 0.2 up gives the offset (1, 0.2);
    // a point inside the body comes back unchanged.
    return middle + Vec2{std::clamp(way.x, -body.mWidth / 2, body.mWidth / 2),
                         std::clamp(way.y, -body.mHeight / 2, body.mHeight / 2)};
}

}  // namespace

// Attack 20 at rate 1.5 gives 30; a crit with an addition of 0.5 doubles that to 60. Both results
// are rounded up.
std::shared_ptr<BattleHurtData> BattleUnitObjectData::GetBattleHurtData(float damageRate, AttackType type) {
    auto hurt = std::make_shared<BattleHurtData>();
    hurt->mAttacker = Shared(this);
    hurt->mAttackType = type;
    hurt->mDamage = std::ceil(Ability(Attack) * damageRate);
    if (Ability(CritProbability) * 10000 >= float(RandomHelper::RandomRange(0, 10000))) {
        hurt->mIsCrit = true;
        hurt->mDamage = std::ceil(hurt->mDamage * (1.5f + Ability(CritDamageAddition)));
    }
    return hurt;
}

bool BattleUnitObjectData::IsEnableAttacked() const {
    return !mIsDead && !mIsHide && mIsActive && !mIsInvincible && mBattleBaseObjectUnit && Ability(Hp) > 0 &&
           !IsInvincibleState();
}

void BattleUnitObjectData::Onhurt(BattleHurtData& hurt) {
    if (!IsEnableAttacked()) return;
    auto self = Shared(this);  // its death may be what lets go of it
    auto attacker = hurt.mAttacker;
    if (attacker) attacker->TriggerEvent(hurt.mIsCrit ? EventTriggerBaseType::Crit : EventTriggerBaseType::NotCrit);
    hurt.mDamage *= 1 - Ability(CommonDamageReduce);
    // Armor other than 0 gives up one point and sets the hit to 1, however big it was; this comes
    // after the reduction, so 1 is what lands.
    if (Ability(CurArmor) != 0) {
        hurt.mDamage = 1;
        ChangeAbility(CurArmor, -1);
        BattleScene::Instance().ShowEffect("HitWarded", attacker ? EdgeTowards(*this, attacker->mPos) : BodyPos());
    }
    if (!mIsPlayer) mBattleBaseObjectUnit->StartHurtAnim();  // the ship is hit so often that she would stay pale
    mBattleBaseObjectUnit->StartHpBarAppear();
    if (hurt.mPrintDamage) BattleShowInfoManager::ShowDamage(*this, ToLong(hurt.mDamage), hurt.mIsCrit);
    if (mIsDamageMode) {
        auto& session = BattleManager::Instance();
        session.mBossDamage += ToLong(hurt.mDamage);
        // Hp stays untouched until the session's limit is reached; setting it to 0 then leads into
        // the death below.
        if (session.IsMaxDamageState()) SetAbility(Hp, 0);
    } else {
        ChangeAbility(Hp, -hurt.mDamage);
    }
    // Comes before the test of Hp, so skills answer the deadly hit too, and Hp they give back
    // counts.
    TriggerEvent(EventTriggerBaseType::OnHurt);
    if (mIsPlayer && hurt.mDamage >= kHeavyHit * Ability(MaxHp)) {
        BattleScene::Instance().StartShake(0.25f, 0.06f);
        AudioManager::Instance().PlaySound("Sound/hit.mp3", true, 1);
    }
    if (Ability(Hp) > 0) return;
    if (attacker) {
        TriggerData kill;
        kill.TargetEnemy = self;
        // The victim isn't marked dead yet, but with Hp used up IsEnableAttacked already refuses
        // further hits.
        attacker->TriggerEvent(EventTriggerBaseType::Kill, kill);
    }
    Dead();
}

void BattleUnitObjectData::Dead() {
    // A second call ends here, so the events and the task count go out once.
    if (std::exchange(mIsDead, true)) return;
    if (mBattleBaseObjectUnit) {
        mBattleBaseObjectUnit->SetMoveStatus(false);
        mBattleBaseObjectUnit->StartHpBarDisappear();
    }
    if (mBattleUnitType != BattleUnitType::COMMON) return;
    if (mBattleBaseObjectUnit) mBattleBaseObjectUnit->SetCommonTrigger("Dead");
    if (mIsBoss) BattleScene::Instance().ShowBossEnd(BodyPos());
    TriggerEvent(EventTriggerBaseType::Dead);
    auto& session = BattleManager::Instance();
    auto enemies = GetEnemyCampType(mCampType);
    session.ForEachUnit([&](BattleUnitObjectData& unit) {
        if (&unit != this && unit.mCampType == mCampType) unit.TriggerEvent(EventTriggerBaseType::SelfDead);
    });
    session.ForEachUnit([&](BattleUnitObjectData& unit) {
        if (unit.mCampType == enemies) unit.TriggerEvent(EventTriggerBaseType::EnemyDead);
    });
    session.ForEachUnit([&](BattleUnitObjectData& unit) {
        if (&unit != this) unit.TriggerEvent(EventTriggerBaseType::CommonDead);
    });
    if (mCampType != BattleObjectCampType::ENEMY) return;
    if (!mIsBoss) AudioManager::Instance().PlaySound("Sound/splash.mp3", true, 0.5f);
    GameFunction::ExecTaskEvent(TaskType::KillEnemyID);
}

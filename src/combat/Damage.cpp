/*
 * Works out one hit from attacker to target: a target that cannot be hurt or that evades ends it
 * early, otherwise both units hear of it before and after the loss of health.
 */
#include "Damage.h"

#include <algorithm>

#include "ShowBattleInfo.h"
#include "UnitEntity.h"
#include "core/helpers/RandomHelper.h"

namespace TQ::Combat {
namespace {

bool Happens(int32_t inHundred) { return RandomHelper::RandomRange(0, 100) < inHundred; }

bool IsHurtable(const UnitEntity& unit) {
    return unit.mAttributeComponent->Get(AttributeType::Hp) > 0 && !unit.IsLeaving() &&
           !unit.Has(StatusType::ImmuneDamage);
}

}  // namespace

bool DamageUnit(UnitEntity& attacker, UnitEntity& target, float rate, float more,
                const std::shared_ptr<const ExecData>& execData) {
    if (!IsHurtable(target)) return false;
    auto &own = *attacker.mAttributeComponent, &theirs = *target.mAttributeComponent;
    if (Happens(theirs.Get(AttributeType::MissPR))) {
        ShowBattleInfo::ShowMiss(target);
        return false;
    }

    TriggerDataReceiveDamage data;
    data.mReason = execData->mReason;
    data.mExecData = execData;
    data.mAttackUnit = &attacker;
    data.mAttackedUnit = &target;
    auto tellBoth = [&](EventTriggerType cause, EventTriggerType receive) {
        attacker.TriggerEvent(cause, data);
        target.TriggerEvent(receive, data);
    };
    tellBoth(EventTriggerType::PreCauseDamage, EventTriggerType::PreReceiveDamage);
    if (!IsHurtable(target)) return false;  // somebody who heard of it saw to that

    // The attributes below are read only after the first events, so what a listener changes there
    // counts for this hit.
    data.mIsCrit = Happens(own.Get(AttributeType::CritProbability));
    // An attack of 50 at rate 1.5 with 10 more against a defence of 30 gives 55, and a critical
    // multiplier of 50 makes that 82.5, cut to 82. The floor of 1 comes before the critical
    // factor, so a critical hit multiplies at least 1.
    double damage = double(own.Get(AttributeType::AttackPower)) * rate + more - theirs.Get(AttributeType::Defense);
    damage = std::max(damage, 1.);
    if (data.mIsCrit) damage *= (100. + own.Get(AttributeType::CritMultiplier)) / 100;
    // The upper bound keeps the value inside 32 bits, since converting a larger double would be
    // undefined.
    data.mDamage = int32_t(std::clamp(damage, 1., 2e9));

    target.mAIComponent->OnHurt(attacker);
    ShowBattleInfo::ShowDamage(target, data.mDamage, data.mIsCrit);
    if (target.mUnitViewComponent) target.mUnitViewComponent->OnHited();
    theirs.AddHP(-data.mDamage);
    tellBoth(EventTriggerType::PostCauseDamage, EventTriggerType::PostReceiveDamage);
    if (data.mIsCrit) tellBoth(EventTriggerType::PostGiveCrit, EventTriggerType::PostReceiveCrit);
    return true;
}

}  // namespace TQ::Combat

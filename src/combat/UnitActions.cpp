// What a list of actions does to units: hurt and heal them, give and take buffs, go to them, use skills on them.

#include "BattleContext.h"
#include "BuffAbilityEntity.h"
#include "Damage.h"
#include "EffectEntity.h"
#include "ShowBattleInfo.h"
#include "SkillExecution.h"
#include "UnitAction.h"
#include "engine/object/Register.h"

namespace TQ::Combat {

namespace {

// Declared ahead of its config because PLAYED_AS in there names it; Executing is defined below,
// where the config is complete.
class ActionExecution_UnitDamge : public ActionExecutionEntity {
  protected:
    void Executing() override;
};

}  // namespace

struct Action_UnitDamge : ActionBase {
    UnitFinder mTargetUnit = OtherUnit();                              // of a blow at one alone
    PositionFinder mCenterPosition{PositionFinderType::UnitPosition};  // of one all around: where the executor stands
    DamageRangeConfig mDamageRange;
    GroupTypes GroupType = {Combat::GroupType::EnemyTeam};  // as the own team writes it
    float mDamageRate = 1;                                  // × the executor's AttackPower
    NumberValue mNumber;                                    // and so much more
    FIELDS(Base<ActionBase>, mTargetUnit, mCenterPosition, mDamageRange, GroupType, mDamageRate, mNumber)

    void Act(UnitEntity& executor, const std::shared_ptr<const ExecData>& data) const {
        auto* target = data->GetUnit(mTargetUnit);
        auto centre = data->GetPosition(executor, mCenterPosition);
        auto rotation = data->GetDirection(executor, mDamageRange.mAttackDirectionConfig);
        // A Single blow needs a target and can do without centre and rotation; for an area it is
        // the other way round. The check below leaves the action out when the needed half is
        // missing, so the later lines may dereference that half.
        bool isSingle = mDamageRange.mDamageRangeType == DamageRangeType::Single;
        auto* battle = executor.Master().mBattle;
        if (!battle || (isSingle ? !target : !centre || !rotation))
            return LogWarning("an action is left out: it can't say whom it hurts");
        // The fallbacks matter only to a Single blow, for which centre and rotation may be empty.
        // For an area both are known here, but target may be null.
        auto units = battle->GetTargetUnits(mDamageRange, target, centre.value_or(Vec2()), rotation.value_or(0),
                                            GroupType, executor.mGroupType);
        // Only a Single blow is worth a warning: its target was there, so an empty list means a
        // filter took it out. An area that catches nobody stays silent.
        if (isSingle && units.empty())
            LogWarning(fmt::format("a blow at {} does nothing: its GroupType leaves out {}",
                                   target->mUnitDataObject->Id, EnumName(target->mGroupType)));
        // The number is worked out anew for each unit. The hit effect needs both a true result
        // from DamageUnit and a unit that is still in the fight afterwards, for the blow itself
        // may send it away.
        for (auto* unit : units)
            if (DamageUnit(executor, *unit, mDamageRate, data->GetNumber(mNumber, executor), data) &&
                !unit->IsLeaving())
                ShowEffect(mDamageRange.mAttackedUnitEffect, executor, *unit, unit->mPosition);
        // Shown once per action, even if nobody was hurt. An area without a target hangs the
        // effect on the executor but still places it at the centre.
        auto& seen = mDamageRange.mAttackedPointEffect;
        ShowEffect(seen, executor, target ? *target : executor, isSingle ? target->mPosition : *centre);
        if (!isSingle) ShowBattleInfo::ShowDamageRange(*centre, *rotation, mDamageRange);
    }
    PLAYED_AS(ActionExecution_UnitDamge)
};
RECORD(Action_UnitDamge)

void ActionExecution_UnitDamge::Executing() {
    // The action ends even when the executor is gone, so that a list waiting for it can go on.
    if (mExecutor) Data<Action_UnitDamge>().Act(*mExecutor, mExecData);
    EndExecute();
}

struct Action_UnitCure : ActionBase {
    UnitFinder mTargetUnit;
    NumberValue mNumber;
    FIELDS(Base<ActionBase>, mTargetUnit, mNumber)

    void Act(UnitEntity& executor, UnitEntity& target, const ExecData& data) const {
        // The amount is reckoned from the executor, not from the one healed. The cast drops any
        // fraction: 12.9 would heal 12.
        target.mAttributeComponent->AddHP(int32_t(data.GetNumber(mNumber, executor)));
    }
    PLAYED_AS(ActionExecution_Unit<Action_UnitCure>)
};
RECORD(Action_UnitCure)

struct Action_AddBuff : ActionBase {
    UnitFinder mTargetUnit;
    std::shared_ptr<const BuffDataObject> mBuffData;
    FIELDS(Base<ActionBase>, mTargetUnit, mBuffData)

    void Act(UnitEntity& executor, UnitEntity& target, const ExecData&) const {
        // A unit on its way out takes no new buff. The executor is noted as the caster, also when
        // it gives the buff to itself.
        if (mBuffData && !target.IsLeaving()) target.AddBuff(mBuffData, &executor);
    }
    PLAYED_AS(ActionExecution_Unit<Action_AddBuff>)
};
RECORD(Action_AddBuff)

struct Action_RemoveBuff : ActionBase {
    UnitFinder mTargetUnit;
    std::string mBuffId;  // the first of that Id
    FIELDS(Base<ActionBase>, mTargetUnit, mBuffId)

    void Act(UnitEntity&, UnitEntity& target, const ExecData&) const {
        // One action takes away one buff: of two with this Id, the second stays. A unit without it
        // is left as it is.
        if (auto* buff = target.GetBuffAbility(mBuffId)) buff->Destroy();
    }
    PLAYED_AS(ActionExecution_Unit<Action_RemoveBuff>)
};
RECORD(Action_RemoveBuff)

// --- Moves

namespace {

class ActionExecution_MoveToTarget : public ActionMotionExecutionEntity {
  protected:
    // Runs at each fixed step and looks up target and distance again, so the unit follows a target
    // that moves.
    void FixedUpdate(float dt) override;
};

}  // namespace

struct Action_MoveToTarget : ActionBase {
    UnitFinder mTargetUnit = OtherUnit();
    float mDistance = 0;  // that is left between both borders
    FIELDS(Base<ActionBase>, mTargetUnit, mDistance)
    PLAYED_AS(ActionExecution_MoveToTarget)
};
RECORD(Action_MoveToTarget)

void ActionExecution_MoveToTarget::FixedUpdate(float) {
    auto& config = Data<Action_MoveToTarget>();
    auto* target = mExecData->GetUnit(config.mTargetUnit);
    if (!target || target->IsLeaving()) return EndExecute();
    float left = UnitDistance(*mExecutor, *target) - config.mDistance;
    Vec2 way = target->mPosition - mExecutor->mPosition;
    // Ends when it is near enough. Equal positions end it too, since a way of length 0 has no
    // direction and would be divided by below.
    if (left <= 0 || way == Vec2()) return EndExecute();
    constexpr float kInside = 1e-3f;  // who asks whether it is that near must hear yes
    mExecutor->TurnTo(target->mPosition);
    // Goes only as far along the way as is needed. With the centres 10 apart and 6 left, the
    // factor is 6.001 / 10 = 0.6001, so the destination lies 6.001 ahead. The limit of 1 keeps it
    // from passing the target's centre when mDistance is negative.
    mExecutor->mMotionComponent->SetDestination(mExecutor->mPosition +
                                                way * std::min((left + kInside) / way.Length(), 1.f));
}

// --- What the unit shows and uses

namespace {

class ActionExecution_PlayAnimation : public ActionExecutionEntity {
  protected:
    void Executing() override;
};

class ActionExecution_Attack : public ActionExecutionEntity {
  protected:
    // Starts the task and returns; the action stays open over the following ticks until Attack
    // itself calls EndExecute.
    void Executing() override { Attack(); }

  private:
    Task<> Attack();
};

class ActionExecution_ReleaseSkill : public ActionExecutionEntity {
  protected:
    void Executing() override;
};

}  // namespace

// Over when the clip strikes, so that the next action hits in time.
struct Action_PlayAnimation : ActionBase {
    AnimationType mAnimationType = AnimationType::DefaultAttack;
    float mSpeed = 1;
    FIELDS(Base<ActionBase>, mAnimationType, mSpeed)
    PLAYED_AS(ActionExecution_PlayAnimation)
};
RECORD(Action_PlayAnimation)

void ActionExecution_PlayAnimation::Executing() {
    auto* view = mExecutor ? mExecutor->mUnitViewComponent : nullptr;
    if (!view) return EndExecute();
    auto& config = Data<Action_PlayAnimation>();
    view->PlayAnimation(config.mAnimationType, config.mSpeed);
    // The wait shrinks as the clip gets faster: a key point at 0.6 s with speed 2 ends the action
    // after 0.3 s. The lower bound keeps a speed of 0 or less from giving an endless or negative
    // time.
    After(view->GetAnimKeyPointTime(config.mAnimationType) / std::max(config.mSpeed, 0.01f), [this] { EndExecute(); });
}

// The unit's normal attack, as soon as it may attack again.
struct Action_Attack : ActionBase {
    UnitFinder mTargetUnit = OtherUnit();
    FIELDS(Base<ActionBase>, mTargetUnit)
    PLAYED_AS(ActionExecution_Attack)
};
RECORD(Action_Attack)

Task<> ActionExecution_Attack::Attack() {
    while (mExecutor && !mExecutor->mAttackComponent->IsReady()) co_await WaitAsync(0);
    // The executor may have gone during the wait, so it is checked again. The target is looked up
    // only now, so it is the one that fits when the blow begins.
    auto* target = mExecutor ? FindTarget(Data<Action_Attack>().mTargetUnit) : nullptr;
    auto* skill = mExecutor ? mExecutor->mNormalAttackSKill.get() : nullptr;
    bool canAttack = target && skill && skill->IsReady() && !mExecutor->IsLeaving();
    // AttackForbid is looked at once, after the pause: a unit kept from attacking skips this
    // attack instead of waiting for its freedom. Otherwise the action lasts until the skill's
    // execution is over.
    if (canAttack && !mExecutor->Has(StatusType::AttackForbid)) co_await Play(mExecutor->UseSkill(*skill, target));
    EndExecute();
}

// The unit's skill of that Id, unless it is cooling down.
struct Action_ReleaseSkill : ActionBase {
    UnitFinder mTargetUnit = OtherUnit();
    std::string mSkillId;
    FIELDS(Base<ActionBase>, mTargetUnit, mSkillId)
    PLAYED_AS(ActionExecution_ReleaseSkill)
};
RECORD(Action_ReleaseSkill)

void ActionExecution_ReleaseSkill::Executing() {
    auto& config = Data<Action_ReleaseSkill>();
    auto* skill = mExecutor ? mExecutor->GetSkillAbility(config.mSkillId) : nullptr;
    if (!skill) LogWarning("an action is left out: its unit has no skill " + config.mSkillId);
    // A skill was found only if there is an executor, so testing skill first also covers the uses
    // of mExecutor behind it.
    bool canCast = skill && skill->IsReady() && !mExecutor->IsLeaving() && !mExecutor->Has(StatusType::SkillForbid);
    // Unlike Action_Attack, this one goes ahead without a target: UseSkill then leaves the unit's
    // rotation alone and passes the null on.
    EndAfter(canCast ? mExecutor->UseSkill(*skill, mExecData->GetUnit(config.mTargetUnit)) : nullptr);
}

}  // namespace TQ::Combat

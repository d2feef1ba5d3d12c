// What a list of actions puts into the scene: effects, places that units enter and leave, bullets.

#include <algorithm>

#include "BattleContext.h"
#include "BuffAbilityEntity.h"
#include "BulletEntity.h"
#include "EffectEntity.h"
#include "EventExecution.h"
#include "UnitAction.h"
#include "engine/object/Register.h"

namespace TQ::Combat {
namespace {

// Runs a list about two units, like that of a skill: one who sent something, and the other whom it met.
void RunBetween(std::shared_ptr<const EventData> eventData, const ExecData& sent, UnitEntity& sender, UnitEntity& met) {
    auto data = std::make_shared<ExecData>(sent);
    data->mReason = ActionExcutionReason::SkillRelease;
    data->mSkillReleaseUnit = &sender;
    data->mSkillAttackedUnit = &met;
    data->mInputPoint = met.mPosition;
    if (auto* execution = CreateEventExecution(std::move(eventData), std::move(data), sender))
        execution->BeginExecute();
}

}  // namespace

// --- Effects

struct Action_PlayEffect : ActionBase {
    UnitFinder mTargetUnit;
    EffectConfig mEffect;
    FIELDS(Base<ActionBase>, mTargetUnit, mEffect)

    void Act(UnitEntity& executor, UnitEntity& target, const ExecData&) const {
        if (!ShowEffect(mEffect, executor, target, target.mPosition))
            LogWarning("an action is left out: its effect has no template");
    }
    PLAYED_AS(ActionExecution_Unit<Action_PlayEffect>)
};
RECORD(Action_PlayEffect)

// --- Colliders

struct ColliderConfig {
    EffectConfig mColliderEffect;                     // its template is a <ColliderNormal>
    std::shared_ptr<const BuffDataObject> mBuffData;  // for those inside
    EffectConfig mAttackedUnitEffect;
    EventData mEventDataEnter, mEventDataExit;  // like a skill's: the unit that made it, and the one that is inside
    FIELDS(mColliderEffect, mBuffData, mAttackedUnitEffect, mEventDataEnter, mEventDataExit)
};

struct Action_CreateCollider : ActionBase {
    UnitFinder mTargetUnit = OtherUnit();                  // where it lies
    GroupTypes mAffectGroupType = {GroupType::EnemyTeam};  // as the own team sees them
    ColliderConfig mCollider;
    FIELDS(Base<ActionBase>, mTargetUnit, mAffectGroupType, mCollider)

    void Act(UnitEntity& executor, UnitEntity& target, const ExecData& data) const;
    PLAYED_AS(ActionExecution_Unit<Action_CreateCollider>)
};
RECORD(Action_CreateCollider)

namespace {

// What a collider does to those inside. It hangs from the effect.
class ColliderWork : public Entity {
  public:
    void Init(std::shared_ptr<const ColliderConfig> config, const ExecData& data, UnitEntity& creator,
              ColliderBase& collider) {
        mConfig = std::move(config);
        mExecData = data;
        mCreatorUnit = &creator;
        collider.OnCollisionUnitEnter.Add(On(this, [this](UnitEntity* unit, Vec2 place) { Enter(*unit, place); }));
        collider.OnCollisionUnitExit.Add(On(this, [this](UnitEntity* unit) { Exit(*unit); }));
    }

  private:
    void Enter(UnitEntity& unit, Vec2 place) {
        if (!mCreatorUnit || unit.IsLeaving()) return;
        if (mConfig->mBuffData) {
            auto& buff = unit.AddBuff(mConfig->mBuffData, mCreatorUnit.get());
            if (IsDisposed()) return buff.Destroy();
            mBuffs.emplace_back(&unit, &buff);
        }
        // The buff may have ended one of them.
        if (!mCreatorUnit || unit.IsLeaving()) return;
        ShowEffect(mConfig->mAttackedUnitEffect, *mCreatorUnit, unit, place);
        Run(mConfig->mEventDataEnter, unit);
    }
    void Exit(UnitEntity& unit) {
        auto given = std::ranges::find(mBuffs, &unit, [](auto& entry) { return entry.first.get(); });
        if (given != mBuffs.end()) {
            if (auto buff = given->second) buff->Destroy();
            mBuffs.erase(given);
        }
        if (mCreatorUnit && !unit.IsLeaving()) Run(mConfig->mEventDataExit, unit);
    }
    void Run(const EventData& eventData, UnitEntity& unit) {
        if (!eventData.ActionList.empty() && Master().TasksRun())
            RunBetween({mConfig, &eventData}, mExecData, *mCreatorUnit, unit);
    }

    std::shared_ptr<const ColliderConfig> mConfig;
    ExecData mExecData;
    Ref<UnitEntity> mCreatorUnit;
    std::vector<std::pair<Ref<UnitEntity>, Ref<BuffAbilityEntity>>> mBuffs;
};

}  // namespace

void Action_CreateCollider::Act(UnitEntity& executor, UnitEntity& target, const ExecData& data) const {
    auto* effect = ShowEffect(mCollider.mColliderEffect, executor, target, target.mPosition);
    auto* collider = effect ? dynamic_cast<ColliderBase*>(effect->mEffectObj.get()) : nullptr;
    if (!collider) return LogWarning("an action is left out: its effect has no template that is a collider");
    collider->InitCollider(ConverGroup(executor.mGroupType, mAffectGroupType));
    effect->CreateChild<ColliderWork>(std::make_shared<ColliderConfig>(mCollider), data, executor, *collider);
}

// --- Bullets

struct CreateConfig {
    float mOffsetAngel = 0;  // to the left of the way to the target
    Vec2 mOffset;            // from the unit, when its target is above it
    float mDelayTime = 0;
    FIELDS(mOffsetAngel, mOffset, mDelayTime)
};

namespace {

class ActionExecution_CreateBullet : public ActionExecutionEntity {
  protected:
    void Executing() override;

  private:
    void Fire();
};

}  // namespace

struct Action_CreateBullet : ActionBase {
    UnitFinder mTargetUnit = OtherUnit();
    GroupTypes mAffectGroupType = {GroupType::EnemyTeam};  // as the own team sees them
    BulletConfig mBullet;
    CreateConfig mCreate;
    int mMaxDamageCount = 1;  // ends with so many hits; 0: it hits all on its way
    EventData mEventDataHit;  // like a skill's: the unit that fired, and the one that was hit
    FIELDS(Base<ActionBase>, mTargetUnit, mAffectGroupType, mBullet, mCreate, mMaxDamageCount, mEventDataHit)
    PLAYED_AS(ActionExecution_CreateBullet)
};
RECORD(Action_CreateBullet)

void ActionExecution_CreateBullet::Executing() {
    After(Data<Action_CreateBullet>().mCreate.mDelayTime, [this] {
        Guard([&] { Fire(); });
        EndExecute();
    });
}

void ActionExecution_CreateBullet::Fire() {
    auto& config = Data<Action_CreateBullet>();
    auto* target = mExecData->GetUnit(config.mTargetUnit);
    if (!target || !mExecutor || mExecutor->IsLeaving())
        return LogWarning("a bullet is left out: who fires it, or its target, isn't there");
    Vec2 ahead = DirectionOf(HeadingOf(target->mPosition - mExecutor->mPosition)), offset = config.mCreate.mOffset;
    Vec2 start = mExecutor->mPosition + ahead * offset.y + Vec2{ahead.y, -ahead.x} * offset.x;
    auto& bullet = Master().CreateChild<BulletEntity>();
    if (!bullet.InitBullet(config.mBullet, start, *mExecutor, target, target->mPosition, config.mAffectGroupType,
                           config.mMaxDamageCount)) {
        LogWarning("a bullet is left out: it has no template that is a bullet");
        return bullet.Destroy();
    }
    bullet.OnCollisionUnit.Add(Always([data = mData, execData = mExecData, sender = mExecutor](UnitEntity* hit, Vec2) {
        auto& eventData = static_cast<const Action_CreateBullet&>(*data).mEventDataHit;
        if (sender) RunBetween({data, &eventData}, *execData, *sender, *hit);
    }));
    bullet.mBulletObj->TurnAway(config.mCreate.mOffsetAngel);
    bullet.Emit();
}

}  // namespace TQ::Combat

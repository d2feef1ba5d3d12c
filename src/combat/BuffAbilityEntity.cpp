/*
 * Runs a buff on a unit from its activation to its end. Activation counts the statuses, changes
 * the attributes, adds child buffs and expand abilities, and then runs, schedules or listens for
 * the lists of actions. Ending takes back statuses and attributes with the opposite sign and
 * removes the expand abilities and listeners. Expand abilities react to events by themselves, with
 * a pause between reactions, and run their actions through the buff that made them.
 */
#include "BuffAbilityEntity.h"

#include <algorithm>

#include "EventExecution.h"
#include "UnitEntity.h"
#include "core/Log.h"
#include "engine/object/Register.h"

namespace TQ::Combat {

RECORD(BuffDataObject)

namespace {

// The others have a name only.
bool Happens(EventTriggerType type) {
    using enum EventTriggerType;
    constexpr EventTriggerType kTold[] = {
        PreCauseDamage,  PreReceiveDamage,    PostCauseDamage,        PostReceiveDamage,    PostGiveCrit,
        PostReceiveCrit, PreGiveSkillRelease, PreReceiveSkillRelease, PostGiveSkillRelease, PostReceiveSkillRelease};
    return std::ranges::find(kTold, type) != std::end(kTold);
}

}  // namespace

void BuffAbilityEntity::Init(std::shared_ptr<const BuffDataObject> buffData) {
    mBuffData = std::move(buffData);
    mLifeTime = mBuffData->DefaultContinueTime;
}

void BuffAbilityEntity::ActivateAbility() {
    Log::Debug("添加buff:" + mBuffData->Name);
    CountStatus(1);
    ModifyAttributes(1);
    AddChildBuffs(mBuffData->ChildBuffList, mCasterUnit.get());
    for (auto& config : mBuffData->BuffExpandAbilityList) {
        // Activating the child buffs or the previous expand ability may have ended this buff, and
        // what is added after that would miss the cleanup in EndAbility.
        if (IsDisposed()) return;
        auto& expand = config->CreateExecution(OwnerUnit());
        expand.mBuffAbility = this;
        expand.mConfig = config;
        mBuffExpandAbilityList.push_back(&expand);
        expand.ActivateAbility();
    }
    if (IsDisposed()) return;  // somebody who heard of its changes saw to that
    for (auto& entry : mBuffData->EventDataList) {
        if (entry.EventExecType == EventExecType::Now) ExecEvent(entry);
        // The timer keeps only a reference to the entry, which stays valid because this buff holds
        // mBuffData.
        if (entry.EventExecType == EventExecType::Interval)
            Every(entry.ExecInterval, [this, &entry] { ExecEvent(entry); });
        if (entry.EventExecType != EventExecType::Event) continue;
        OwnerUnit().mEventComponent->AddListener(entry.EventTriggerType, *this);
        if (!Happens(entry.EventTriggerType))
            LogWarning(fmt::format("buff {} waits for {}, which never happens", mBuffData->Id,
                                   EnumName(entry.EventTriggerType)));
    }
}

void BuffAbilityEntity::Update(double dt) {
    Entity::Update(dt);
    if (RunDown(mLifeTime, dt)) Destroy();
}

void BuffAbilityEntity::EndAbility() {
    AbilityEntity::EndAbility();
    CountStatus(-1);
    ModifyAttributes(-1);
    // The list is emptied before its abilities are destroyed, so code that runs during the
    // destruction finds no half-cleared list.
    for (auto& expand : std::exchange(mBuffExpandAbilityList, {}))
        if (expand) expand->Destroy();
    OwnerUnit().mEventComponent->RemoveAllListener(*this);
    OwnerUnit().UnAttackBuffAbility(*this);
    Log::Debug("移除buff:" + mBuffData->Name);
}

// Statuses are counts, not flags: with two buffs that forbid moving the count is 2, and the end of
// one leaves 1.
void BuffAbilityEntity::CountStatus(int change) {
    for (auto status : mBuffData->StatusType) OwnerUnit().mBuffStatusCounts[status] += change;
}

// An Increase of 30 adds 30 with sign 1 and takes 30 off with sign -1; a Reduce does the opposite.
// Only the difference is applied, not a remembered old value, so other buffs may come and go in
// between. Widening to 64 bits first keeps the negation of the lowest Value from overflowing.
void BuffAbilityEntity::ModifyAttributes(int sign) {
    for (auto& modify : mBuffData->AttributeModifyList) {
        int64_t change = int64_t(modify.Value) * sign;
        auto& attributes = *OwnerUnit().mAttributeComponent;
        if (modify.OperatorType == OperatorType::Increase)
            attributes.Set(modify.NumericType, attributes.Get(modify.NumericType) + change);
        else if (modify.OperatorType == OperatorType::Reduce)
            attributes.Set(modify.NumericType, attributes.Get(modify.NumericType) - change);
        else
            Log::Warning("属性修改只支持加减: buff=" + mBuffData->Name);
    }
}

void BuffAbilityEntity::ExecEvent(std::shared_ptr<const EventData> eventData, Entity& below) {
    auto execData = std::make_shared<ExecData>();
    execData->mReason = ActionExcutionReason::Buff;
    execData->mBuffAbilityEntity = this;
    execData->mBuffBindUnit = &OwnerUnit();
    execData->mBuffTriggerUnit = mCasterUnit;
    auto& execution = below.CreateChild<EventExecution>(std::move(eventData), std::move(execData));
    execution.mExecutor = &OwnerUnit();
    execution.BeginExecute();
}

void BuffAbilityEntity::EventHandler(EventTriggerType eventType, const TriggerDataBase&) {
    for (auto& entry : mBuffData->EventDataList)
        if (entry.EventExecType == EventExecType::Event && entry.EventTriggerType == eventType) ExecEvent(entry);
}

// --- Expand abilities

void BuffExpandAbilityEntity::Update(double dt) {
    Entity::Update(dt);
    RunDown(mTriggerIntervalTime, dt);
}

void BuffExpandAbilityEntity::EventHandler(EventTriggerType eventType, const TriggerDataBase& triggerData) {
    // Events during the pause are dropped, not saved up for later.
    if (mTriggerIntervalTime > 0) return;
    ExecEventHandler(eventType, triggerData);
    mTriggerIntervalTime = mConfig->mTriggerIntervalTime;
}

void BuffExpandAbilityEntity::ExecEvent(std::shared_ptr<const EventData> eventData) {
    // The actions run below the unit instead of the buff, so they can go on after the buff has
    // ended.
    mBuffAbility->ExecEvent(std::move(eventData), OwnerUnit());
}

void BuffExpandAbilityEntity::EndAbility() {
    AbilityEntity::EndAbility();
    OwnerUnit().mEventComponent->RemoveAllListener(*this);
}

}  // namespace TQ::Combat

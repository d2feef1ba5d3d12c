/*
 * Builds a unit from its data, runs its time down and takes it out of the fight. Init adds the
 * components first, tells the master, then attaches and activates the abilities. A unit leaves in
 * two stages: Leave marks it, tells its parts and the master, and the object is destroyed only
 * later. mIsDestorying holds this together, for it silences events and keeps the master from being
 * told twice.
 */
#include "UnitEntity.h"

#include <algorithm>

#include "BattleContext.h"
#include "BuffAbilityEntity.h"
#include "engine/object/Register.h"
#include "skills/config/SkillDataObject.h"

namespace TQ::Combat {

// Registered here, where the skill type that the header only declares is complete.
RECORD(UnitDataObject)
RECORD(PropDataObject)

namespace {
constexpr float kTimeToFall = 4;  // from leaving the fight to its end
}

void UnitEntity::Init(std::shared_ptr<const UnitDataObject> unitData) {
    mUnitDataObject = std::move(unitData);
    mAttributeComponent = &AddComponent<AttributeComponent>();
    mEventComponent = &AddComponent<EventComponent>();
    mAttackComponent = &AddComponent<AttackComponent>();
    mMotionComponent = &AddComponent<MotionComponent>();
    auto* battle = Master().mBattle;
    // A battle chooses which mind and behaviour the unit gets; without one it has the plain
    // components.
    mAIComponent = battle ? &battle->mAIComponentType(*this) : &AddComponent<AIComponent>();
    mBehaviorComponent = battle ? &battle->mBehaviorComponentType(*this) : &AddComponent<BehaviorComponent>();
    Master().OnUnitInit(this);
    // Whoever hears of it, or of what its abilities change, may send it away again.
    if (mUnitDataObject->DefaultNormalAttack && !IsDisposed()) {
        // This skill stands in mSkillList as well, so GetSkillAbility finds it by its Id. UseSkill
        // compares with this reference to know a normal attack.
        mNormalAttackSKill = &AttachSkillAbility(mUnitDataObject->DefaultNormalAttack);
        mNormalAttackSKill->ActivateAbility();
    }
    for (auto& skill : mUnitDataObject->SkillList)
        if (!IsDisposed()) AttachSkillAbility(skill).ActivateAbility();
    for (auto& buff : mUnitDataObject->BuffList)
        if (!IsDisposed()) AddBuff(buff, this);
}

void UnitEntity::Update(double dt) {
    Entity::Update(dt);
    // The children's and components' updates above may have ended the unit. One that is already
    // leaving must not come to Leave a second time.
    if (mIsDestorying || IsDisposed()) return;
    if (mIsDead || RunDown(mLeftTime, dt)) Leave();
}

void UnitEntity::TurnTo(Vec2 place) {
    Vec2 way = place - mPosition;
    // A place equal to its own gives no direction, so the old rotation stays.
    if (Has(StatusType::TurnAroundForbid) || Has(StatusType::LockAnimation) || way == Vec2()) return;
    mRotation = MathHelper::GetRotationByDirection({way.x, way.y, 0});
}

void UnitEntity::TellParts(const std::function<void(UnitComponent&)>& tell) {
    auto components = Components();  // they may add some, and end the unit
    for (auto* component : components)
        if (auto* part = dynamic_cast<UnitComponent*>(component); part && !part->IsDisposed())
            Guard([&] { tell(*part); });
}

void UnitEntity::OnGameStart() {
    TellParts([](UnitComponent& part) { part.OnGameStart(); });
}

void UnitEntity::Leave() {
    // Set before anybody is told, so that whoever asks IsLeaving from here on hears true and
    // TriggerEvent does nothing more.
    mIsDestorying = true;
    TellParts([this](UnitComponent& part) { part.OnLeave(mIsDead); });
    Rest();
    Master().OnUnitLeave(this);
    After(kTimeToFall, [this] { Destroy(); });
}

void UnitEntity::OnDestroy() {
    // A unit destroyed without Leave reports its going here. After Leave the flag is already true,
    // so the master isn't told again.
    if (!std::exchange(mIsDestorying, true)) Master().OnUnitLeave(this);
}

// --- Abilities

SkillAbilityEntity& UnitEntity::AttachSkillAbility(std::shared_ptr<const SkillDataObject> skillData) {
    auto& skill = CreateChild<SkillAbilityEntity>(std::move(skillData));
    // The list only points to the skill, which is a child of the unit. UnAttachSkillAbility takes
    // the entry out again.
    mSkillList.push_back(&skill);
    return skill;
}

SkillAbilityEntity* UnitEntity::GetSkillAbility(std::string_view skillId) const {
    auto found = std::ranges::find_if(mSkillList, [&](auto* skill) { return skill->mSkillData->Id == skillId; });
    return found == mSkillList.end() ? nullptr : *found;
}

SkillExecution* UnitEntity::UseSkill(SkillAbilityEntity& skill, UnitEntity* target) {
    if (target) TurnTo(target->mPosition);
    // Only the normal attack starts this pause; other skills leave it as it is.
    if (mNormalAttackSKill == &skill) mAttackComponent->ResetCoolTime();
    return skill.CreateExecution(target);
}

BuffAbilityEntity& UnitEntity::AttachBuffAbility(std::shared_ptr<const BuffDataObject> buffData) {
    auto& buff = CreateChild<BuffAbilityEntity>(std::move(buffData));
    mBuffList.push_back(&buff);
    return buff;
}

BuffAbilityEntity* UnitEntity::GetBuffAbility(std::string_view buffId) const {
    auto found = std::ranges::find_if(mBuffList, [&](auto* buff) { return buff->mBuffData->Id == buffId; });
    return found == mBuffList.end() ? nullptr : *found;
}

BuffAbilityEntity& UnitEntity::AddBuff(std::shared_ptr<const BuffDataObject> buffData, UnitEntity* caster) {
    auto& buff = AttachBuffAbility(std::move(buffData));
    // Set before activation, so that the buff knows its caster when it begins to work.
    buff.mCasterUnit = caster;
    buff.ActivateAbility();
    return buff;
}

bool UnitEntity::Has(StatusType status) const {
    auto* count = mBuffStatusCounts.Find(status);
    // A count, not a switch: if Stun stands at 2 and one is taken away, 1 is left and the unit is
    // still stunned.
    return count && *count > 0;
}

}  // namespace TQ::Combat

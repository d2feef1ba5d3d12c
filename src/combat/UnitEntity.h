#pragma once
// One that fights. Its numbers, its mind and its moves are components; its skills and buffs hang below it.

#include <functional>

#include "AIComponent.h"
#include "AttackComponent.h"
#include "AttributeComponent.h"
#include "Behavior.h"
#include "BuffDataObject.h"
#include "EventComponent.h"
#include "MotionComponent.h"
#include "SkillAbilityEntity.h"
#include "UnitDataObject.h"
#include "UnitViewComponent.h"

namespace TQ::Combat {

// Fields name one of them, or a set: "SelfTeam;EnemyTeam".
enum class GroupType { SelfTeam = 1, EnemyTeam = 4, NeutralTeam = 8 };
ENUM_NAMES(GroupType, SelfTeam, EnemyTeam, NeutralTeam)
using GroupTypes = std::vector<GroupType>;

class UnitEntity : public Entity {
  public:
    void Init(std::shared_ptr<const UnitDataObject> unitData);
    void Update(double dt) override;

    // --- Abilities. Those that are only attached do nothing before they are activated.
    SkillAbilityEntity& AttachSkillAbility(std::shared_ptr<const SkillDataObject> skillData);
    void UnAttachSkillAbility(SkillAbilityEntity& skill) { std::erase(mSkillList, &skill); }
    SkillAbilityEntity* GetSkillAbility(std::string_view skillId) const;  // null when it has none of that Id
    // It turns to the target and uses the skill, which is ready to begin; the normal attack then has its pause.
    SkillExecution* UseSkill(SkillAbilityEntity& skill, UnitEntity* target);
    BuffAbilityEntity& AttachBuffAbility(std::shared_ptr<const BuffDataObject> buffData);
    void UnAttackBuffAbility(BuffAbilityEntity& buff) { std::erase(mBuffList, &buff); }
    BuffAbilityEntity* GetBuffAbility(std::string_view buffId) const;  // the first of them
    // Attached, and at work.
    BuffAbilityEntity& AddBuff(std::shared_ptr<const BuffDataObject> buffData, UnitEntity* caster);

    // Some buff sees to it.
    bool Has(StatusType status) const;
    void TriggerEvent(EventTriggerType eventType, const TriggerDataBase& triggerData) {
        if (!mIsDestorying) mEventComponent->TriggerEvent(eventType, triggerData);
    }
    void TurnTo(Vec2 place);  // unless it is kept from that
    void OnGameStart();
    // It is on its way out of the fight.
    bool IsLeaving() const { return mIsDestorying; }

    GroupType mGroupType = GroupType::NeutralTeam;
    int mLevel = 1;
    Ref<UnitEntity> mParentUnit;
    double mLeftTime = -1;  // then it leaves by itself; up to 0: never
    bool mIsDead = false;   // leaves at its next tick
    Vec2 mPosition;
    float mRotation = 0;  // in degrees: 0 is up, 90 is left
    float mRadius = 1;

    std::shared_ptr<const UnitDataObject> mUnitDataObject;
    AttributeComponent* mAttributeComponent = nullptr;
    EventComponent* mEventComponent = nullptr;
    AttackComponent* mAttackComponent = nullptr;
    MotionComponent* mMotionComponent = nullptr;
    AIComponent* mAIComponent = nullptr;
    BehaviorComponent* mBehaviorComponent = nullptr;
    UnitViewComponent* mUnitViewComponent = nullptr;  // null: nobody sees it
    Ref<SkillAbilityEntity> mNormalAttackSKill;
    std::vector<SkillAbilityEntity*> mSkillList;
    std::vector<BuffAbilityEntity*> mBuffList;
    OrderedMap<StatusType, int> mBuffStatusCounts;

  protected:
    void OnDestroy() override;

  private:
    void TellParts(const std::function<void(UnitComponent&)>& tell);
    void Leave();

    bool mIsDestorying = false;
};

template <class Part>
Part& AddTo(UnitEntity& unit) {
    return unit.AddComponent<Part>();
}

}  // namespace TQ::Combat

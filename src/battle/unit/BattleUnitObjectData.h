#pragma once
// Whatever has attributes, skills and a life: enemies, and, derived from it, the ship, her guns, cabins and crew.

#include <vector>

#include "AttributeBuffData.h"
#include "BattleBuffData.h"
#include "BattleExecution.h"
#include "BattleHurtData.h"
#include "BattleSkillData.h"
#include "battle/ai/BattleBaseAI.h"
#include "battle/object/AttributeComponent.h"
#include "battle/object/BattleBaseObjectData.h"
#include "model/BattleChapterData.h"

using UnitPtr = std::shared_ptr<BattleUnitObjectData>;

class BattleUnitObjectData : public BattleBaseObjectData {
  public:
    BattleUnitObjectData();
    ~BattleUnitObjectData() override;
    void Init() override;
    void BattleUpdate(float time) override;
    void CheckPosBoundary() override;
    void Release() override;
    virtual void InitAttribute();
    // Makes it the enemy that mUnitId names.
    void InitByEnemyId();
    // Fights on like that enemy, with its skills besides its own.
    void ChangeAiByKey(const std::string& enemyId);
    void InitByHeroBattleData(const HeroBattleData& data);

    // --- Attributes
    float Ability(AttributeType type) const { return mAttributeComponent.GetAbilityByType(type); }
    void SetAbility(AttributeType type, float value) { mAttributeComponent.SetAbilityByType(type, value); }
    void ChangeAbility(AttributeType type, float change) { mAttributeComponent.ChangeAbilityByType(type, change); }
    void RecoveryHp(float num);
    void RecoveryMp(float num);
    void ConsumeMp(float num) { ChangeAbility(AttributeType::Mp, -num); }
    void RecoveryRage(float num);

    // --- Skills: BattleUnitSkills.cpp
    SkillPtr AddBaseAttackSkillById(const std::string& id);
    void ChangeBaseAttackSkillById(const std::string& id);  // instead of the one it has
    // A unit has a unique skill once only; the answer then isn't on its list.
    SkillPtr AddSkillById(const std::string& id, int level = 1);
    SkillPtr AddSuperSkillById(const std::string& id);
    SkillPtr GetSkillDataById(std::string_view id) const;
    void RemoveAllSkill() { mBattleSkillDataList.clear(); }
    bool CanBaseAttack() const { return mBaseAttackSkill && mBaseAttackSkill->CanUse(); }
    void StartBaseAttack(TriggerData parameters);
    void StartSkillById(std::string_view id, TriggerData parameters);
    virtual bool CanSuperskill() const { return mAceSkill && mAceSkill->CanUse(); }
    virtual void StartSuperSkill(TriggerData parameters);

    // --- Actions. There is one at a time, and any number of executions beside it.
    bool IsHaveExecuteAction() const { return mCurAction && !mCurAction->mIsFinish; }
    void StartNewAction(std::shared_ptr<BattleExecution> action);  // ends the one before
    void AddBattleExecution(std::shared_ptr<BattleExecution> execution);
    void UpdateExecutionList(float time);
    // Something happened to the unit: starts the skills that wait for it.
    void TriggerEvent(EventTriggerBaseType type, TriggerData data = {});

    // --- Damage and death: BattleUnitDamage.cpp
    std::shared_ptr<BattleHurtData> GetBattleHurtData(float damageRate, AttackType type = AttackType::NONE);
    virtual void Onhurt(BattleHurtData& hurt);
    virtual void Dead();
    virtual bool IsEnableAttacked() const;

    // --- Buffs and pushes: BattleUnitBuffs.cpp
    void AddBuffData(BattleBuffData buff);
    void AddBattleForceData(const BattleForceData& force);
    void RemoveAllBuff();
    bool HasBuffOn(AttributeType type) const;
    bool IsHaveForstEffect() const;
    bool IsStunState() const { return HasBuffOn(AttributeType::StunState); }
    bool IsInvincibleState() const { return HasBuffOn(AttributeType::InvincibleState); }

    // --- Movement: BattleUnitMovement.cpp. Each call is a step of one frame.
    // Who is slowed down twice stands still, instead of going backwards.
    float GetMoveSpeed() override { return std::max(Ability(AttributeType::MoveSpeed), 0.f); }
    void UpdateMoveToTarget(float time, Vec2 target);
    void UpdateMoveForward(float time, float angle);
    void UpdateRandomMove(float time);
    void UpdateMoveToLockOnTargetByRoad(float time, const BattleUnitObjectData& target);
    void AddSwimBubble();  // rises beside it
    void SetBindingObject(Object* anchor) { mBindingObject = anchor, mIsBindingObject = true; }
    void UpdateBindingPos();
    void ResetFormationWorldPos() {}  // it was put down beside every place of the grid, and stays there
    bool IsHaveLockOnTarget() const { return mCurLockOnTarget && mCurLockOnTarget->IsEnableAttacked(); }
    bool IsTargetInBaseAttackRange() const;

    BattleUnitType mBattleUnitType = BattleUnitType::COMMON;
    BattleUnitState mCurBattleUnitState = BattleUnitState::IDLE;
    std::string mUnitId;   // a row of the table Enemy, or another name
    std::string mUnitMod;  // its template
    std::string mUnitName;
    int mPosId = 0;    // the place it has on the ship, from 1
    int64_t mUid = 0;  // the player's sailor that it shows

    AttributeComponent mAttributeComponent;
    std::unique_ptr<BattleBaseAI> mBattleBaseAI;
    std::vector<SkillPtr> mBattleSkillDataList;
    SkillPtr mBaseAttackSkill, mAceSkill;
    std::shared_ptr<BattleExecution> mCurAction;
    UnitPtr mCurLockOnTarget;

    // How much harder the wave made it in which it was born.
    float mChapterHpValueScale = 1, mChapterAttackValueScale = 1, mChapterSpeedValueScale = 1;
    bool mIsDead = false;
    bool mIsHitFly = false;  // it flies off when it dies
    bool mCanBulletHurt = true;
    bool mIsBoss = false;
    bool mIsDamageMode = false;  // its hull holds: what counts is the damage
    bool mIsPlayer = false;      // stays in the session whatever happens
    bool mIsSummon = false;
    int mFleetSlotId = 0;    // the ship of the fleet to which it belongs
    bool mIsComing = false;  // it appears, and does nothing else
    bool mIsAppear = false;
    float mComingTimer = 0, mComingNeedTimer = 0.5f;
    bool mIsNeedCheckBoundary = true;

  protected:
    virtual void UpdateAI(float time);

  private:
    SkillPtr AddSkill(SkillPtr skill);
    void UpdateSkillList(float time);
    void UpdateAlwaysSkills();
    void UpdateBuffData(float time);
    void UpdateBattleForceDataList(float time);
    void StartAction(const SkillPtr& skill, TriggerData parameters);
    void ApplyPowerGap();
    // On to the goal, which is forgotten once the unit is there.
    void UpdateMoveTo(float time, std::optional<Vec2>& goal);

    std::vector<std::shared_ptr<BattleExecution>> mBattleExecutionList;
    std::vector<BattleBuffData> mBuffDataList;
    std::vector<BattleForceData> mBattleForceDataList;
    uint32_t mTriggers = 0;  // the events that its skills wait for, a bit each
    bool mIsBindingObject = false;
    Ref<Object> mBindingObject;
    std::optional<Vec2> mCurTargetMovePos, mCurRoadMoveTarget;
};

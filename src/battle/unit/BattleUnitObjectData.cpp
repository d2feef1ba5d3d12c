/*
 * Gives a unit its attributes, AI and skills, and drives it through a frame. Init lays down
 * starting attributes and a common AI; InitByEnemyId or InitByHeroBattleData then write over what
 * they need, so Init has to come first. BattleUpdate sees to pushes and the entrance, then lets
 * the AI act, and after it the skills, executions, lasting skills and buffs. The recovery methods
 * at the end raise a value up to its maximum.
 */
#include "BattleUnitObjectData.h"

#include <algorithm>
#include <cmath>

#include "StaticData/StaticConfig.h"
#include "StaticData/StaticEnemy.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticLevel.h"
#include "battle/BattleManager.h"
#include "battle/object/BattleBaseObjectUnit.h"
#include "core/helpers/RandomHelper.h"
#include "model/RunningManager.h"
#include "scene/BattleScene.h"

using enum AttributeType;

BattleUnitObjectData::BattleUnitObjectData() { mBaseType = BattleBaseObjectType::UNIT; }
BattleUnitObjectData::~BattleUnitObjectData() = default;

void BattleUnitObjectData::Init() {
    mAttributeComponent.Init();
    mBattleBaseAI = MakeCommonAI(*this);
    InitAttribute();
}

void BattleUnitObjectData::InitAttribute() {
    auto random = [](float min, float max) { return RandomHelper::RandomRange(min, max); };
    float hp = random(80, 120);
    mAttributeComponent.SetAll({{MaxHp, hp},
                                {Hp, hp},
                                {Attack, random(16, 24)},
                                {MoveSpeed, random(1, 3)},
                                {AttackRange, random(0.8f, 1.2f)},
                                {AttackSpeed, 1},
                                {CritDamageAddition, 0.5f},
                                {BulletShapeAddition, 1},
                                {BulletDurationAddition, 1},
                                {BulletSecondCreateNumAddition, 1}});
}

void BattleUnitObjectData::InitByEnemyId() {
    auto* row = StaticDataInterface::Enemy->GetEnemy(mUnitId);
    if (!row) return LogError("there is no enemy " + mUnitId);
    float hp = mChapterHpValueScale * row->HP;
    mAttributeComponent.SetAll({{MaxHp, hp},
                                {Hp, hp},
                                {Attack, mChapterAttackValueScale * row->Atk},
                                {MoveSpeed, mChapterSpeedValueScale * row->Speed},
                                {Shape, row->Shape},
                                {DebuffResistance, row->Resistance},
                                {CritProbability, 0},
                                {CommonDamageReduce, 0}});
    // Needs Attack and CommonDamageReduce in place, since it changes the values just set.
    ApplyPowerGap();
    mUnitName = row->Name;
    mUnitMod = row->Mod;
    mComingNeedTimer = row->IdleTime;
    if (row->Type == 3) {
        auto& session = BattleManager::Instance();
        mIsBoss = true;
        mIsDamageMode = session.IsDamageMode();
        session.mBossData = Shared(this);
        BattleScene::Instance().ShowBossData();
    }
    // Must stand before the loop below, which puts the skills on this AI's own list.
    mBattleBaseAI = MakeEnemyAI(row->AI, *this);
    bool looksAhead = row->AI == "Boss_Plane" || row->AI == "Boss_Ship";
    mCurDirection = looksAhead ? BattleObjectDirectionType::RIGHT : BattleObjectDirectionType::LEFT;
    // The range is multiplied by AttackRange here and now, so the attributes have to be set
    // already.
    AddBaseAttackSkillById(row->BaseAttack);
    for (auto skill : Split(row->SkillList, ';'))
        if (!skill.empty()) mBattleBaseAI->mAiSkillList.push_back(AddSkillById(std::string(skill)));
}

void BattleUnitObjectData::ApplyPowerGap() {
    auto& session = BattleManager::Instance();
    auto* level = StaticDataInterface::Level->GetChapter(session.mCurSelectChapter);
    float power = RunningManager::Instance().CurFightPower();
    // Written as !(power > 0) to catch NaN as well as 0 and less, which would spoil the division.
    if (!level || !(power > 0) || !std::isfinite(power)) return;
    // A target of 1500 against a power of 1000 gives a gap of 0.5; with PowerGapAttack at 0.4, an
    // Attack of 20 would grow by 4. A player at or above the target changes nothing.
    float gap = float(level->TargetAttributeScore) / power - 1;
    if (gap <= 0) return;
    auto setting = [](const char* id) { return StaticDataInterface::Configs->GetFloatDataById(id); };
    ChangeAbility(Attack, setting("PowerGapAttack") * gap * Ability(Attack));
    ChangeAbility(CommonDamageReduce,
                  std::min(setting("PowerGapDamageReduceLimit"), gap * setting("PowerGapDamageReduce")));
}

void BattleUnitObjectData::ChangeAiByKey(const std::string& enemyId) {
    auto* row = StaticDataInterface::Enemy->GetEnemy(enemyId);
    if (!row) return LogError("there is no enemy " + enemyId);
    // A boss's AI is replaced by Normal; the unit's attributes and the skills already on its list
    // stay.
    mBattleBaseAI = MakeEnemyAI(row->AI.starts_with("Boss_") ? "Normal" : row->AI, *this);
    for (auto skill : Split(row->SkillList, ';'))
        if (!skill.empty()) mBattleBaseAI->mAiSkillList.push_back(AddSkillById(std::string(skill)));
}

void BattleUnitObjectData::InitByHeroBattleData(const HeroBattleData& data) {
    // Set first, so that the hero's own attributes may replace them; the ratio comes last because
    // it multiplies the Attack they bring.
    SetAbility(CritDamageAddition, 0.5f);
    SetAbility(CoolDownReduce, 0);
    mAttributeComponent.SetAll(data.attributes);
    if (auto* hero = StaticDataInterface::Hero->GetData(data.heroID))
        SetAbility(Attack, Ability(Attack) * hero->AttributeRatio);
}

void BattleUnitObjectData::Release() {
    // Two units locked on each other hold each other by shared pointers, and would not be freed
    // while both locks last.
    mCurLockOnTarget = nullptr;
    mCurAction = nullptr;
    mBattleExecutionList.clear();
}

// --- Each frame

void BattleUnitObjectData::BattleUpdate(float time) {
    if (!mBattleBaseObjectUnit) return;
    // Pushes work even on a unit that is still coming; its AI, skills and buffs wait.
    UpdateBattleForceDataList(time);
    if (mIsComing) {
        if (mIsBoss) mAdditionalPosZ = -20;
        return;
    }
    if (mIsBoss) mBattleObjectHierarchyType = BattleObjectHierarchyType::COMMON_UNIT;
    // mIsHide is tested first, so a hidden unit keeps its entrance for the frame in which it shows
    // itself.
    if (!mIsHide && !std::exchange(mIsAppear, true)) {
        mBattleBaseObjectUnit->StartComing();
        mBattleBaseObjectUnit->SetCommonTrigger("Appear");
    }
    // Stands before the wait for the fight, so a bound unit follows its anchor meanwhile.
    UpdateBindingPos();
    if (BattleManager::Instance().mIsWaitFightStart) return;
    UpdateAI(time);
    UpdateSkillList(time);
    UpdateExecutionList(time);
    UpdateAlwaysSkills();
    UpdateBuffData(time);
}

void BattleUnitObjectData::UpdateAI(float time) {
    if (mIsStatic || mIsDead || mIsHide || IsStunState()) return;
    if (mBattleBaseAI) mBattleBaseAI->BattleUpdate(time);
    // The copy keeps the action alive if its update starts another one in its place. Stun skips
    // this call without ending the action.
    if (auto action = mCurAction) action->BattleUpdate(time);
}

void BattleUnitObjectData::UpdateSkillList(float time) {
    for (size_t i = 0; i < mBattleSkillDataList.size(); ++i) mBattleSkillDataList[i]->BattleUpdate(time);
}

void BattleUnitObjectData::UpdateExecutionList(float time) {
    // One that begins during the walk has its turn as well.
    for (size_t i = 0; i < mBattleExecutionList.size(); ++i) {
        // The copy holds the execution even if the list grows and moves its elements; finished
        // ones leave after the walk, so the index stays right.
        auto execution = mBattleExecutionList[i];
        execution->BattleUpdate(time);
    }
    std::erase_if(mBattleExecutionList, [](auto& execution) { return execution->mIsFinish; });
}

void BattleUnitObjectData::UpdateAlwaysSkills() {
    if (mIsDead || mIsHide || !mCurLockOnTarget || !(mTriggers >> int(EventTriggerBaseType::Always) & 1)) return;
    TriggerEvent(EventTriggerBaseType::Always);
}

// --- Actions

void BattleUnitObjectData::StartNewAction(std::shared_ptr<BattleExecution> action) {
    if (IsHaveExecuteAction()) mCurAction->FinishExecution();
    mCurAction = std::move(action);
}

void BattleUnitObjectData::AddBattleExecution(std::shared_ptr<BattleExecution> execution) {
    execution->StartExecution();
    mBattleExecutionList.push_back(std::move(execution));
}

// --- Health, spirit and shells

namespace {

// Whole numbers count: a hull of 99.5 is as good as one of 100.
void Refill(BattleUnitObjectData& unit, AttributeType type, AttributeType most, float num) {
    unit.ChangeAbility(type, num);
    // With a maximum of 99.5 the limit is 100: 99 plus 3 is cut to 100, while 99.5 plus 0.3 stays
    // 99.8.
    float limit = std::ceil(unit.Ability(most));
    if (std::ceil(unit.Ability(type)) > limit) unit.SetAbility(type, limit);
}

}  // namespace

void BattleUnitObjectData::RecoveryHp(float num) {
    if (!BattleManager::Instance().mIsGameOver) Refill(*this, Hp, MaxHp, num);
}
void BattleUnitObjectData::RecoveryMp(float num) { Refill(*this, Mp, MaxMp, num); }
void BattleUnitObjectData::RecoveryRage(float num) { Refill(*this, CurRage, MaxRage, num); }

/*
 * Puts the effects of skills on units, counts what skills did, and measures the damage done to the
 * boss in a trial. GetEffectTargetList turns a trigger into a list of targets, in the form that
 * DealAttributeBuffEffect takes to apply the effect to one after the other. The counts go into one
 * table for each side. The stages of a trial are read from its Dungeon row at each question and
 * compared with mBossDamage, so nothing has to be kept in step.
 */
#include <algorithm>
#include <numeric>

#include "BattleManager.h"
#include "StaticData/StaticDungeon.h"
#include "battle/ship/BattleShipObjectData.h"
#include "battle/ship/BattleTurretObjectData.h"
#include "core/helpers/RandomHelper.h"
#include "scene/BattleScene.h"

// --- Skills of the battlefield

void BattleManager::AddBattlefieldEffect(const BattlefieldEffectData& effect) {
    // This unit doesn't go through AddBattleObjectData, so it has no unique key and no search by
    // camp or class finds it. mBattlefieldUnits keeps it alive instead. The camp is set before
    // Init, in the same order as in New.
    auto unit = std::make_shared<BattleUnitObjectData>();
    unit->mCampType = effect.mCampType;
    unit->Init();
    auto execution = unit->AddSkillById(effect.mSkill)->CreateExecution();
    if (!execution) return;
    execution->mCreater = unit.get();
    unit->AddBattleExecution(std::move(execution));
    mBattlefieldUnits.push_back(std::move(unit));
}

// --- Effects on attributes

std::vector<UnitPtr> BattleManager::GetEffectTargetList(const AttributeBuffData& buff, const TriggerData& data) const {
    auto& creater = data.Creater;
    std::vector<UnitPtr> targets;
    // The camp lists hold bare pointers; the result holds UnitPtr, so a target lives at least as
    // long as the list.
    auto add = [&](BattleUnitObjectData* unit) { targets.push_back(unit->Shared(unit)); };
    // An empty list stays empty, as there is nothing to pick from.
    auto keepOne = [&] {
        if (!targets.empty()) targets = {RandomHelper::RandomItem(targets)};
    };
    switch (buff.mEffectTargetType) {
        case EffectTargetType::Self:
            targets = {creater};
            break;
        case EffectTargetType::OneRandomTeammate:
        case EffectTargetType::AllTeammate:
            // Hidden teammates count too, as only mIsActive is tested. The creator is left out, so
            // one who is alone gets an empty list.
            for (auto* unit : GetAppointCampUnitList(creater->mCampType))
                if (unit->mIsActive && unit != creater.get()) add(unit);
            if (buff.mEffectTargetType == EffectTargetType::OneRandomTeammate) keepOne();
            break;
        // The camp passed on is the creator's own. Unlike AllTeammate, this doesn't leave the
        // creator out: at distance 0 it is a target as well, if the range is above 0 and it can be
        // attacked.
        case EffectTargetType::AllTeammateInRange:
            for (auto* unit :
                 GetCanAttackBattleEnemyListInRange(creater->mPos, buff.mEffectTargetRange, creater->mCampType))
                add(unit);
            break;
        case EffectTargetType::Ship:
            targets = {mBattleShipObjectData};
            break;
        case EffectTargetType::AllTurret:
        case EffectTargetType::RandomOneTurret:
            // These are all turrets on the list, whatever their camp and whether active or not.
            for (auto* turret : GetTurretData()) add(turret);
            if (buff.mEffectTargetType == EffectTargetType::RandomOneTurret) keepOne();
            break;
        case EffectTargetType::HitUnit:
            if (data.TargetEnemy) targets = {data.TargetEnemy};
            break;
        case EffectTargetType::HeaviestInjuryTeammate:
            break;
    }
    return targets;
}

// The first branch that fits decides: with mIsBuff set, even a Force or Hp effect goes to
// AddBuffData, which gets the level and not the value worked out here.
void BattleManager::DealAttributeBuffEffect(const std::vector<UnitPtr>& targets, const AttributeBuffData& buff,
                                            int level, const TriggerData& data) {
    for (auto& target : targets) {
        float value = buff.Value(level);
        // Worked out for each target, since abilities differ: a value of 0.5 with an ability of
        // 200 gives 100.
        if (buff.mIsSpecialAttributeValue)
            value *= (buff.mIsUseTargetAttributeValue ? target : data.Creater)->Ability(buff.mSpecialAttributeType);
        if (buff.mIsBuff) {
            target->AddBuffData({buff, level});
        } else if (buff.mAttributeType == AttributeType::Force) {
            float dir = data.ForceDir.value_or(0);
            // With -1 the direction depends on where this target is from the trigger, and replaces
            // the one in data. Without a trigger it is 0.
            if (buff.mForceDir == -1) dir = data.Trigger ? Heading(target->mPos, data.Trigger->mPos) : 0;
            target->AddBattleForceData({buff.mForcePower, dir, buff.mForceDuration});
        } else if (buff.mAttributeType == AttributeType::Hp) {
            target->RecoveryHp(value);
        } else {
            target->ChangeAbility(buff.mAttributeType, value);
        }
        if (!buff.mEffectRes || target->mIsHide) continue;  // such as the place of a gun that isn't there yet
        BattleScene::EffectOptions options{.appearDelay = buff.mEffectResTimer};
        // The picture lasts as long as the buff, but never shorter than the default time of the
        // options.
        if (buff.mIsBuff) options.time = std::max(options.time, buff.mDuration);
        BattleScene::Instance().ShowEffect(buff.mEffectRes, target->mPos, 0, buff.mEffectResScale, options);
    }
}

// --- What is counted

void BattleManager::AddSkillUse(const std::string& skillId, BattleObjectCampType camp) {
    // A camp other than PLAYER counts with the enemies. The first use of a skill makes its entry,
    // which starts from 0.
    ++(camp == BattleObjectCampType::PLAYER ? mDpsParameters : mDpsParameters_Enemy)[skillId].mUseNum;
}
// The sum is a float, so above 16777216 it no longer holds every whole number, and small hits may
// be rounded away.
void BattleManager::AddSkillDamage(const std::string& skillId, int64_t damage, BattleObjectCampType camp) {
    (camp == BattleObjectCampType::PLAYER ? mDpsParameters : mDpsParameters_Enemy)[skillId].mNum += float(damage);
}

// --- Trials for damage

namespace {

// The damage that each stage asks for, one after the other.
std::vector<int64_t> RewardStages(int dungeonId) {
    // Each number is what its own stage adds, not a running total. Without a row the list is
    // empty, which the callers below have to cope with.
    std::vector<int64_t> stages;
    if (auto* row = StaticDataInterface::Dungeon->GetDungeonData(dungeonId)) ParseText(row->RewardStage, stages);
    return stages;
}

}  // namespace

bool BattleManager::IsDamageMode() const {
    if (mCurBattleChapterData.battleType != BattleType::Dungeon) return false;
    auto* row = StaticDataInterface::Dungeon->GetDungeonData(mCurBattleChapterData.levelID);
    return row && DungeonsType(row->Type) == DungeonsType::DemageType;
}

int BattleManager::GetMaxDamageState() const { return int(RewardStages(mCurBattleChapterData.levelID).size()); }

// Counts the stages that are full; reaching the sum exactly is enough. With stages of 100, 200 and
// 300, a damage of 300 passes the sums 100 and 300 but not 600, so the state is 2.
int BattleManager::GetCurDamageState() const {
    int state = 0;
    int64_t sum = 0;
    for (int64_t stage : RewardStages(mCurBattleChapterData.levelID)) {
        if (mBossDamage < (sum += stage)) break;
        ++state;
    }
    return state;
}

// Once all stages are full the state is one past the end, so the index is held at the last stage.
int64_t BattleManager::GetMaxDamageNum() const {
    auto stages = RewardStages(mCurBattleChapterData.levelID);
    return stages.empty() ? 0 : stages[std::min(size_t(GetCurDamageState()), stages.size() - 1)];
}

int64_t BattleManager::GetCurDamageNum() const {
    auto stages = RewardStages(mCurBattleChapterData.levelID);
    int state = GetCurDamageState();
    if (state == int(stages.size())) return GetMaxDamageNum();  // a full bar
    // Takes off the stages already full: with 100, 200 and 300, a damage of 350 is 50 within the
    // third.
    return mBossDamage - std::accumulate(stages.begin(), stages.begin() + state, int64_t(0));
}

/*
 * Copies what a fight needs out of the player's data and the static tables, and answers questions
 * about dungeons and skipping. GetBattleData builds one BattleChapterData from the ship's
 * attributes, the heroes on the deck and the guns in their slots, with a helper for the attributes
 * of each. Heroes and guns whose records or level rows are missing are left out, and the fight
 * goes on without them. The other functions read the player's props, counters and rewards.
 */
#include "rules/BattleData.h"

#include "StaticData/StaticDungeon.h"
#include "StaticData/StaticDungeonType.h"
#include "StaticData/StaticGunType.h"
#include "StaticData/StaticGunUpLevel.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticHeroUpLevel.h"
#include "StaticData/StaticSkill.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/Power.h"
#include "ui/DialogManager.h"

namespace {

using enum AttributeType;

float Ship(AttributeType type) { return RunningManager::Instance().GetShipAttribute(type); }

AttributeMap ShipAttributes() {
    // Every fight starts with a sound hull, and without what was held over it in the last one.
    AttributeMap attributes = {{MaxHp, Ship(MaxHp)}, {Hp, Ship(MaxHp)}, {CurArmor, 0}};
    for (auto type : {RecoveHP, AvoidInjury, MaxMp, StartMP, RecoveMP, ClickGunPower, CarryGunPower})
        attributes.Add(type, Ship(type));
    // The ship's AvoidInjury enters twice, under its own name and as CommonDamageReduce, so both
    // start equal.
    attributes.Add(CommonDamageReduce, Ship(AvoidInjury));
    attributes.Add(SkillDamage, Ship(SkillDamage));
    return attributes;
}

AttributeMap HeroAttributes(const Static_HeroUpLevel_t& level) {
    // The ship's bonus raises harm and healing alike: with a SkillDamage of 0.2, a SkillHarmUp of
    // 50 becomes 60.
    float skill = 1 + Ship(SkillDamage);
    return {{Attack, skill * level.SkillHarmUp},          {HealingPower, skill * level.SkillTreatUp},
            {CoolDownReduce, Ship(HeroCoolDownReduce)},   {StartCoolDownReduce, Ship(HeroStartCoolDownReduce)},
            {CritProbability, Ship(HeroCritProbability)}, {CritDamageAddition, Ship(HeroCritDamageMulpitly)}};
}

AttributeMap GunAttributes(const Static_GunType_t& gun, int level, int aptitude) {
    AttributeMap attributes = {{GunStartBulletNum, float(gun.StartBulletCount)},
                               {GunMaxBulletNum, float(gun.MaxBulletCount)},
                               {GunBulletEnergy, gun.Energy},
                               {GunDamage, GameFunction::GetGunAttack(gun.ID, level, aptitude, false)},
                               {GunCoolCD, gun.CoolCD},
                               {GunCritProbability, gun.CritRatio},
                               {GunCritDamageMulpitly, gun.CritMultiply},
                               {GunAttackAngle, float(gun.AttackAngle)},
                               {GunAttackRange, float(gun.AttackDis)}};
    // Technology, hero skills and the fleet's ships add to the table's values: two bonuses of 0.05
    // on a CritRatio of 0.1 give 0.2.
    for (auto& bonus :
         {GameFunction::GetGunTechnologyAttribute(gun.ID), GameFunction::GetGunAttributeByHeroSkill(gun.ID),
          GameFunction::GetGunAttributeByFleetDevelopShip(gun.ID)})
        for (auto& [type, value] : bonus) attributes[type] += value;
    // Copied after the bonuses are summed. Any earlier, the general crit values would be those of
    // the bare gun.
    attributes[CritProbability] = attributes[GunCritProbability];
    attributes[CritDamageAddition] = attributes[GunCritDamageMulpitly];
    return attributes;
}

}  // namespace

namespace GameFunction {

using namespace StaticDataInterface;

BattleChapterData GetBattleData(int levelId, BattleType battleType) {
    auto& player = UserModel::Instance();
    BattleChapterData battle;
    battle.levelID = levelId;
    battle.battleType = battleType;
    battle.shipAttributes = ShipAttributes();

    if (auto* deck = player.mShipBuildInfos.Find(ShipBuildType::Deck))
        for (int64_t uid : deck->heroUIDs) {
            auto* hero = player.mMyHeroInfos.Find(uid);
            auto* level = hero ? HeroUpLevel->GetData(hero->level) : nullptr;
            // Covers a uid without a hero as well as a level without a row, which HeroAttributes
            // needs.
            if (!level) continue;
            battle.heroDataInfos.Add(uid,
                                     {uid, hero->heroID, hero->level, HeroJobType::Gunner, HeroAttributes(*level)});
            auto* row = Hero->GetData(hero->heroID);
            // A hero without a known skill still enters heroDataInfos; just the skill is left out.
            if (row && Skill->GetSkillByID(row->Skill1)) battle.skillDataInfos.Add(row->Skill1, {row->Skill1});
        }

    for (auto& [place, gun] : player.mGunSlotInfos) {
        auto* row = StaticDataInterface::GunType->GetGunTypeData(gun.gunID);
        auto* owned = player.mMyGunInfos.Find(gun.gunID);
        // The slot holds the gun's level, but the aptitude is kept with the owned gun, so both
        // records are needed. The level's row is just checked for being there.
        if (!row || !owned || !GunUpLevel->GetGunData(gun.gunLevel)) continue;
        battle.gunDataInfos.Add(
            place, {gun.gunSlot, gun.gunLevel, gun.gunID, GunAttributes(*row, gun.gunLevel, owned->gunAptitude)});
    }
    return battle;
}

bool IsSkipBattle(bool isShow) {
    // Having the entry is enough; its amount isn't read.
    if (UserModel::Instance().mProps.contains("SkipBattle")) return true;
    if (isShow) DialogManager::Instance().AddTipDialog("购买高级战令后解锁");
    return false;
}

// Trials of damage have one, too, but no screen pays it.
static bool IsDailyWaveReward(const std::pair<const int, bool>& day) {
    auto* trial = Dungeon->GetDungeonData(day.first);
    return day.second && trial && DungeonsType(trial->Type) == DungeonsType::WavesType;
}

int GetDungeonEntriesLeft(DungeonsType type) {
    auto* row = DungeonType->GetDungeonTypeTypeData(int(type));
    auto* dungeon = UserModel::Instance().mDungeonInfos.Find(int(type));
    // A missing row counts as no limit, too. Adding to this value would overflow, as it is the
    // largest int.
    if (!row || row->EntryTimes <= 0) return std::numeric_limits<int>::max();
    // No record means no trial begun: an EntryTimes of 3 then leaves 3, and after one trial 2.
    return row->EntryTimes - (dungeon ? dungeon->entryTimes : 0);
}

bool IsShowRedDungeons(DungeonsType type) {
    auto& player = UserModel::Instance();
    auto* row = DungeonType->GetDungeonTypeTypeData(int(type));
    auto* dungeon = player.mDungeonInfos.Find(int(type));
    // The unlock level must lie behind the player: with an UnlockLevelID of 10, the dungeon opens
    // once mUnlcokLevelID is 11.
    bool isOpen = row && row->UnlockLevelID < player.mUnlcokLevelID;
    switch (type) {
        case DungeonsType::DemageType:
            // isOpen has to come first, as it also proves that row isn't null.
            return isOpen && dungeon && dungeon->entryTimes < row->EntryTimes;
        case DungeonsType::WavesType:
            // Players who have never tried it are invited, even while it is locked.
            return (dungeon && dungeon->unlockDiff == 1 && dungeon->waveTimes == 0) ||
                   (isOpen && std::ranges::any_of(player.mDungeonRewardInfos, IsDailyWaveReward));
        default:
            return false;
    }
}

}  // namespace GameFunction

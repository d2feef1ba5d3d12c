/*
 * Checks how the player's record, the ship's finished attributes and the static tables are
 * combined into the data of a battle, and when dungeons show a red dot or a battle may be skipped.
 * The record holds broken entries on purpose, with ids and levels the tables lack, and the battle
 * must leave them out without failing. Bonuses come from several places at once, so each expected
 * number is a small sum over the tables in the constructor.
 */
#include "rules/BattleData.h"

#include "RulesTest.h"
#include "StaticData/StaticDungeon.h"
#include "StaticData/StaticDungeonType.h"
#include "StaticData/StaticFleetTech.h"
#include "StaticData/StaticGunAptitudeScore.h"
#include "StaticData/StaticGunTechnology.h"
#include "StaticData/StaticGunType.h"
#include "StaticData/StaticGunUpLevel.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticHeroUpLevel.h"
#include "StaticData/StaticSkill.h"

namespace {

using enum AttributeType;

class BattleDataTest : public RulesTest {
  protected:
    // Some gaps matter to the tests: there is no skill named "lost skill", no gun named "lost
    // gun", and no level 99 for guns or heroes. The powder technology has gun type -1 and still
    // reaches the cannon, which is of type 1.
    BattleDataTest()
        : RulesTest(
              {{"CSV/GunType.csv",
                TableText<Static_GunType_t>({"ID|GunType|MaxAptitude|HurtRation|CritRatio|CritMultiply|MaxBulletCount",
                                             "cannon|1|100|2|0.25|2|7"})},
               {"CSV/GunUpLevel.csv", TableText<Static_GunUpLevel_t>({"ID|BaseHurt", "0|0", "1|20"})},
               {"CSV/GunAptitudeScore.csv", TableText<Static_GunAptitudeScore_t>({"ID|Stage", "1|0"})},
               {"CSV/GunTechnology.csv",
                TableText<Static_GunTechnology_t>({"GunId|UnlockGunAptitudeScoreID|AttributeTypes|AttributeValues",
                                                   "cannon|1|6018;6026;501;209|100;0.5;9;1"})},
               {"CSV/FleetTech.csv",
                TableText<Static_FleetTech_t>(
                    {"TechID|TechLevel|GunType|AttributeType|AttributeValue", "powder|1|-1|6027|1"})},
               {"CSV/Hero.csv", TableText<Static_Hero_t>(
                                    {"ID|HeroTypeID|Skill1", "Ann1|Ann|aim", "Bob1|Bob|aim", "Cat1|Cat|lost skill"})},
               {"CSV/HeroUpLevel.csv",
                TableText<Static_HeroUpLevel_t>({"LevelID|SkillHarmUp|SkillTreatUp", "1|4|2", "2|8|3"})},
               {"CSV/Skill.csv", TableText<Static_Skill_t>({"SkillID", "aim"})},
               {"CSV/Dungeon.csv", TableText<Static_Dungeon_t>({"ID|Type", "1|1", "2|1", "3|2"})},
               {"CSV/DungeonType.csv",
                TableText<Static_DungeonType_t>({"Type|EntryTimes|UnlockLevelID", "1|0|5", "2|3|5"})}},
              StaticDataInterface::GunType, StaticDataInterface::GunUpLevel, StaticDataInterface::GunAptitudeScore,
              StaticDataInterface::GunTechnology, StaticDataInterface::FleetTech, StaticDataInterface::Hero,
              StaticDataInterface::HeroUpLevel, StaticDataInterface::Skill, StaticDataInterface::DungeonType,
              StaticDataInterface::Dungeon) {
        // The ship's attributes are set directly, so no test depends on how they are worked out.
        // MaxHp arrives in the battle as Hp, and AvoidInjury as CommonDamageReduce.
        RunningManager::Instance().mShipFinialAttribute = {
            {MaxHp, 500}, {AvoidInjury, 0.1f}, {GunDamage, 0.5f}, {SkillDamage, 0.5f}, {HeroCritProbability, 0.2f}};
    }
};

TEST_F(BattleDataTest, HoldsTheShipItsGunsAndTheSailorsOnDeck) {
    auto& player = User();
    for (auto [uid, id, level] : {std::tuple{1, "Ann1", 2}, {2, "Bob1", 1}, {3, "Cat1", 1}, {4, "Ann1", 99}})
        player.mMyHeroInfos[uid] = MyHeroInfo{{uid, id, level}};
    // Only slot 1 can be used: the gun in slot 2 is in no table, and slot 3 has a level without a
    // row.
    player.mGunSlotInfos = {{1, {1, 1, "cannon"}}, {2, {2, 1, "lost gun"}}, {3, {3, 99, "cannon"}}};
    player.mMyGunInfos["cannon"] = MyGunInfo{{"cannon", 10}};
    player.mFleetSlotInfos[1].technologyInfos["powder"].technologyLevel = 1;

    auto battle = GameFunction::GetBattleData(1005, BattleType::Challenge);
    EXPECT_TRUE(battle.heroDataInfos.empty()) << "no deck, no crew";
    EXPECT_EQ(battle.levelID, 1005);
    EXPECT_EQ(battle.battleType, BattleType::Challenge);
    EXPECT_EQ(battle.shipAttributes.at(Hp), 500);
    EXPECT_EQ(battle.shipAttributes.at(CommonDamageReduce), 0.1f);

    ASSERT_EQ(battle.gunDataInfos.size(), 1u);
    // This reference points into battle, which is assigned anew further down, so it must not be
    // used after that.
    auto& gun = battle.gunDataInfos.at(1).attributes;
    EXPECT_EQ(gun.at(GunMaxBulletNum), 7);
    // Base damage 20 at level 1, times the cannon's ratio 2, times its aptitude 10, times 1 + 0.5
    // from the ship, is 600. The technology's 100 is added after the multiplication, which gives
    // 700.
    EXPECT_EQ(gun.at(GunDamage), 20 * 2 * 10 * 1.5f + 100);
    // 0.25 from the gun type and 0.5 from the technology; the 9 in the same row is not added.
    EXPECT_EQ(gun.at(CritProbability), 0.75f) << "a bonus of its own does not count";
    // The cannon's own 2 and 1 from the powder technology.
    EXPECT_EQ(gun.at(CritDamageAddition), 3);
    EXPECT_EQ(gun.at(BulletCreateNumAddition), 1);

    // Five are listed and three remain: 77 is not in the record, and sailor 4 has a level without
    // a row. Sailor 3 stays, though her skill is unknown.
    player.mShipBuildInfos[ShipBuildType::Deck] = {ShipBuildType::Deck, 1, {}, {3, 1, 2, 4, 77}};
    battle = GameFunction::GetBattleData(1005, BattleType::LevelId);
    ASSERT_EQ(battle.heroDataInfos.size(), 3u) << "77 is nobody, and there is no level 99";
    auto& ann = battle.heroDataInfos.at(1);
    EXPECT_EQ(ann.career, HeroJobType::Gunner);
    // Level 2 gives 8, raised by the ship's skill damage of 0.5 to 12. Healing grows the same way,
    // from 3 to 4.5.
    EXPECT_EQ(ann.attributes.at(Attack), 12);
    EXPECT_EQ(ann.attributes.at(HealingPower), 4.5f);
    EXPECT_EQ(ann.attributes.at(CritProbability), 0.2f);
    // Two sailors share "aim", which is held once under its id, and the unknown skill is left out.
    ASSERT_EQ(battle.skillDataInfos.size(), 1u);
    EXPECT_EQ(battle.skillDataInfos.at("aim").skillID, "aim");
}

TEST_F(BattleDataTest, TrialsCallForThePlayer) {
    // Both types open at level 5, which takes a passed value of 6; with 5 even a waiting reward
    // shows no dot. For the damage type the third number is compared with the 3 entries allowed: 2
    // still calls for the player, 3 does not.
    struct {
        DungeonsType type;
        int passed;
        DungeonInfo dungeon;
        bool reward, red;
    } cases[] = {
        {DungeonsType::DemageType, 6, {2, 1, 2}, false, true},
        {DungeonsType::DemageType, 6, {2, 1, 3}, false, false},
        {DungeonsType::DemageType, 5, {2, 1, 0}, false, false},
        {DungeonsType::WavesType, 6, {1, 1, 0, 0}, false, true},
        {DungeonsType::WavesType, 6, {1, 1, 0, 4}, false, false},
        {DungeonsType::WavesType, 6, {1, 2, 0, 0}, false, false},
        {DungeonsType::WavesType, 6, {1, 2, 0, 0}, true, true},
        {DungeonsType::WavesType, 5, {1, 2, 0, 0}, true, false},
        {DungeonsType::None, 6, {0, 1, 0, 0}, true, false},
    };
    // The loop takes references, because &c - cases gives a case's index only for an element of
    // the array itself.
    for (auto& c : cases) {
        User().mUnlcokLevelID = c.passed;
        User().mDungeonInfos = {{c.dungeon.typeID, c.dungeon}};
        // Dungeon 3 has a reward in each case but belongs to type 2, so it must not light the dot
        // for waves. The sixth case stays dark, and the seventh lights up only because the reward
        // of dungeon 2 is there.
        User().mDungeonRewardInfos = {{1, false}, {2, c.reward}, {3, true}};
        EXPECT_EQ(GameFunction::IsShowRedDungeons(c.type), c.red) << &c - cases;
    }
    EXPECT_FALSE(GameFunction::IsSkipBattle(false));
    EXPECT_EQ(Toasts(), "");
    EXPECT_FALSE(GameFunction::IsSkipBattle(true));
    EXPECT_EQ(Toasts(), "购买高级战令后解锁");
    // As with other props, the entry itself unlocks this, even with the value 0.
    User().mProps["SkipBattle"] = 0;
    EXPECT_TRUE(GameFunction::IsSkipBattle(true));
}

}  // namespace

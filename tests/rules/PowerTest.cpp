/*
 * Checks how fight power builds up from guns and crew, and the sums that feed it: gun attack,
 * bonuses from research, sailors and fleet technology, aptitudes of drawn guns and suits of ship
 * parts. The fixture swaps in tables of a few rows; the tests write guns, sailors or parts
 * straight into the player record and then call the rules. Expected values come from those rows,
 * so one changed cell can shift several tests.
 */
#include "rules/Power.h"

#include "RulesTest.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticFleetTech.h"
#include "StaticData/StaticGunAptitudeScore.h"
#include "StaticData/StaticGunTechnology.h"
#include "StaticData/StaticGunType.h"
#include "StaticData/StaticGunUpLevel.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticHeroUpLevel.h"
#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticShipPart.h"
#include "StaticData/StaticShipPartSuit.h"
#include "StaticData/StaticSkill.h"
#include "rules/Guns.h"

namespace {

using enum AttributeType;

class PowerTest : public RulesTest {
  protected:
    // A table given here needs two entries, its CSV in the map and its holder in the list after
    // it: the base constructor installs the files, then calls Init() on the listed holders.
    PowerTest()
        : RulesTest(
              {{"CSV/GunType.csv",
                TableText<Static_GunType_t>(
                    {"ID|GunType|Quality|MaxAptitude|BaseAptitude|AptitudeGroupUp|ChangeAptitudeGroupUp|HurtRation|"
                     "AttributeRatio|BulletCreateNumTest|BulletShapeTest|BulletContagionNumTest",
                     "cannon|1|107|100|10;12|1;2|5;6|2|1.5|3|0|0", "mortar|3|105|50|5;5|1;1|1;1|3|2|0|1.5|0",
                     "hose|2|106|50|5;5|1;1|1;1|3|2|0|0|4"})},
               {"CSV/GunUpLevel.csv",
                TableText<Static_GunUpLevel_t>({"ID|BaseHurt|Attribute", "0|0|0", "1|20|10", "2|30|100"})},
               {"CSV/GunAptitudeScore.csv",
                TableText<Static_GunAptitudeScore_t>({"ID|Stage", "1|0", "2|0.5", "3|0.9"})},
               {"CSV/GunTechnology.csv",
                TableText<Static_GunTechnology_t>(
                    {"GunId|UnlockGunAptitudeScoreID|AttributeTypes|AttributeValues|AttributeRatio",
                     "cannon|2|20901;20902|1;1|2", "cannon|3|20901|5|3", "mortar|1|21001|0|1"})},
               {"CSV/Hero.csv",
                TableText<Static_Hero_t>({"ID|HeroTypeID|Quality|Skill2", "Ann1|Ann|103|aim", "Bob1|Bob|105|splash"})},
               {"CSV/HeroUpLevel.csv", TableText<Static_HeroUpLevel_t>({"LevelID|SkillHarmUp", "1|4", "2|8"})},
               {"CSV/Skill.csv", TableText<Static_Skill_t>({"SkillID|Career|GunType|AttributeType|AttributeValue",
                                                            "aim|99|-1|20902;20903|2;0.5", "splash|99|3|21001|2"})},
               {"CSV/ShipBuild.csv", TableText<Static_ShipBuild_t>({"BuildTypeId|Level|Job", "1|1|99", "8|1|3"})},
               {"CSV/FleetTech.csv",
                TableText<Static_FleetTech_t>({"TechID|TechLevel|GunType|AttributeType|AttributeValue",
                                               "powder|2|-1|101|3", "fuses|1|3|101;102|4;5"})},
               {"CSV/ShipPart.csv",
                TableText<Static_ShipPart_t>({"PartID|SuitId|QualityLevel", "head|whale|1", "head|whale|2",
                                              "body|whale|1", "body|whale|2", "tail|whale|2", "wheel|crab|2"})},
               {"CSV/ShipPartSuit.csv",
                TableText<Static_ShipPartSuit_t>(
                    {"SuitID|QualityLevel|AttributeType|AttributeValue", "whale|2;3|20103|0.25;0.5"})},
               {"CSV/Config.csv", TableText<Static_Config_t>(
                                      {"Key|Value", "GunPowerRatio|2", "HeroPowerRatio|10", "HeroSkillPowerRatio|3"})}},
              StaticDataInterface::GunType, StaticDataInterface::GunUpLevel, StaticDataInterface::GunAptitudeScore,
              StaticDataInterface::GunTechnology, StaticDataInterface::Hero, StaticDataInterface::HeroUpLevel,
              StaticDataInterface::Skill, StaticDataInterface::ShipBuild, StaticDataInterface::FleetTech,
              StaticDataInterface::ShipPart, StaticDataInterface::ShipPartSuit, StaticDataInterface::Configs) {}

    static void OwnGun(const std::string& id, int aptitude) { User().mMyGunInfos[id] = MyGunInfo{{id, aptitude}}; }
    // The uid goes both into the heroes and into the cabin's crew, which is how the two records
    // are joined. The cabin gets level 1 because ShipBuild has no rows for other levels.
    static void Sailor(int64_t uid, const std::string& heroID, int level, ShipBuildType cabin) {
        User().mMyHeroInfos[uid] = MyHeroInfo{{uid, heroID, level}};
        auto& build = User().mShipBuildInfos[cabin];
        build.buildTypeID = cabin, build.buildLevel = 1;
        build.heroUIDs.push_back(uid);
    }
    static float Power(int place = -1, const std::string& gun = "") {
        return GameFunction::GetShipFightPower(place, gun);
    }
    static std::string Text(const AttributeMap& attributes) {
        std::string text;
        for (auto& [type, value] : attributes) text += fmt::format("{}:{} ", int(type), value);
        return text;
    }
};

TEST_F(PowerTest, IsMadeOfHullGunsAndCrew) {
    float hull = Power();
    OwnGun("cannon", 10);
    User().mGunSlotInfos[1] = {1, 1, "cannon"};
    User().mGunSlotInfos[2] = {2, 2, ""};
    float gunDamage = 1 + RunningManager::Instance().GetShipAttribute(GunDamage);
    float skillDamage = 1 + RunningManager::Instance().GetShipAttribute(SkillDamage);
    // The value is slot attribute * gun ratio * aptitude * grade ratio, summed over the slots; the
    // 2 is GunPowerRatio. A cannon of aptitude 10 on level 1 gives 10 * 1.5 * 10 = 150, so 300
    // before gunDamage.
    auto expectGuns = [&](float value, float power) { EXPECT_NEAR(power - hull, value * 2 * gunDamage, 1); };
    expectGuns(10 * 1.5f * 10, Power());
    OwnGun("cannon", 50);  // half of what it can be: the next grade doubles it
    expectGuns(10 * 1.5f * 50 * 2, Power());
    // Tried out in other places; a gun that the player doesn't have counts as the plainest of its kind.
    expectGuns(10 * 1.5f * 50 * 2 + 100 * 2, Power(2, "mortar"));
    // The mortar replaces the cannon here, so the cannon's 1500 drops out of the sum. Place 3
    // below has no slot, and trying a gun there changes nothing.
    expectGuns(10 * 2, Power(1, "mortar"));
    expectGuns(10 * 1.5f * 50 * 2, Power(3, "mortar"));

    User().mGunSlotInfos.clear();
    Sailor(1, "Ann1", 2, ShipBuildType::Deck);
    Sailor(2, "Bob1", 1, ShipBuildType::Deck);
    Sailor(3, "Bob1", 1, ShipBuildType::Food);  // a cook doesn't fight
    // Ann1 at level 2 brings SkillHarmUp 8, Bob1 at level 1 brings 4; 10 is HeroPowerRatio. That
    // makes about 253.3 before skillDamage.
    EXPECT_NEAR(Power() - hull, 10 * (8 * 3 + 4 / 3.f) * skillDamage, 1);
}

TEST_F(PowerTest, AttackOfAGun) {
    // Level 2 has BaseHurt 30, so 30 * 10 * HurtRation 2 = 600. Level 0 has BaseHurt 0 and still
    // gives 10 * 2, while a level without a row or an unknown gun gives 0.
    EXPECT_EQ(GameFunction::GetGunAttack("cannon", 0, 10, true), 20);
    EXPECT_EQ(GameFunction::GetGunAttack("cannon", 2, 10, true), 600);
    EXPECT_EQ(GameFunction::GetGunAttack("cannon", 9, 10, true), 0);
    EXPECT_EQ(GameFunction::GetGunAttack("spoon", 1, 10, true), 0);
}

TEST_F(PowerTest, GunsGainFromGradeCrewAndResearch) {
    EXPECT_EQ(Text(GameFunction::GetGunTechnologyAttribute("cannon")), "") << "not owned";
    OwnGun("cannon", 50);
    // 50 of at most 100 scores 0.5 and reaches grade 2; 95 reaches grade 3. The higher row
    // replaces the lower one: 20901 becomes 5, not 6, and 20902 is gone.
    EXPECT_EQ(Text(GameFunction::GetGunTechnologyAttribute("cannon")), "20901:1 20902:1 ");
    OwnGun("cannon", 95);
    EXPECT_EQ(Text(GameFunction::GetGunTechnologyAttribute("cannon")), "20901:5 ");

    Sailor(1, "Ann1", 1, ShipBuildType::Deck);
    Sailor(2, "Ann1", 1, ShipBuildType::Deck);
    Sailor(3, "Ann1", 1, ShipBuildType::Food);  // not their job
    Sailor(4, "Bob1", 1, ShipBuildType::Deck);
    // Two Ann1 on deck add up to 2 * 2 and 2 * 0.5. GunType -1 lets her skill reach both guns,
    // whereas Bob1's is for type 3, the mortar.
    EXPECT_EQ(Text(GameFunction::GetGunAttributeByHeroSkill("cannon")), "20902:4 20903:1 ");
    EXPECT_EQ(Text(GameFunction::GetGunAttributeByHeroSkill("mortar")), "20902:4 20903:1 21001:2 ");

    User().mFleetSlotInfos[4].technologyInfos["powder"].technologyLevel = 2;
    User().mFleetSlotInfos[5].technologyInfos["fuses"].technologyLevel = 1;
    // Technologies in different fleet slots add up: for 101 the mortar gets 3 + 4. An unknown gun
    // gets nothing, not even from powder with its GunType -1.
    EXPECT_EQ(Text(GameFunction::GetGunAttributeByFleetDevelopShip("cannon")), "101:3 ");
    EXPECT_EQ(Text(GameFunction::GetGunAttributeByFleetDevelopShip("mortar")), "101:7 102:5 ");
    EXPECT_EQ(Text(GameFunction::GetGunAttributeByFleetDevelopShip("spoon")), "");
}

TEST_F(PowerTest, WhatMakesAGunSpecial) {
    OwnGun("cannon", 95);
    // Each gun fills one of the three bullet columns, and that one picks the label. The cannon's 3
    // bullets gain 5 from its grade 3 research. The Chinese labels rely on RulesTest setting the
    // language to CN.
    struct {
        const char *gun, *label, *text;
        float value;
    } cases[] = {
        {"cannon", "子弹数量:", "8", 3 + 5}, {"mortar", "伤害范围:", "100%", 100}, {"hose", "弹射次数:", "4", 4}};
    for (auto& c : cases) {
        auto lines = GameFunction::GetGunSpecailAttrName(c.gun);
        ASSERT_EQ(lines.size(), 1u) << c.gun;
        EXPECT_EQ(lines.at(c.label).showValue, c.text);
        EXPECT_EQ(lines.at(c.label).attributeValue, c.value);
    }
    // Bob1 adds 2 to attribute 21001, so the range grows from 1 to 1 + 2. He boards after the loop
    // because that expects the plain 100%.
    Sailor(1, "Bob1", 1, ShipBuildType::Deck);
    EXPECT_EQ(GameFunction::GetGunSpecailAttrName("mortar").at("伤害范围:").showValue, "300%");
    EXPECT_TRUE(GameFunction::GetGunSpecailAttrName("spoon").empty());
}

TEST_F(PowerTest, DrawnGunsGetBetterUpToTheirBest) {
    // A hundred draws make it all but certain that both ends of the span turn up. Drawing must not
    // store the new aptitude, or the spans would climb with each pass.
    auto range = [](const std::string& gun, bool refresh) {
        int least = 1000, most = 0;
        for (int i = 0; i < 100; ++i) {
            int aptitude = GameFunction::GetGunBaseInfoByGunId(gun, refresh, false)->gunAptitude;
            least = std::min(least, aptitude), most = std::max(most, aptitude);
        }
        return std::pair(least, most);
    };
    EXPECT_EQ(range("cannon", false), std::pair(10, 12));
    OwnGun("cannon", 20);
    // An owned gun gains 1 to 2 from AptitudeGroupUp, or 5 to 6 from ChangeAptitudeGroupUp on a
    // refresh. From 99 a refresh would pass 100, so MaxAptitude caps it.
    EXPECT_EQ(range("cannon", false), std::pair(21, 22));
    EXPECT_EQ(range("cannon", true), std::pair(25, 26));
    OwnGun("cannon", 99);
    EXPECT_EQ(range("cannon", true), std::pair(100, 100));
    EXPECT_EQ(GameFunction::GetGunBaseInfoByGunId("mortar", false, true)->gunAptitude, 50);
    EXPECT_FALSE(GameFunction::GetGunBaseInfoByGunId("spoon", false, true));
}

TEST_F(PowerTest, ThreePartsMakeASuit) {
    auto wear = [](ShipPartType place, const std::string& id, int level) {
        User().mNewShipPartInfos[id] = {id, level};
        User().mNewWearShipPartInfos[place] = {place, id};
    };
    wear(ShipPartType::ShipHead, "head", 2);
    wear(ShipPartType::ShipBody, "body", 2);
    EXPECT_FALSE(GameFunction::GetShipPartSuitData());
    wear(ShipPartType::ShipTail, "wheel", 2);
    EXPECT_FALSE(GameFunction::GetShipPartSuitData());
    // The wheel filled the third place but belongs to the crab suit. With the tail, all three are
    // whale at level 2, which picks the first value of the row, 0.25.
    wear(ShipPartType::ShipTail, "tail", 2);
    auto suit = GameFunction::GetShipPartSuitData();
    ASSERT_TRUE(suit);
    EXPECT_EQ(suit->suitID, "whale");
    EXPECT_EQ(suit->qualityLevel, 2);
    EXPECT_EQ(Text(suit->attributes), "20103:0.25 ");
    wear(ShipPartType::ShipBody, "body", 1);  // the lowest decides, and gives nothing yet
    EXPECT_FALSE(GameFunction::GetShipPartSuitData());
    // Parts count when owned, worn or not: the last 2 is the wheel that the tail replaced.
    EXPECT_EQ(GameFunction::GetShipPartAllLevel(), 2 + 1 + 2 + 2);
}

}  // namespace

/*
 * Checks the rules of the fleet: scores, production, recruiting, time props, building and
 * supervisors. The fixture replaces the static tables with a few short rows, so that the expected
 * numbers can be worked out by hand from them. The tests then change the player's slots, props and
 * levels and ask the rules again, often step by step, so the order of the lines within a test
 * matters.
 */
#include "rules/Fleet.h"

#include "RulesTest.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticDispatchLand.h"
#include "StaticData/StaticFleetBuild.h"
#include "StaticData/StaticFleetMaker.h"
#include "StaticData/StaticFleetShip.h"
#include "StaticData/StaticFleetSkin.h"
#include "StaticData/StaticFleetSlotLevel.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticHeroCard.h"
#include "StaticData/StaticJob.h"
#include "StaticData/StaticProp.h"
#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticSkill.h"
#include "StaticData/StaticTask.h"

namespace {

using namespace GameFunction;

class FleetTest : public RulesTest {
  protected:
    // Slot 1 makes 120 Wood a minute in rounds of 30 seconds and stores 100. Ann's abilities are
    // 10 + 20 + 20 = 50, which at the Gain of 0.01 for job 16 makes 0.5, and at 0.02 for job 20
    // makes 1. Most of the expected numbers below come from these rows.
    FleetTest()
        : RulesTest(
              {{"CSV/FleetBuild.csv",
                TableText<Static_FleetBuild_t>(
                    {"SlotId|Level|BuildType|BuildChildType|Job|BuildTime|UnlcokFleetLevel|UseGoodsIDs|UseGoodsCounts|"
                     "Parameter1|Parameter2|Parameter3|Parameter4|Parameter5",
                     "1|0|1|1|16|100|1|Gold|10|||||", "1|1|1|1|16|100|1|Gold|10|Wood|120|100|30|",
                     "2|1|2|0|17|0|1|||1|4|600|1|", "3|1|3|0|18|0|1|||0.5|1|||", "4|0|5|0|20|0|3|||||||",
                     "4|1|5|0|20|0|1|||3|rope;sail||tar|", "7|1|7|0|22|0|1||||900|5|103;105|0;1",
                     "11|1|11|0|0|0|1|||||||"})},
               {"CSV/FleetMaker.csv", TableText<Static_FleetMaker_t>({"FormulasID|MakeTime", "rope|100"})},
               {"CSV/FleetShip.csv", TableText<Static_FleetShip_t>({"ID|Score|Skill", "sloop|100|keel", "brig|50|"})},
               {"CSV/FleetSlotLevel.csv", TableText<Static_FleetSlotLevel_t>({"Level|AttributeValues", "1|0.5"})},
               {"CSV/FleetSkin.csv", TableText<Static_FleetSkin_t>({"ID", "red"})},
               {"CSV/FleetOverwatchLevel.csv",
                TableText<Static_FleetOverwatchLevel_t>({"ID|Bonus|LevelUpExp|InspiritTime|InspiritExp|ADTime|ADExp",
                                                         "1|0.25|100|60|10|120|20", "2|0.5|200|61|11|121|21"})},
               {"CSV/DispatchLand.csv", TableText<Static_DispatchLand_t>({"LevelId|Time", "501|300"})},
               {"CSV/Skill.csv", TableText<Static_Skill_t>(
                                     {"SkillID|GunType|AttributeType|AttributeValue", "keel|2|101;102;101|1;5;2"})},
               {"CSV/Job.csv", TableText<Static_Job_t>({"JobId|NeedAttrType|Gain", "16|10|0.01", "20|10|0.02"})},
               {"CSV/Hero.csv",
                TableText<Static_Hero_t>({"ID|HeroTypeID|Quality|Gunnery|Craft|Wisdom", "Ann1|Ann|105|10|20|20"})},
               {"CSV/HeroCard.csv", TableText<Static_HeroCard_t>({"DropID|HeroTypeID|CostHeroBadgeCount", "a|Ann|1"})},
               {"CSV/Task.csv", TableText<Static_Task_t>({"ID|CompleteNumber", "t|5"})},
               {"CSV/Prop.csv", TableText<Static_Prop_t>({"Id|Type|Parameter", "Gold|1|", "MinTimeProp|1|3600",
                                                          "VipBuildTimeDown|1|-0.2", "BuildQueueUp|1|1"})},
               {"CSV/ShipBuild.csv",
                TableText<Static_ShipBuild_t>({"BuildTypeId|Level|AttributeTypes|AttributeValues", "1|1|700503|0.5"})},
               {"CSV/Config.csv", TableText<Static_Config_t>({"Key|Value", "FleetBuildMaxCount|1"})}},
              StaticDataInterface::FleetBuild, StaticDataInterface::FleetMaker, StaticDataInterface::FleetShip,
              StaticDataInterface::FleetSlotLevel, StaticDataInterface::FleetSkin,
              StaticDataInterface::FleetSupervisorLevel, StaticDataInterface::DispatchLand, StaticDataInterface::Skill,
              StaticDataInterface::Job, StaticDataInterface::Hero, StaticDataInterface::HeroCard,
              StaticDataInterface::Task, StaticDataInterface::Props, StaticDataInterface::ShipBuild,
              StaticDataInterface::Configs) {
        // These are the slots in the table, all at level 1 and without a hero. Tests that need Ann
        // post her themselves, by her number 5.
        for (int id : {1, 2, 3, 4, 7, 11}) User().mFleetSlotInfos[id] = {id, 1};
        User().mMyHeroInfos[5] = MyHeroInfo{{5, "Ann1", 1}};
    }
    // Throws for a slot that the fixture didn't make, where operator[] would quietly add one.
    static FleetSlotInfo& Slot(int id) { return User().mFleetSlotInfos.at(id); }
};

TEST_F(FleetTest, ShipsScoreMoreWhereTheyServe) {
    EXPECT_EQ(GetFleetShipScore("sloop"), 100);
    EXPECT_EQ(GetFleetShipScore("nonsense"), 0);
    Slot(1).fleetShipID = "sloop";
    // The slot's level adds 0.5 to the sloop's 100.
    EXPECT_EQ(GetFleetShipScore("sloop"), 150);
    Slot(1).heroUId = 5;
    // The hero multiplies what the slot has made of it: 100 * 1.5 * 1.5 = 225. Adding the two
    // shares would give 200.
    EXPECT_EQ(GetFleetShipScore("sloop"), 225) << "abilities of 50 at 0.01 each";
    Slot(2).fleetShipID = "brig";
    // The brig has no hero, so 50 * 1.5 = 75 joins the sloop's 225.
    EXPECT_EQ(GetFleetShipTotalScore(), 300);

    // The keel names attribute 101 twice, and 1 + 2 = 3; the 5 belongs to 102 and stays out. The
    // skill is for one type of gun, so the other type gets 0.
    EXPECT_EQ(GetFleetAttributeInfo(AttributeType::Attack, GunType::Elemental), 3);
    EXPECT_EQ(GetFleetAttributeInfo(AttributeType::Attack, GunType::Explosive), 0);
    EXPECT_EQ(GetHeroJobTypeByUid(5), HeroJobType::FleetWorkShip);
    Slot(11).heroUId = 5;
    EXPECT_EQ(GetHeroJobTypeByUid(5), HeroJobType::None);
    // Here -1 stands for any child type. Slot 1 has child type 1 and level 1, so asking for 2 in
    // either place finds nothing.
    EXPECT_EQ(GetFleetShipByKind(FleetShipKind::Work, -1, 1), 1);
    EXPECT_EQ(GetFleetShipByKind(FleetShipKind::Work, 2, 1), 0);
    EXPECT_EQ(GetFleetShipByKind(FleetShipKind::Work, 1, 2), 0);
    // Slot 3 wears a skin that the table doesn't have, and such a skin counts as worn by nobody.
    Slot(1).skinID = Slot(2).skinID = "red", Slot(3).skinID = "lost";
    EXPECT_EQ(GetFleetSkinWearCount("red"), 2);
    EXPECT_EQ(GetFleetSkinWearCount("lost"), 0);
}

TEST_F(FleetTest, HeroesSpeedUpTheWork) {
    // Slot 3 is sent to island 3 of slot 2, which is land 501 with a Time of 300. Both entries are
    // needed before the way has a length.
    Slot(2).reconnaissanceIslands = {{3, 501}};
    Slot(3).dispatchInfo = {2, 3};
    // Each question is asked with no hero in the slots and then with Ann in all of them. A round
    // is 120 * 30 / 60 = 60 and becomes 90 with her 0.5. In the factory her share is 1, so the
    // time for rope is halved from 100 to 50.
    struct {
        const char* what;
        int64_t (*ask)();
        int64_t alone, withHero;
    } cases[] = {
        {"a round", [] { return GetFleetProduceCount(1, true, true); }, 60, 90},
        {"a minute", [] { return GetFleetProduceCount(1, false, true); }, 120, 180},
        {"storage", [] { return GetFleetProduceMaxCount(1); }, 100, 150},
        {"a round's time", [] { return GetFleetProduceCD(1); }, 30, 30},
        {"scouting", [] { return GetFleetProduceCD(2); }, 600, 400},
        {"the way", [] { return GetFleetProduceCD(3); }, 150, 120},
        {"making", [] { return GetFleetFactoryFormulaTime(4, "rope"); }, 100, 50},
        {"recruiting, which is not his job", [] { return GetFleetRecruitMaxTime(7); }, 900, 900},
        {"no such formula", [] { return GetFleetFactoryFormulaTime(4, "nonsense"); }, 0, 0},
        {"no such slot", [] { return GetFleetFactoryFormulaTime(9, "rope"); }, 0, 0},
    };
    // The hero numbers are set again for each case, as the case before leaves Ann in all the
    // slots.
    for (auto& c : cases) {
        for (auto& [id, slot] : User().mFleetSlotInfos) slot.heroUId = 0;
        EXPECT_EQ(c.ask(), c.alone) << c.what;
        for (auto& [id, slot] : User().mFleetSlotInfos) slot.heroUId = 5;
        EXPECT_EQ(c.ask(), c.withHero) << c.what;
    }
    // With Ann out of slot 1, the deck's 0.5 alone lifts 120 to 180.
    Slot(1).heroUId = 0;
    User().mShipBuildInfos[ShipBuildType::Deck] = {ShipBuildType::Deck, 1};
    // An experience of 100 is just enough for level 2, whose Bonus is 0.5. It doesn't count yet,
    // since the watch hasn't begun.
    Slot(11).supervisorInfo = {11, 100};
    EXPECT_EQ(GetFleetProduceCount(1, false, true), 180) << "the ship's own cabins help";
    Slot(11).supervisorInfo->execTask = TaskStatus::Pending;
    // The shares of the deck and the supervisor are added before they multiply: 120 * (1 + 0.5 +
    // 0.5) = 240, and not 120 * 1.5 * 1.5 = 270.
    EXPECT_EQ(GetFleetProduceCount(1, false, true), 240);
    EXPECT_EQ(GetFleetProduceCount(1, false, false), 180) << "a supervisor works only while the game runs";

    EXPECT_TRUE(GetIslandIsDispatching(2, 3));
    EXPECT_FALSE(GetIslandIsDispatching(2, 4));
    EXPECT_EQ(GetCurDispatchCount(), 1);
    // Once the island is gone there is no way to travel, and the time is 0 although slot 3 still
    // holds its dispatch.
    Slot(2).reconnaissanceIslands.clear();
    EXPECT_EQ(GetFleetProduceCD(3), 0);
}

TEST_F(FleetTest, RecruitsAreOwnedHeroesOfADrawnQuality) {
    EXPECT_EQ(GetFleetRecruitReward(7), "") << "nobody was sent for";
    // Slot 7 lists the qualities 103;105 beside 0;1, and Ann, the one hero in the tables, has 105.
    // The draw is random, so it is repeated to catch a result that comes up now and then.
    Slot(7).recruitInfo.emplace();
    // They have nobody of the other qualities that may come.
    for (int i = 0; i < 50; ++i) EXPECT_EQ(GetFleetRecruitReward(7), "Ann");
}

TEST_F(FleetTest, TimePropsFinishWork) {
    // There is work to shorten, but the answer never exceeds what the player owns.
    EXPECT_EQ(GetFleeWorkRealCostPropCount(1), 0) << "none in the hold";
    User().mProps["MinTimeProp"] = 5;
    // A prop covers 3600 seconds and a part of one costs a whole: 3601 needs 2. For 99999 seconds
    // it would take 28, but the player has 5. Time that has run out costs nothing.
    for (auto [seconds, props] : {std::pair{-1, 0}, {0, 0}, {1, 1}, {3600, 1}, {3601, 2}, {99'999, 5}}) {
        Slot(1).upLevelDownTime = seconds;
        EXPECT_EQ(GetFleetUplevelRealCostPropCount(1), props) << seconds;
    }
    // A storage of 100 fills in two rounds of 60, which is 60 seconds and so one prop.
    EXPECT_EQ(GetFleeWorkRealCostPropCount(1), 1) << "two rounds of half a minute";
    Slot(1).produceCount = 100;
    EXPECT_EQ(GetFleeWorkRealCostPropCount(1), 0) << "the storage is full";
    // The list has one entry, so the indexes -1 and 1 lie outside it and must give 0.
    Slot(4).factoryFormulaList = {{4, "rope", 100}};
    for (auto [index, props] : {std::pair{-1, 0}, {0, 1}, {1, 0}})
        EXPECT_EQ(GetFleeMakeRealCostPropCount(4, index), props) << index;
    // 3701 seconds are just over one prop's worth. The same slot has no trade running, and slot 99
    // doesn't exist, so both of those cost 0.
    Slot(7).recruitInfo = {TaskStatus::Pending, 100, 3701};
    EXPECT_EQ(GetFleeRecruitRealCostPropCount(7), 2);
    EXPECT_EQ(GetFleeTradeRealCostPropCount(7), 0);
    EXPECT_EQ(GetFleetUplevelRealCostPropCount(99), 0);
}

TEST_F(FleetTest, ARedDotWhenSomethingCanBeRaised) {
    // Level 0 puts both slots before a row that can be raised: slot 1 costs 10 Gold, and slot 4 is
    // free but asks for fleet level 3.
    Slot(1).level = Slot(4).level = 0;
    EXPECT_FALSE(IsFleetBuildRedTip()) << "no gold for slot 1, and slot 4 opens later";
    User().mProps["Gold"] = 10;
    EXPECT_TRUE(IsFleetBuildRedTip());
    // Slot 1 is being built now, so it can't be raised again and also takes up the one place in
    // the queue.
    Slot(1).upLevelStatus = FleetShipStatus::Pending;
    EXPECT_FALSE(IsFleetBuildRedTip());
    // Slot 4 would be open by now, but slot 1 still fills the queue, whose length in Config is 1.
    User().mFleetLevel = 3;
    EXPECT_FALSE(IsFleetBuildRedTip()) << "nobody is free to build";

    EXPECT_FALSE(IsCanFleetBuild(true));
    EXPECT_EQ(Toasts(), "建筑队列已达上限");
    // A count of 0 is enough: the privilege counts once its entry is there, and its Parameter of 1
    // makes room for a second building.
    User().mProps["BuildQueueUp"] = 0;
    EXPECT_TRUE(IsCanFleetBuild(true));
    EXPECT_TRUE(IsFleetBuildRedTip());
    EXPECT_FALSE(BuildingPropsEnough(99));
    EXPECT_EQ(Toasts(), "不存在的槽位id:99");

    EXPECT_EQ(GetFleetSlotUplevelRealTime(1, 0), 100);
    // Again an entry with count 0 works, and -0.2 takes 100 seconds down to 80.
    User().mProps["VipBuildTimeDown"] = 0;
    EXPECT_EQ(GetFleetSlotUplevelRealTime(1, 0), 80);

    // The task "lost" isn't in the table and must not hold the level back, so "t" alone decides,
    // at 5 of 5.
    User().mFleetLevelTaskInfos = {{"t", {"t", 4, TaskStatus::Pending}}, {"lost", {"lost"}}};
    EXPECT_FALSE(FleetLevelTaskIsComplete());
    User().mFleetLevelTaskInfos["t"].times = 5;
    EXPECT_TRUE(FleetLevelTaskIsComplete());
}

TEST_F(FleetTest, SupervisorsRiseByTheirExperience) {
    EXPECT_EQ(GetFleetSupervisorData(99), nullptr);
    // Without any supervisorInfo the slot counts as level 1.
    EXPECT_EQ(GetFleetSupervisorData(11)->ID, 1);
    // The experience is a running total: level 1 uses up 100 of the 130, which leaves 30 within
    // level 2.
    Slot(11).supervisorInfo = {11, 130};
    EXPECT_EQ(GetFleetSupervisorData(11)->ID, 2);
    EXPECT_EQ(GetFleetSupervisorCurExp(11), 30);
    // The second argument chooses the column and the level chooses the row: 2 reads ADTime and
    // ADExp, 1 reads InspiritTime.
    EXPECT_EQ(GetFleetSupervisorTime(11, 2), 121);
    EXPECT_EQ(GetFleetSupervisorTime(11, 1), 61);
    EXPECT_EQ(GetFleetSupervisorAddExp(11, 2), 21);
    // The top is reached when both levels are filled, at 100 + 200 = 300.
    EXPECT_FALSE(FleetSuperbisorIsMaxLevel(299));
    EXPECT_TRUE(FleetSuperbisorIsMaxLevel(300));
}

}  // namespace

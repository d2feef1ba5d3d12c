/*
 * Checks how an event moves the tasks that wait for it. Some types add the event's amount, others
 * ignore it and measure the player's records afresh. The fixture puts each task into both the
 * challenge list and the fleet list; after an event, a helper reads what moved as text, demands
 * the same from both lists and sets them back to zero. The main task is kept apart from those
 * lists and has a test of its own.
 */
#include "rules/Tasks.h"

#include "RulesTest.h"
#include "StaticData/StaticFleetBuild.h"
#include "StaticData/StaticGunAptitudeScore.h"
#include "StaticData/StaticGunType.h"
#include "StaticData/StaticHero.h"

namespace {

using enum TaskType;

// The columns are the type of event, the condition it must meet, with -1 for no particular one,
// and the number at which progress stops. Several types have two or more rows that differ in
// condition, so a case shows both which tasks an event reaches and which it passes by.
class TasksTest : public RulesTest {
  protected:
    TasksTest()
        : RulesTest({{"CSV/Task.csv", TableText<Static_Task_t>({"ID|TaskType|CompleteCondition|CompleteNumber",
                                                                "gold|5|Gold|100",
                                                                "any|5|-1|100",
                                                                "chapter4|2|4|1",
                                                                "chapter5|2|5|1",
                                                                "login|6|-1|7",
                                                                "stars2|9|2|9",
                                                                "allStars|10|-1|99",
                                                                "level10|12|-1|10",
                                                                "Ann10|12|Ann|10",
                                                                "AnnStar|13|Ann|2",
                                                                "deck|14|1|9",
                                                                "nowhere|14|77|9",
                                                                "stage4|15|4|4",
                                                                "treasure|17|Lamp|9",
                                                                "guns|21|3|9",
                                                                "cabin8|26|8|9",
                                                                "cabin8b|26|8|9",
                                                                "room1|27|1|9",
                                                                "room3|27|3|9",
                                                                "room4|27|4|9",
                                                                "good gun|28|105|2",
                                                                "leaders|10002|-1|9",
                                                                "work|10101|2|9",
                                                                "wood|10121|1|9",
                                                                "allTech|10402|-1|99",
                                                                "powder|10403|powder|9"})},
                     {"CSV/Hero.csv",
                      TableText<Static_Hero_t>({"ID|HeroTypeID|Star", "Ann1|Ann|1", "Ann2|Ann|2", "Bob3|Bob|3"})},
                     {"CSV/GunType.csv", TableText<Static_GunType_t>({"ID|Quality|MaxAptitude", "cannon|105|10"})},
                     {"CSV/GunAptitudeScore.csv", TableText<Static_GunAptitudeScore_t>({"ID|Stage", "1|0", "2|0.5"})},
                     {"CSV/FleetBuild.csv",
                      TableText<Static_FleetBuild_t>({"SlotId|Level|BuildType|BuildChildType", "1|1|1|1", "2|2|1|2"})}},
                    StaticDataInterface::Task, StaticDataInterface::Hero, StaticDataInterface::GunType,
                    StaticDataInterface::GunAptitudeScore, StaticDataInterface::FleetBuild) {
        // The tasks enter the lists in table order, and the expected texts follow it: "gold"
        // before "any".
        for (auto* task : StaticDataInterface::Task->Rows()) {
            User().mAllChallengeTaskInfos[task->ID] = {task->ID, 0, TaskStatus::Pending};
            User().mFleetLevelTaskInfos[task->ID] = {task->ID, 0, TaskStatus::Pending};
        }
    }

    // The tasks that have moved since the last call, the same ones in each list: "gold 5 any 5"
    static std::string Moved() {
        // Resetting is part of reading: without it the progress of one case would show up in the
        // next.
        auto moved = [](auto& tasks) {
            std::string text;
            for (auto& [id, task] : tasks) {
                if (task.times != 0) text += fmt::format("{}{} {}", text.empty() ? "" : " ", id, task.times);
                task = {id, 0, TaskStatus::Pending};
            }
            return text;
        };
        std::string text = moved(User().mAllChallengeTaskInfos);
        // The call is needed for its reset as well as for the comparison.
        EXPECT_EQ(moved(User().mFleetLevelTaskInfos), text);
        return text;
    }
};

TEST_F(TasksTest, EventsCountOrMeasure) {
    auto& user = User();
    user.mUnlockChapterID = 5;
    user.mLoginDayCount = 5;
    user.mShipStage = 3;
    // Two heroes of the type Ann with 1 and 2 stars and one Bob with 3, at levels 10, 3 and 20.
    // The stars come from the hero table by ID.
    user.mMyHeroInfos = {{1, {{1, "Ann1", 10}}}, {2, {{2, "Ann2", 3}}}, {3, {{3, "Bob3", 20}}}};
    user.mShipBuildInfos[ShipBuildType::Deck].buildLevel = 6;
    user.mTreasureInfos["Lamp"].level = 4;
    // The second number is the gun's level: 2, 3 and 7.
    user.mGunSlotInfos = {{1, {1, 2}}, {2, {2, 3}}, {3, {3, 7}}};
    // An aptitude of 5 out of the gun's maximum of 10 is 0.5, just enough for the second row of
    // the score table.
    user.mMyGunInfos["cannon"].gunAptitude = 5;
    user.mFleetSlotInfos = {{1, {1, 1}}, {2, {2, 2}}};
    // Slot 1 alone gets a sailor, hence "leaders 1" below.
    user.mFleetSlotInfos[1].heroUId = 3;
    user.mFleetSlotInfos[1].technologyInfos["fuses"].technologyLevel = 3;
    user.mFleetSlotInfos[2].technologyInfos["powder"].technologyLevel = 4;
    // Worked examples: 500 gold stops at the task's 100. Chapter 5 being open means that chapter 4
    // is passed but 5 is not. Two heroes have at least 2 stars, and all stars together are 1 + 2 +
    // 3 = 6. Two guns have reached level 3. A reward event of 3 counts once, and one of 0 not at
    // all. A draw in room 3 serves the tasks for rooms 1 and 3 but not 4. The technology levels 3
    // and 4 add up to 7, while "powder" sees its own 4. A type without a task changes nothing.
    struct {
        TaskType type;
        int64_t times;
        const char *condition, *moved;
    } cases[] = {
        {PropsCount, 5, "-1", "any 5"},
        {PropsCount, 5, "Gold", "gold 5 any 5"},
        {PropsCount, 0, "Gold", ""},
        {PropsCount, 500, "Gold", "gold 100 any 100"},
        {ChapterID, 1, "-1", "chapter4 1"},
        {LoginDayCount, 1, "-1", "login 5"},
        {HeroStarCount, 1, "-1", "stars2 2"},
        {HeroAllStarCount, 1, "-1", "allStars 6"},
        {HeroIDUpLevelID, 1, "-1", "level10 10 Ann10 10"},
        {HeroIDUpStarID, 1, "-1", "AnnStar 2"},
        {ShipBuildUpLv, 1, "-1", "deck 6"},
        {ShipStage, 1, "-1", "stage4 3"},
        {TreasureIdUpStarID, 1, "Lamp", "treasure 4"},
        {TreasureIdUpStarID, 1, "Bowl", ""},
        {TreasureIdUpStarID, 0, "-1", "treasure 4"},
        {GunUpLvToLvCount, 0, "-1", "guns 2"},
        {ReceiveShipBuildRewardOnce, 3, "8", "cabin8 1 cabin8b 1"},
        {ReceiveShipBuildRewardOnce, 3, "9", ""},
        {ReceiveShipBuildRewardOnce, 0, "8", ""},
        {ExtractXGun, 2, "3", "room1 2 room3 2"},
        {GunPowerUpXQuality, 1, "-1", "good gun 2"},
        {FleetShipOnHeroCount, 1, "-1", "leaders 1"},
        {FleetWorkShipLevelCount, 1, "-1", "work 1"},
        {FleetWoodShipUpLevelCount, 1, "-1", "wood 1"},
        {FleetTecShipTecIdLevel, 1, "-1", "allTech 7"},
        {FleetTecShipTecTotalLevel, 1, "-1", "powder 4"},
        {GunTechnologyUplevelOnce, 1, "-1", ""},
        {TaskType(12345), 1, "-1", ""},
    };
    for (auto& c : cases) {
        // The event's condition is matched too: "Bowl" leaves the task for "Lamp" alone, while
        // "-1" makes it measure again.
        GameFunction::ExecTaskEvent(c.type, c.times, c.condition);
        EXPECT_EQ(Moved(), c.moved) << EnumName(c.type) << " " << c.condition;
    }
}

TEST_F(TasksTest, TheMainTaskIsOneOfThem) {
    User().mMainTaskID = "gold";
    GameFunction::ExecTaskEvent(PropsCount, 5, "Wood");
    // The event is about other goods than the task asks for, so the main task must stay where it
    // was.
    EXPECT_EQ(User().mMainTaskTimes, 0);
    GameFunction::ExecTaskEvent(PropsCount, 5, "Gold");
    EXPECT_EQ(User().mMainTaskTimes, 5);
    User().mMainTaskID = "chapter5";
    User().mUnlockChapterID = 5;
    // Called without an amount or a condition, which is enough for a type that measures. The times
    // still hold 5 from the gold task when the event comes, yet the status has to stay Pending,
    // because chapter 5 is open but not passed.
    GameFunction::ExecTaskEvent(ChapterID);
    EXPECT_EQ(User().mMainTaskStatus, TaskStatus::Pending);
}

}  // namespace

/*
 * Checks which rows the activity tables give for a day or round, above all beyond their last one.
 * The tables are made from lines of text with the column names first, except in the last test,
 * which loads one by way of a package and a test group.
 */
#include "EngineTest.h"
#include "StaticData/StaticFishTaskPointReward.h"
#include "StaticData/StaticFishing.h"
#include "StaticData/StaticOnlinePointTaskReward.h"
#include "StaticData/StaticSevenDayTaskReward.h"
#include "StaticData/StaticSignIn.h"
#include "TestPackage.h"
#include "TextTable.h"
#include "core/ABTestManager.h"

namespace {

class ActivityTables : public EngineTest {
  protected:
    // Joins the ids without a separator, which stays readable because they are single letters:
    // "de" means the rows d and e.
    static std::string Ids(const auto& rows) {
        std::string ids;
        for (auto* row : rows) ids += row->Id;
        return ids;
    }
};

TEST_F(ActivityTables, TheCalendarRepeatsItsLastWeek) {
    std::vector<std::string> days = {"DayIndex"};
    for (int day = 1; day <= 14; ++day) days.push_back(std::to_string(day));
    TextTable<StaticSignIn> calendar(days);
    // After day 14 the cells 8 to 14 come round again: 15 gives 8, 21 gives 14, and 22 gives 8
    // once more.
    struct {
        int day, cell;
    } cases[] = {{1, 1}, {14, 14}, {15, 8}, {20, 13}, {21, 14}, {22, 8}, {28, 14}, {29, 8}};
    for (auto [day, cell] : cases) EXPECT_EQ(calendar.GetSignInData(day)->DayIndex, cell) << day;

    // A week of seven cells that ends with 3 begins at -3. Day 4 is its fourth cell, 0, which has
    // no row, and day 7 is its last, 3.
    TextTable<StaticSignIn> shortOne = {"DayIndex", "1", "2", "3"};
    EXPECT_EQ(shortOne.GetSignInData(4), nullptr);
    EXPECT_EQ(shortOne.GetSignInData(7)->DayIndex, 3);
}

TEST_F(ActivityTables, ChallengesStayInTheirLastRound) {
    std::vector<std::string> rows = {"Id|Round|RequirePoint", "a|1|10", "b|1|90", "c|2|30", "d|3|20", "e|3|50"};
    TextTable<StaticSevenDayTaskReward> chests(rows);
    EXPECT_EQ(Ids(chests.GetTaskRewardByRound(1)), "ab");
    EXPECT_EQ(Ids(chests.GetTaskRewardByRound(2)), "c");
    EXPECT_EQ(Ids(chests.GetTaskRewardByRound(9)), "de");
    // The highest RequirePoint of the last round counts, not the 90 in round 1.
    EXPECT_EQ(chests.GetMaxPoint(), 50);
    EXPECT_EQ(TextTable<StaticOnlinePointTaskReward>(rows).GetMaxPoint(), 50);

    TextTable<StaticSevenDayTaskReward> none = {"Id"};
    EXPECT_TRUE(none.GetTaskRewardByRound(1).empty());
    EXPECT_EQ(none.GetMaxPoint(), 0);
}

TEST_F(ActivityTables, FishingBeginsAgainWithItsFirstRound) {
    TextTable<StaticFishTaskPointReward> chests = {"Id|Round", "a|1", "b|2", "c|2", "d|3"};
    // The index is the round. Round 0 gives the same as round 1, and after round 3 it starts over,
    // so round 5 gives what round 2 gave.
    const char* expected[] = {"a", "a", "bc", "d", "a", "bc", "d", "a"};
    for (int round = 0; round < 8; ++round) EXPECT_EQ(Ids(chests.GetAllDataByRound(round)), expected[round]) << round;

    // A table need not begin with round 1: here 4 is the first, and 7, three steps on, falls on
    // the second of the two.
    TextTable<StaticFishTaskPointReward> late = {"Id|Round", "a|4", "b|5"};
    EXPECT_EQ(Ids(late.GetAllDataByRound(0)), "a");
    EXPECT_EQ(Ids(late.GetAllDataByRound(7)), "b");
    EXPECT_TRUE(TextTable<StaticFishTaskPointReward>{"Id"}.GetAllDataByRound(1).empty());
}

TEST_F(ActivityTables, AllTestGroupsCatchTheSameFish) {
    // The group's own folder has a table with the fish c, yet a and b from the common one are
    // expected.
    TestPackage package({{"CSV/Fishing.csv", TableText<Static_Fishing_t>({"ID|RippleWeight", "a|5", "b|3"})},
                         {"CSV_Test_3/Fishing.csv", TableText<Static_Fishing_t>({"ID", "c"})}});
    ABTestManager::Instance().Init(ABTestGroup::Test_3);
    StaticFishing fish;
    fish.Init();
    EXPECT_EQ(fish.GetFishID(), (std::vector<std::string>{"a", "b"}));
    EXPECT_EQ(fish.GetFishWeights(), (std::vector<int>{5, 3}));
}

}  // namespace

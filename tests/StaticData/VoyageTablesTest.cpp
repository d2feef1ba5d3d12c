/*
 * Asks the tables behind a voyage for ids inside, between and past their rows, and checks what
 * comes back. Each table under test is a TextTable that fills itself from the lines in the test.
 * Where a lookup needs another table as well, that one is shared through StaticDataInterface and
 * has to be filled from a TestPackage first. Draws by weight are repeated, since a single one
 * proves little.
 */
#include <set>

#include "EngineTest.h"
#include "StaticData/StaticChapter.h"
#include "StaticData/StaticChapterProgressReward.h"
#include "StaticData/StaticChapterWave.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticDrift.h"
#include "StaticData/StaticDungeon.h"
#include "StaticData/StaticDungeonType.h"
#include "StaticData/StaticEnemy.h"
#include "StaticData/StaticEvent.h"
#include "StaticData/StaticGetFunction.h"
#include "StaticData/StaticGuide.h"
#include "StaticData/StaticLevel.h"
#include "StaticData/StaticPreFunctionReward.h"
#include "StaticData/StaticProp.h"
#include "StaticData/StaticSailEventGroup.h"
#include "StaticData/StaticSeaMap.h"
#include "StaticData/StaticTips.h"
#include "StaticData/StaticUnlock.h"
#include "TestPackage.h"
#include "TextTable.h"
#include "core/PlayerPrefsEx.h"
#include "core/Utils/StrictNumber.h"
#include "model/GoodsInfo.h"

namespace {

using Numbers = std::vector<int>;
class VoyageTables : public EngineTest {};

TEST_F(VoyageTables, TheLastChapterGoesOnForEver) {
    // Ids past the last chapter, 5, get that chapter, so 25 is "c". 0 and the gap at 3 get none.
    // Chapter -1 can be asked for by its id but is not listed among all chapters.
    TextTable<StaticChapter> chapters = {"Id|Name|GunTechnologyQuality", "-1|x|9", "1|a|2", "2|b|2", "5|c|4"};
    struct {
        int id;
        const char* name;
    } cases[] = {{1, "a"}, {5, "c"}, {25, "c"}, {-1, "x"}};
    for (auto& c : cases) EXPECT_EQ(chapters.GetChapter(c.id)->Name, c.name) << c.id;
    EXPECT_EQ(chapters.GetChapter(0), nullptr);
    EXPECT_EQ(chapters.GetChapter(3), nullptr) << "a gap is not the end";
    EXPECT_EQ(chapters.Column(chapters.GetAllChapter(), &Static_Chapter_t::Id), (Numbers{1, 2, 5}));
    // 9 lies past the end and takes the quality of chapter 5. Chapter 0 does not exist and gets
    // the fixed 107.
    EXPECT_EQ(chapters.GetGunTechnologyQuality(9), 4);
    EXPECT_EQ(chapters.GetGunTechnologyQuality(0), 107);
    // The first chapter with exactly this quality gives the name: "a", though "b" has quality 2 as
    // well. No chapter has 3, and the 4 of the last one does not stand in for it.
    EXPECT_EQ(chapters.GetGunTechnologyUnlockChapterName(2), "a");
    EXPECT_EQ(chapters.GetGunTechnologyUnlockChapterName(3), "");

    TextTable<StaticChapter> none = {"Id"};
    EXPECT_EQ(none.GetChapter(1), nullptr);
    EXPECT_EQ(none.GetLastChapter(), nullptr);
}

TEST_F(VoyageTables, TheCompassOffersEachEventOnce) {
    // Group 1 gives 7. Group 2 would then draw 7 again in 1000 of 1001 cases, so 8 in all fifty
    // rounds shows that what was drawn before is taken out of the draw.
    TestPackage package({{"CSV/SailEventGroup.csv",
                          TableText<Static_SailEventGroup_t>({"GroupID|SailEventType|SailEventTypeWeight", "1|7|1",
                                                              "2|7;8|1000;1", "3|8;7|1;1", "4|9;10|5", "5|11|1"})}});
    StaticDataInterface::SailEventGroup->Init();
    TextTable<StaticChapter> chapters = {"Id|SailEventGroupID", "1|1;2;99;3;4;5", "2|"};
    for (int i = 0; i < 50; ++i)
        // Nothing is left of group 3, 99 does not exist, and 4 has a weight too few.
        ASSERT_EQ(chapters.GetRandomSailEventType(1), (Numbers{7, 8, 11}));
    // The second argument names types that are taken from the start. Groups 1 and 5 are left with
    // nothing, and group 2 with 8.
    EXPECT_EQ(chapters.GetRandomSailEventType(1, {7, 11}), (Numbers{8}));
    // Chapter 2 lists no groups and chapter 0 does not exist; both give an empty list.
    EXPECT_TRUE(chapters.GetRandomSailEventType(2).empty());
    EXPECT_TRUE(chapters.GetRandomSailEventType(0).empty());
}

TEST_F(VoyageTables, LevelsEndWithTheLast) {
    TextTable<StaticLevel> levels = {"Id", "900101", "100101", "100102"};
    EXPECT_EQ(levels.GetMaxChapterID(), 100102);
    EXPECT_EQ(levels.GetChapter(1000000), nullptr);
}

TEST_F(VoyageTables, TrialsKnowTheirOrder) {
    // The two types are mixed and out of order, so that neither the row above nor the id less one
    // can pass for the trial before.
    TextTable<StaticDungeon> trials = {"ID|Type|Difficult|RewardStage|WaveIndex",
                                       "201|2|1|1;2|",
                                       "101|1|1|1;2;3|5;10",
                                       "202|2|2||",
                                       "102|1|2|1;2|",
                                       "103|1|3|1|"};
    struct {
        int id, before;
    } cases[] = {{201, 0}, {101, 0}, {202, 201}, {102, 101}, {103, 102}, {999, 0}};
    // The trial before is the next lower difficulty of the same type. No row has ID 0, so 0 stands
    // for none.
    for (auto& c : cases) EXPECT_EQ(trials.GetUpDungeonData(c.id), trials.GetDungeonData(c.before)) << c.id;
    // Only difficulties below the given one count, so 103 is not in the list.
    EXPECT_EQ(trials.GetDungeonIDsByTypeAndDiff(1, 3), (Numbers{101, 102}));
    // The sum runs over the same lower trials: 3 for 101 and 2 for 102 make 5. For type 2 it is 2
    // for 201 and nothing for 202, whose cell is empty.
    EXPECT_EQ(trials.GetDungeonRewardByStage(1, 3), 5);
    EXPECT_EQ(trials.GetDungeonRewardByStage(2, 9), 2);
    EXPECT_EQ(trials.GetDungenoWaveIndexs(101), (Numbers{5, 10}));
    EXPECT_TRUE(trials.GetDungenoWaveIndexs(999).empty());
}

TEST_F(VoyageTables, ClearedTrialsGiveTheirDailyGoods) {
    // Declared first, so the folder for the player's settings outlives everything that may use it
    // in this test.
    TempFolder saves;
    PlayerPrefsEx::SetFolder(saves.path);
    TestPackage package({{"CSV/Prop.csv", TableText<Static_Prop_t>({"Id|Type", "Gold|1", "Wood|1"})}});
    StaticDataInterface::Props->Init();
    TextTable<StaticDungeon> trials = {
        "ID|RewardTypes|RewardIDs|RewardCounts|SkipRewardTypes|SkipRewardIDs|SkipRewardCounts",
        "1|1|Gold|1|1;1|Gold;Wood|960;30"};
    // Two goods can only come from the Skip columns, as the plain ones hold a single reward. The
    // lists run side by side: the second entries give type 1, Wood and 30.
    auto goods = trials.GetRewardInfos(1);
    ASSERT_EQ(goods.size(), 2u);
    EXPECT_EQ(goods[1].ID, "Wood");
    EXPECT_EQ(goods[1].count, 30);
    EXPECT_TRUE(trials.GetRewardInfos(2).empty());
}

TEST_F(VoyageTables, DriftingThingsHoldOneReward) {
    // A reward is written as type, ID and count from the same place in the three lists. The second
    // of the barrel's has all the weight, 500 against 0.
    TextTable<StaticDrift> drifts = {"ID|RewardTypes|RewardIDs|RewardCounts|RewardWeight",
                                     "barrel|1;2|Gold;H1|20;1|0;500", "plank||||", "typo|1|Gold|5|ten"};
    std::set<std::string> drawn;
    for (int i = 0; i < 100; ++i)
        for (auto& [key, reward] : drifts.GetPropsById("barrel")) drawn.insert(reward);
    EXPECT_TRUE(drawn.contains("2;H1;1"));
    EXPECT_TRUE(drifts.GetPropsById("plank").empty());
    EXPECT_TRUE(drifts.GetPropsById("nothing").empty());
    // The weight is kept as text when the table is filled, so "ten" throws only when something is
    // drawn.
    EXPECT_THROW(drifts.GetPropsById("typo"), Utils::BadNumber);
}

TEST_F(VoyageTables, LessonsKnowTheirLastStep) {
    // The rows of group 7 are out of order on purpose: the highest Index, 3, is its last step, not
    // the Index 2 of its last row.
    TextTable<StaticGuide> guide = {"GuideID|ID|Index", "a|7|1", "b|7|3", "c|5|4", "d|7|2"};
    EXPECT_EQ(guide.GetGuideData(7, 2)->GuideID, "d");
    EXPECT_EQ(guide.GetGuideGroup(7).size(), 3u);
    // A step at or past the last one finishes a lesson. Group 6 does not exist and counts as
    // finished.
    struct {
        int group, step;
        bool last;
    } cases[] = {{7, 2, false}, {7, 3, true}, {7, 9, true}, {5, 3, false}, {6, 1, true}};
    for (auto& c : cases) EXPECT_EQ(guide.IsFinishGuide(c.group, c.step), c.last) << c.group << " " << c.step;
    // The lowest group wins, 5 before 7. A table with only group 1001 gives 999 instead.
    EXPECT_EQ(guide.GetStartGuideGroupID(), 5);
    EXPECT_EQ(TextTable<StaticGuide>({"GuideID|ID", "a|1001"}).GetStartGuideGroupID(), 999);
}

TEST_F(VoyageTables, FeaturesOpenWithALevelBelow) {
    // A feature opens once the level is above its parameter, so 100103 itself does not open "map".
    // "vip" has another type and stays shut, although 100104 is more than 3.
    TextTable<StaticUnlock> unlocks = {"Key|Type|Parameter", "map|1|100103", "vip|4|3"};
    EXPECT_TRUE(unlocks.IsUnlcokKey("map", 100104));
    EXPECT_FALSE(unlocks.IsUnlcokKey("map", 100103));
    EXPECT_FALSE(unlocks.IsUnlcokKey("vip", 100104));
    EXPECT_FALSE(unlocks.IsUnlcokKey("other", 100104));
}

}  // namespace

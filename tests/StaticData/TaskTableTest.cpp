/*
 * Tries the lookups of StaticTask on a few rows written into each test. The tasks themselves are a
 * TextTable of the test's own, but a description also draws on the shared tables of
 * StaticDataInterface. Those are read from a TestPackage and have to be filled before the first
 * description is asked for. The language is shared state too, and the first test switches it
 * halfway.
 */
#include "EngineTest.h"
#include "StaticData/StaticGunAptitudeScore.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticProp.h"
#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticTask.h"
#include "StaticData/StaticTranslationText.h"
#include "TestPackage.h"
#include "TextTable.h"
#include "core/TextLanguage.h"

namespace {

using Ids = std::vector<std::string>;
class TaskTable : public EngineTest {};

TEST_F(TaskTable, DescribesTasksInTheLanguageOfTheMoment) {
    // Names are written in Chinese and reach English through TranslationText, so "gold" in a
    // result shows that both the prop and its translation were found. The package has to stay
    // until the last Init has read its file.
    TestPackage package({
        {"CSV/TranslationText.csv",
         TableText<Static_TranslationText_t>({
             "ZH|EN",
             "收集<CompleteCondition>x<CompleteNumber>|<CompleteNumber> of <CompleteCondition>",
             "金币|gold",
             "船长|captain",
             "甲板一|deck one",
             "甲板零|deck zero",
             "精良|fine",
         })},
        {"CSV/Prop.csv", TableText<Static_Prop_t>({"Id|Name", "Gold|金币"})},
        {"CSV/Hero.csv", TableText<Static_Hero_t>({"ID|HeroTypeID|Name", "H1|H|船长", "H2|H|金币"})},
        {"CSV/ShipBuild.csv", TableText<Static_ShipBuild_t>({"BuildTypeId|Level|Name", "1|0|甲板零", "1|1|甲板一"})},
        {"CSV/GunAptitudeScore.csv", TableText<Static_GunAptitudeScore_t>({"ID|Name", "3|精良"})},
    });
    StaticDataInterface::TranslationText->Init();
    StaticDataInterface::Props->Init();
    StaticDataInterface::Hero->Init();
    StaticDataInterface::ShipBuild->Init();
    StaticDataInterface::GunAptitudeScore->Init();

    // The type decides where the words come from. 5 looks up a prop and 12 a hero by HeroTypeID,
    // where the first of two wins. For the same condition and number, 14 names level 1 of the
    // building and 26 level 0. 28 puts the name of row 3 in place of the number. 10001 shows the
    // condition as it is. What is not found leaves its placeholder standing, while an empty
    // condition with type 1 leaves nothing.
    struct {
        const char* cells;  // type, condition and number
        const char* text;
    } cases[] = {
        {"5|Gold|20", "20 of gold"},
        {"5|Unknown|20", "20 of <CompleteCondition>"},
        {"12|H|5", "5 of captain"},
        {"14|1|2", "2 of deck one"},
        {"26|1|2", "2 of deck zero"},
        {"28|102|3", "fine of 二"},
        {"28|102|4", "<CompleteNumber> of 二"},
        {"25|1|2", "<CompleteNumber> of <CompleteCondition>"},
        {"1||2", "2 of "},
        {"10001|7|2", "2 of 7"},
    };
    std::vector<std::string> rows = {"ID|TaskType|CompleteCondition|CompleteNumber|Des"};
    // The head line is already in rows, so rows.size() is 1 for the first case and serves as its
    // ID. The loop below counts on this when it asks for i + 1.
    for (auto& c : cases)
        rows.push_back(fmt::format("{}|{}|收集<CompleteCondition>x<CompleteNumber>", rows.size(), c.cells));
    TextTable<StaticTask> tasks(rows);

    TextLanguage::Instance().language = TQ::Settings::LANGUAGE::EN;
    for (size_t i = 0; i < std::size(cases); ++i)
        EXPECT_EQ(tasks.GetDiscription(std::to_string(i + 1)), cases[i].text) << cases[i].cells;
    EXPECT_EQ(tasks.GetDiscription("unknown"), "");

    TextLanguage::Instance().language = TQ::Settings::LANGUAGE::CN;
    // Task 1 was already described in English. The cache is cleared after the switch so that its
    // text is made anew.
    tasks.ClearCacheData();
    EXPECT_EQ(tasks.GetDiscription("1"), "收集金币x20");
}

TEST_F(TaskTable, KeepsPlayersInTheLastChallengeRound) {
    // The second part of an ID is the round and the first digit of the third is the day: C_2_199
    // is round 2, day 1, and C_2_200 is day 2. Only kind 9 counts, so C_2_101b stays out, and
    // "broken" has no such parts and is passed over.
    TextTable<StaticTask> tasks = {"ID|TaskKind", "C_1_101|9",  "C_2_101|9", "C_2_199|9", "C_2_200|9",
                                   "C_3_101|9",   "C_2_101b|1", "C_3_701|9", "broken|9"};
    // Day -1 asks for all days. Round 7 lies past the last round, 3, and gets the tasks of round
    // 3, still narrowed by the day.
    struct {
        int round, day;
        Ids tasks;
    } cases[] = {
        {1, -1, {"C_1_101"}},
        {2, -1, {"C_2_101", "C_2_199", "C_2_200"}},
        {2, 1, {"C_2_101", "C_2_199"}},
        {2, 2, {"C_2_200"}},
        {7, -1, {"C_3_101", "C_3_701"}},
        {7, 7, {"C_3_701"}},
    };
    for (auto& c : cases)
        EXPECT_EQ(tasks.Column(tasks.GetChallengeTaskByRound(c.round, c.day), &Static_Task_t::ID), c.tasks) << c.round;
    EXPECT_TRUE(TextTable<StaticTask>({"ID|TaskKind", "a|1"}).GetChallengeTaskByRound(1, -1).empty());
}

TEST_F(TaskTable, KnowsTheRoundsOfTheCrewFestival) {
    // Only kind 14 counts, so the 9 of task e does not raise the last round above 2. "soon" is no
    // number, and d turns up neither in the maximum nor in round 1.
    TextTable<StaticTask> tasks = {"ID|TaskKind|TaskNext", "a|14|1", "b|14|2", "c|14|1", "d|14|soon", "e|1|9"};
    EXPECT_EQ(tasks.GetActiveTaskMaxRound(), 2);
    EXPECT_EQ(tasks.Column(tasks.GetActiveTaskByRound(1), &Static_Task_t::ID), (Ids{"a", "c"}));
}

TEST_F(TaskTable, KnowsWhatLiesBehindInTheMainChain) {
    TextTable<StaticTask> tasks = {"ID|TaskKind", "a|1", "other|2", "b|1", "c|1"};
    // The chain is the tasks of kind 1 in the order of their rows: a, b, c. A task is behind when
    // it stands before the current one, so a task is not behind itself. A current task outside the
    // chain, unknown or of another kind, puts the whole chain behind; a finished one outside it is
    // never behind.
    struct {
        const char *current, *finished;
        bool behind;
    } cases[] = {{"b", "a", true},     {"b", "b", false},     {"a", "b", false},        {"unknown", "c", true},
                 {"other", "b", true}, {"b", "other", false}, {"other", "other", false}};
    for (auto& c : cases)
        EXPECT_EQ(tasks.JudgeMainTaskIsFinished(c.current, c.finished), c.behind) << c.current << " " << c.finished;
}

}  // namespace

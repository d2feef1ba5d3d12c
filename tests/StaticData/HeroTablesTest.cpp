/*
 * Tests the tables of heroes, their cards, levels, grades and stars. Each test builds its table
 * from text, with rows out of order or doubled, so that an answer taken by position differs from
 * one taken by value. Threshold tables are asked below the first bound, on a bound and above the
 * last. Keys without a row have their own expected answers, which are null in some lookups and a
 * number in others.
 */
#include <set>

#include "EngineTest.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticHeroCard.h"
#include "StaticData/StaticHeroQuality.h"
#include "StaticData/StaticHeroStarAttribute.h"
#include "StaticData/StaticHeroUpLevel.h"
#include "TextTable.h"

namespace {

class HeroTables : public EngineTest {};

using Ids = std::vector<std::string>;

TEST_F(HeroTables, FindTheStarsOfAHeroKind) {
    TextTable<StaticHero> heroes = {
        "ID|HeroTypeID|Star|Quality|NextID|StarText|UsePropIDs|UsePropCounts",
        "A3|A|3|105||third||",
        "B1|B|1|103|gone|b|Gold;Wood|5;x",
        "A1|A|1|105|A2|first|A|4",
        "A1b|A|1|106|A2|again|A|6",
        "A2|A|2|105|A3|second|A|8",
    };
    // A1 and A1b both have star 1, and the earlier row is taken.
    EXPECT_EQ(heroes.GetMinStarDataByHeroID("A")->ID, "A1");
    // The answer goes by star and not by position: the last row of kind A is A2.
    EXPECT_EQ(heroes.GetCurLastHero("A")->ID, "A3");
    EXPECT_EQ(heroes.GetDataByTypeID("A")->ID, "A3");
    EXPECT_EQ(heroes.GetDataIDByHeroID("A"), (Ids{"A3", "A1", "A1b", "A2"}));
    EXPECT_EQ(heroes.GetHeroStarAttrs("A"), (Ids{"third", "first", "again", "second"}));
    EXPECT_EQ(heroes.GetHeroMaxStarByHeroTypeID("A"), 3);
    // 8 is the price in the row of star 2. The 4 and 6 of the two rows of star 1 must not be
    // counted in.
    EXPECT_EQ(heroes.GetHeroUpMaxStarUsePropCount("A", 2), 8);

    EXPECT_EQ(heroes.GetMinStarDataByHeroID("C"), nullptr);
    EXPECT_EQ(heroes.GetCurLastHero("C"), nullptr);
    // An unknown kind has no row to return, but its highest star is still 1.
    EXPECT_EQ(heroes.GetHeroMaxStarByHeroTypeID("C"), 1);

    EXPECT_EQ(heroes.GetNextHeroData("A1")->ID, "A2");
    // Three ways to have no successor: A3 names none, B1 names a hero that is not in the table,
    // and C1 is not there itself.
    for (auto* id : {"A3", "B1", "C1"}) EXPECT_EQ(heroes.GetNextHeroData(id), nullptr) << id;

    // One row stands for each kind, the first in the table, whatever its star.
    EXPECT_EQ(heroes.Column(heroes.GetAllDatas(), &Static_Hero_t::ID), (Ids{"A3", "B1"}));
    EXPECT_EQ(heroes.GetAllHeroQualitys(), (std::vector{105, 103, 106}));

    EXPECT_EQ(*heroes.GetCostPropIds("B1"), (Ids{"Gold", "Wood"}));
    // A count that is no number becomes 0 and keeps its place, so the counts still line up with
    // the ids.
    EXPECT_EQ(*heroes.GetCostPropCounts("B1"), (std::vector<int64_t>{5, 0}));
    // A known hero without a price gives an empty list, an unknown one a null pointer, so callers
    // have to tell the two apart.
    EXPECT_TRUE(heroes.GetCostPropIds("A3")->empty());
    EXPECT_EQ(heroes.GetCostPropIds("C"), nullptr);
    EXPECT_EQ(heroes.GetCostPropCounts("C"), nullptr);
}

TEST_F(HeroTables, DrawOnlyCardsThatTheChapterHasOpened) {
    TextTable<StaticHeroCard> cards = {
        "DropID|HeroTypeID|HeroQuality|UnlockChapter|BreakHeroBadgeCount",
        "1|A|105|1|7",
        "2|A|105|2|8",
        "3|B|105|3|9",
        "4|C|104|1|10",
    };
    std::set<std::string> drawn;
    for (int i = 0; i < 200; ++i) drawn.insert(cards.GetRandomHeroCardDataByQuality(105, 2)->DropID);
    EXPECT_EQ(drawn, (std::set<std::string>{"1", "2"}));
    EXPECT_EQ(cards.GetRandomHeroCardDataByQuality(105, 0), nullptr);
    EXPECT_EQ(cards.GetRandomHeroCardDataByQuality(100, 9), nullptr);
    // Kind A has two cards, and the count of the first one is used.
    EXPECT_EQ(cards.GetHeroBadgeCountByHeroTypeID("A"), 7);
    EXPECT_EQ(cards.GetHeroBadgeCountByHeroTypeID("D"), 0);
}

TEST_F(HeroTables, LimitLevelsByChapter) {
    TextTable<StaticHeroUpLevel> levels = {"LevelID|UnlcokChapterID", "1|0", "2|0", "3|5", "4|9"};
    // The answer is the first level whose chapter has not been reached yet, or the last level when
    // there is none. In chapter 4 that is level 3, which needs chapter 5; in chapter 9 nothing
    // lies ahead and 4 remains.
    for (auto [chapter, level] : {std::pair(-1, 1), {4, 3}, {5, 4}, {9, 4}})
        EXPECT_EQ(levels.GetCurMaxLv(chapter), level) << chapter;
    // Only levels below the given one are returned: 3 gives levels 1 and 2.
    for (auto [level, count] : {std::pair(1, 0), {3, 2}, {9, 4}})
        EXPECT_EQ(levels.GetHeroDataByBeforeLevel(level).size(), size_t(count)) << level;
    EXPECT_EQ(levels.GetMaxLv(), 4);

    TextTable<StaticHeroUpLevel> none = {"LevelID"};
    EXPECT_EQ(none.GetCurMaxLv(3), 1);
    EXPECT_EQ(none.GetMaxLv(), 0);
}

TEST_F(HeroTables, GradeAbilitiesByTheirGrowth) {
    TextTable<StaticHeroQuality> grades = {"UpLevelId|QualityName", "0|low", "1.5|middle", "3|high"};
    // A grade starts at its bound: 1.4 is still low, 1.5 is middle. Growth below the first bound
    // gets the first grade.
    for (auto [growth, name] :
         {std::pair(-1.f, "low"), {1.4f, "low"}, {1.5f, "middle"}, {2.f, "middle"}, {9.f, "high"}})
        EXPECT_EQ(grades.GetHeroQualityByUpLevel(growth)->QualityName, name) << growth;
    EXPECT_EQ(TextTable<StaticHeroQuality>({"UpLevelId"}).GetHeroQualityByUpLevel(1), nullptr);
}

TEST_F(HeroTables, StopAtTheFirstStarAbove) {
    TextTable<StaticHeroStarAttribute> stars = {"StarLevel", "1", "2", "5", "3"};
    // The rows are walked in the order of the table until a star above the wanted one. For 0 that
    // is the very first row. For 4 the walk ends at 5 and never sees the 3 behind it. For 5
    // nothing is above, so the last row, star 3, is the answer.
    EXPECT_EQ(stars.GetData(0), nullptr);
    EXPECT_EQ(stars.GetData(4)->StarLevel, 2);
    EXPECT_EQ(stars.GetData(5)->StarLevel, 3);
}

}  // namespace

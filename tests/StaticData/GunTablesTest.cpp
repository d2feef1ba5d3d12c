/*
 * Tests the tables behind guns: their kinds and qualities, the stages of their technology, the
 * grades of aptitude and the cards of the hero boxes. Each test writes its tables as text and
 * compares the answers with values worked out by hand. Where several rows fit, the tables are laid
 * out so that the answer shows which one is taken. Tables without rows show what a caller gets
 * when there is nothing to find.
 */
#include <set>

#include "EngineTest.h"
#include "StaticData/StaticDrawCard.h"
#include "StaticData/StaticDrawCardList.h"
#include "StaticData/StaticGunAptitudeScore.h"
#include "StaticData/StaticGunCardPool.h"
#include "StaticData/StaticGunTechnology.h"
#include "StaticData/StaticGunType.h"
#include "StaticData/StaticGunUpLevel.h"
#include "TextTable.h"

namespace {

class GunTables : public EngineTest {};

using Ids = std::vector<std::string>;

TEST_F(GunTables, ChooseGunsByQualityAndKind) {
    TextTable<StaticGunType> guns = {"ID|Quality|GunKind|UnlcokLevel", "a|105|0|1", "b|103|0|5", "c|105|1|3",
                                     "d|105|0|2"};
    struct {
        Ids ignored;
        int kind;
        Ids found;
    } cases[] = {
        {{}, -1, {"a", "c", "d"}},
        {{}, 0, {"a", "d"}},
        {{"a", "b"}, 0, {"d"}},
        {{"c"}, 1, {}},
    };
    // The list names guns to leave out, and kind -1 stands for any kind.
    for (auto& c : cases) EXPECT_EQ(guns.GetGunDatasByQuality(105, c.ignored, c.kind), c.found);
    // Of 105 and 103 the lower one is expected. A table that holds just 108 gives 107, as the line
    // further down shows.
    EXPECT_EQ(guns.GetMaxQuality(), 103);
    EXPECT_EQ(guns.GetAllGunQualitys(), (std::vector{105, 103}));
    // Level 3 itself is enough for c, so the limit is included, while b waits for level 5.
    EXPECT_EQ(guns.Column(guns.GetUnlockedTypeGun(3), &Static_GunType_t::ID), (Ids{"a", "c", "d"}));
    EXPECT_EQ(guns.GetStartGunTypeData()->ID, "a");

    EXPECT_EQ(TextTable<StaticGunType>({"ID|Quality", "a|108"}).GetMaxQuality(), 107);
    EXPECT_EQ(TextTable<StaticGunType>({"ID"}).GetStartGunTypeData(), nullptr);
}

TEST_F(GunTables, ApplyOnlyTheStageThatAGunHasReached) {
    // An attribute type such as 22101 is made of the attribute, 221, and an ending: values under
    // 01 are added up, values under 03 raise the sum by a share. The rows are out of order on
    // purpose.
    TextTable<StaticGunTechnology> stages = {
        "GunId|UnlockGunAptitudeScoreID|AttributeTypes|AttributeValues",
        "a|1|22101|5",
        "a|3|22101;22103;22101|2;0.25;1",
        "b|1|22101|100",
        "a|2|22101;20101|7.9;3",
    };
    EXPECT_EQ(stages.GetGunTechnologyData("a").size(), 3u);
    EXPECT_EQ(stages.GetGunTechnologyData("a", 0), nullptr);
    EXPECT_EQ(stages.GetGunTechnologyData("a", 1)->AttributeValues, "5");
    EXPECT_EQ(stages.GetGunTechnologyData("a", 2), stages.LastRow());
    EXPECT_EQ(stages.GetGunTechnologyData("a", 3), stages.LastRow()) << "the last that fits, whatever its grade";
    // One stage counts and earlier ones are not added: grade 2 gives 7, from 7.9 cut to a whole
    // number, and not 12 together with the 5 of grade 1. An attribute that the stage lacks gives
    // 0, and so does a grade below the first stage.
    for (auto [grade, attribute, value] : {std::tuple(0, 221, 0), {1, 221, 5}, {2, 221, 7}, {2, 201, 3}, {2, 205, 0}})
        EXPECT_EQ(stages.GetGunTechnologyData("a", grade, attribute), value) << grade << " " << attribute;

    // The column for the unlocking grade is left out, and the row still applies at grade 1.
    TextTable<StaticGunTechnology> twice = {"GunId|AttributeTypes|AttributeValues", "a|22101;22103;22101|2;0.5;1"};
    EXPECT_EQ(twice.GetGunTechnologyData("a", 1, 221), 4) << "(2 + 1) * 1.5";
}

TEST_F(GunTables, GradeGunsByTheirAptitude) {
    TextTable<StaticGunAptitudeScore> grades = {"ID|Stage", "1|0", "2|0.5", "3|0.8"};
    // Stage is the lowest ratio of a grade and belongs to it: 0.8 is already grade 3, while 0.6 is
    // still grade 2. A ratio below the first stage gets the first grade.
    for (auto [ratio, grade] : {std::pair(-0.1f, 1), {0.49f, 1}, {0.6f, 2}, {0.8f, 3}, {1.f, 3}})
        EXPECT_EQ(grades.GetGunAptitudeScore(ratio)->ID, grade) << ratio;
    EXPECT_EQ(grades.GetNormalStage(), 0);
    // The comparison is exact, so the literal must be a float: 0.8 as a double is another number.
    EXPECT_EQ(grades.GetLastStage(), 0.8f);

    TextTable<StaticGunAptitudeScore> none = {"ID"};
    EXPECT_EQ(none.GetGunAptitudeScore(0.5f), nullptr);
    EXPECT_EQ(none.GetLastStage(), 0);
    EXPECT_EQ(TextTable<StaticGunUpLevel>({"ID"}).GetGunMaxLevel(), 0);
}

TEST_F(GunTables, FillTheHeroBoxes) {
    TextTable<StaticDrawCard> cards = {
        "DrawCardId|Group|Type|AppearStartChapterID|Floors|BadgeHeroQualityCount",
        "1|1|105|1|0|4",
        "2|1|99|1|0|9",
        "3|1|103|1|40|2",
        "4|1|99|2|0|9",
        "5|1|99|3|0|9",
        "6|2|99|1|0|9",
        "7|2|105|1|10|5",
    };
    std::set<int> drawn;
    // The arguments are chapter and group. Only rows of type 99 are drawn: card 5 needs chapter 3
    // and card 6 is in the other group, which leaves 2 and 4.
    for (int i = 0; i < 200; ++i) drawn.insert(cards.GetRandomPropList(2, 1)->DrawCardId);
    EXPECT_EQ(drawn, (std::set{2, 4}));
    EXPECT_EQ(cards.GetRandomPropList(0, 1), nullptr);
    EXPECT_EQ(cards.Column(cards.GetFloorDatas(), &Static_DrawCard_t::DrawCardId), (std::vector{3, 7}));
    EXPECT_EQ(cards.Column(cards.GetAllDatas(2), &Static_DrawCard_t::DrawCardId), (std::vector{6, 7}));
    // Cards 1 and 7 both have type 105, and the first in the table is taken.
    EXPECT_EQ(cards.GetDrawDataByType(105)->DrawCardId, 1);

    std::vector<std::pair<int, int>> counts;
    for (auto& [quality, count] : cards.GetAllHeroDatas()) counts.emplace_back(quality, count);
    // Rows of type 99 are left out, and the second row of type 105, card 7 with its 5, neither
    // replaces nor raises the 4 of card 1.
    EXPECT_EQ(counts, (std::vector<std::pair<int, int>>{{105, 4}, {103, 2}}));

    TextTable<StaticDrawCardList> first = {"Group|DrawCount|RewardID", "2|1|x", "1|1|a", "1|2|b", "1|2|c"};
    // The arguments are the number of the draw and then the group. Both b and c fit, and the first
    // one wins.
    EXPECT_EQ(first.GetDrawCardListHeroID(2, 1)->RewardID, "b");
    EXPECT_EQ(first.GetDrawCardListHeroID(3, 1), nullptr);
}

}  // namespace

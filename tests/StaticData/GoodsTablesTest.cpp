/*
 * Tests the tables of props, treasures and collectibles on rows with known answers. Most tables
 * are built in place from text. The treasure test instead puts whole files into a TestPackage and
 * loads the shared table from them, because a description draws on more than one table. Random
 * draws are repeated and gathered in a set, which is then compared with all that may come out.
 */
#include <set>

#include "EngineTest.h"
#include "StaticData/StaticCollectibles.h"
#include "StaticData/StaticProp.h"
#include "StaticData/StaticTranslationText.h"
#include "StaticData/StaticTreasure.h"
#include "StaticData/StaticTreasureUpLevel.h"
#include "TestPackage.h"
#include "TextTable.h"

namespace {

using Ids = std::vector<std::string>;
class GoodsTables : public EngineTest {};

TEST_F(GoodsTables, ChoosePropsByTypeAndQuality) {
    TextTable<StaticProp> props = {"Id|Type|Quality", "b|303|105", "x|302|105", "a|303|106", "c|303|105"};
    // ResearchMaterials matches type 303, so x with 302 drops out. The others keep the order of
    // the table and are not sorted by quality.
    EXPECT_EQ(props.Column(props.GetAllDatasByType(PropType::ResearchMaterials), &Static_Prop_t::Id),
              (Ids{"b", "a", "c"}));
    EXPECT_EQ(props.Column(props.GetPropsByTypeAndQuality(PropType::ResearchMaterials, 105), &Static_Prop_t::Id),
              (Ids{"b", "c"}));
}

TEST_F(GoodsTables, DescribeTreasuresWithTheirValues) {
    // The package has to be in place before Init below, which reads the treasure file out of it.
    TestPackage package(
        {{"CSV/Treasure.csv",
          TableText<Static_Treasure_t>(
              {"ID|Des|AttributeTypes|AttributeBaseValues|AttributeAddValue|IsPercentage",
               "a|+<number1>%, <number2>, <number1>, <number3>|20103;20101|0.05;12|0.02;0.25|1;0",
               "b|<number1> <number2>|20103;20101|0.5;0.5|0;0|1", "tenth|<number1>|20103|0.02|0.02|1"})},
         {"CSV/TranslationText.csv", TableText<Static_TranslationText_t>({"ZH"})}});
    StaticDataInterface::Treasure->Init();
    // A value is the base plus the addition for each level after the first, times 100 where
    // IsPercentage is 1. At level 2 a shows 0.05 + 0.02 as 7, and 12 + 0.25 as 12.25. A value
    // without a flag of its own, like the second of b, stays as it is, and a mark without a value,
    // like <number3>, is left in the text.
    struct {
        const char* id;
        int level;
        const char* text;
    } cases[] = {
        {"a", 1, "+5%, 12, 5, <number3>"},
        {"a", 2, "+7%, 12.25, 7, <number3>"},
        {"b", 1, "50 0.5"},
        {"tenth", 5, "10"},  // not 9.999999
        {"c", 1, ""},
    };
    for (auto& c : cases) EXPECT_EQ(StaticDataInterface::Treasure->GetTreasureDes(c.id, c.level), c.text);
}

TEST_F(GoodsTables, KnowTheHighestTreasureLevel) {
    TextTable<StaticTreasureUpLevel> levels = {"LevelID", "0", "1", "2"};
    EXPECT_FALSE(levels.IsMaxLevel(1));
    EXPECT_TRUE(levels.IsMaxLevel(2));
}

TEST_F(GoodsTables, DrawCollectiblesFromBoxes) {
    TextTable<StaticCollectibles> collectibles = {
        "CollectionID|CollectType|BoxType|UnlockChapter|Weight",
        "a|1|1|1|5",
        "b|1|1|2|5",
        "c|1|1|3|5",
        "d|1|2|1|0",
        "e|2|1|1|5",
    };
    std::set<std::string> drawn;
    // The arguments are collect type, box type and chapter. Chapter 2 keeps c out, d lies in
    // another box and e is of another type, so a and b remain.
    for (int i = 0; i < 200; ++i) drawn.insert(collectibles.GetRewardCollectibles(1, 1, 2));
    EXPECT_EQ(drawn, (std::set<std::string>{"a", "b"}));
    EXPECT_EQ(collectibles.GetRewardCollectibles(1, 2, 1), "d") << "the only one, though without weight";
    // No chapter is open yet, and the answer is an empty id.
    EXPECT_EQ(collectibles.GetRewardCollectibles(1, 1, 0), "");
    EXPECT_EQ(collectibles.Column(collectibles.GetCollectibles(CollectType::SpiritPlant),
                                  &Static_Collectibles_t::CollectionID),
              (Ids{"e"}));
}

}  // namespace

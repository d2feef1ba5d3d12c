/*
 * Checks the lookups of the ship, cabin, part and suit tables on small texts whose rows are out of
 * order, repeated or partly empty, so that the rule for choosing a row shows in the answer. Most
 * tests need nothing but their own table. The suit descriptions also go through the shared
 * translation table and the current language, which have to be set up before the question.
 */
#include <set>

#include "EngineTest.h"
#include "StaticData/StaticShipAttribute.h"
#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticShipCompassList.h"
#include "StaticData/StaticShipData.h"
#include "StaticData/StaticShipPart.h"
#include "StaticData/StaticShipPartSampleLevel.h"
#include "StaticData/StaticShipPartSuit.h"
#include "StaticData/StaticShipPartUpLevel.h"
#include "StaticData/StaticSkill.h"
#include "StaticData/StaticTranslationText.h"
#include "TestPackage.h"
#include "TextTable.h"
#include "core/TextLanguage.h"

namespace {

using Numbers = std::vector<int>;
class ShipTables : public EngineTest {};

TEST_F(ShipTables, StagesDecideHowFarCabinsRise) {
    TextTable<StaticShipData> ships = {"ShipStage|ShipModleID|GunCount|UnlockBuildIDs|BuildMaxLevels",
                                       "1|small|2|1;6|2;3", "2|small|5||", "3|large|4|1;6;8|5;4"};
    struct {
        ShipBuildType cabin;
        int stage, cap;
    } cases[] = {{ShipBuildType::Rudder, 1, 3},
                 {ShipBuildType::Rudder, 3, 4},
                 {ShipBuildType::Food, 1, 0},
                 {ShipBuildType::Food, 3, 0},
                 {ShipBuildType::Deck, 9, 0}};
    // Caps pair with ids by position: Rudder gets the second entry, 3 of "2;3" in stage 1 and 4 of
    // "5;4" in stage 3. A cabin without a cap, or a stage without a row, gives 0.
    for (auto& c : cases) EXPECT_EQ(ships.GetShipBuildIsMaxLevel(c.cabin, c.stage), c.cap) << int(c.cabin) << c.stage;
    EXPECT_EQ(ships.GetUnlockShipBuildIds(1), (Numbers{1, 6}));
    // Stage 2 has an empty cell and stage 99 has no row, yet both get the ids of stage 3, the last
    // row.
    EXPECT_EQ(ships.GetUnlockShipBuildIds(2), (Numbers{1, 6, 8})) << "none of its own";
    EXPECT_EQ(ships.GetUnlockShipBuildIds(99), (Numbers{1, 6, 8}));
    // Takes the first row with enough guns, not the closest: stage 2 with 5 comes before stage 3
    // with 4. Above the largest count there is no row, hence null.
    EXPECT_EQ(ships.GetShipDataByGunCount(3)->ShipStage, 2);
    EXPECT_EQ(ships.GetShipDataByGunCount(6), nullptr);
    // Stages 1 and 2 share this model, and the later row wins.
    EXPECT_EQ(ships.GetShipDataByShipModel("small")->ShipStage, 2);
    EXPECT_EQ(ships.GetShipMaxGunCount(), 5);

    TextTable<StaticShipData> none = {"ShipStage"};
    EXPECT_TRUE(none.GetUnlockShipBuildIds(1).empty());
    // Without rows the gun count falls back to 1, not 0.
    EXPECT_EQ(none.GetShipMaxGunCount(), 1);
}

TEST_F(ShipTables, CabinsOpenPlacesAsTheyRise) {
    TextTable<StaticShipBuild> cabins = {
        "BuildTypeId|Level|BuildPageType|CollectSlotCount|HeroSlotCount|UseGoodsIDs|UseGoodsCounts",
        "2001|1|2|0|1|Gold;Wood|5;6",
        "1|0|1|0|8||",
        "2001|2|3|2|1||",
        "2001|3|2|4|2||",
        "2001|4|2|1|3||",
        "1|1|1|0|9||"};
    constexpr auto animals = ShipBuildType::AnimalHouse, deck = ShipBuildType::Deck, helm = ShipBuildType::Rudder;
    struct {
        ShipBuildType cabin;
        int place, type, level;
    } cases[] = {{animals, 2, 0, 3}, {animals, 3, 0, 4}, {animals, 4, 0, -1}, {animals, 2, 1, 2}, {helm, 1, 0, -1}};
    // Gives the lowest level whose slot count reaches the place, counted from 1. Type 0 looks at
    // HeroSlotCount, which runs 1, 1, 2, 3 over the levels, so place 2 opens at level 3. Type 1
    // looks at CollectSlotCount, 0, 2, 4, 1, so place 2 opens at level 2. A place that no level
    // reaches, or a cabin without rows, gives -1.
    for (auto& c : cases) EXPECT_EQ(cabins.GetUnlockLv(c.cabin, c.place, c.type), c.level) << c.place << c.type;

    // The maximum comes from level 3, not from the last level, which has just 1. The answer is at
    // least 1, even for a cabin with 0 slots or with no rows at all.
    EXPECT_EQ(cabins.GetCollectionMaxSlotCount(animals), 4);
    EXPECT_EQ(cabins.GetCollectionMaxSlotCount(deck), 1);
    EXPECT_EQ(cabins.GetCollectionMaxSlotCount(helm), 1);
    EXPECT_EQ(cabins.GetShipBuildMaxLevel(animals), 4);
    EXPECT_EQ(cabins.GetMaxOnWarHeroCount(deck), 9);
    EXPECT_EQ(cabins.GetShipBuildMaxLevel(helm), 0);
    EXPECT_EQ(cabins.GetDefaultShipBuildData(helm), nullptr);
    EXPECT_EQ(cabins.GetShipBuildData(deck, 1)->HeroSlotCount, 9);
    EXPECT_EQ(cabins.GetShipBuildData(deck, 2), nullptr);

    // Ids come once, in order of first appearance, though the rows of 2001 are split by one of
    // cabin 1.
    EXPECT_EQ(cabins.GetAllShipBuildIDs(), (Numbers{2001, 1}));
    using Rows = std::vector<const Static_ShipBuild_t*>;
    EXPECT_EQ(cabins.GetAllOneShipBuildData(BuildPageType::Other), Rows{cabins.GetShipBuildData(animals, 2)});
    // Levels 1, 3 and 4 of this cabin share page type 2, but one row stands for the cabin, here
    // the first. The comparison is by pointer, so the table has to hand out its own records.
    EXPECT_EQ(cabins.GetAllOneShipCabineBuildData(), Rows{cabins.GetShipBuildData(animals, 1)});

    EXPECT_EQ(cabins.GetCostPropCounts(*cabins.GetShipBuildData(animals, 1)), (std::vector<int64_t>{5, 6}));
    EXPECT_TRUE(cabins.GetCostPropIds(*cabins.GetShipBuildData(deck, 1)).empty());
}

TEST_F(ShipTables, TheFirstRowStandsForAPart) {
    TextTable<StaticShipPart> parts = {"ID|PartID|QualityLevel|PartType|SuitId|Quality", "a0|a|0|1|1|102",
                                       "b0|b|0|2|1|103", "a1|a|1|1|1|102", "c0|c|0|1|2|102"};
    auto ids = [](const auto& rows) { return StaticShipPart::Column(rows, &Static_ShipPart_t::ID); };
    using Ids = std::vector<std::string>;
    // a1 has type 1 as well, but part a is already represented by a0. The suit lookup below drops
    // it in the same way.
    EXPECT_EQ(ids(parts.GetAllShipPartInfoByShipPartType(1)), (Ids{"a0", "c0"}));
    EXPECT_EQ(ids(parts.GetOneSuitDatas("1")), (Ids{"a0", "b0"}));
    EXPECT_EQ(parts.GetAllDiffData(), (Ids{"a", "b", "c"}));
    EXPECT_EQ(parts.GetShipPartData("a", 1)->ID, "a1");
    EXPECT_EQ(parts.GetShipPartData("a", 2), nullptr);

    std::set<std::string> drawn;
    // Here rows aren't merged by part, so a1 can be drawn beside a0. With 200 draws, missing one
    // of three equally likely rows is next to impossible.
    for (int i = 0; i < 200; ++i) drawn.insert(parts.GetRandomShipPartDataByQuality(102)->ID);
    EXPECT_EQ(drawn, (std::set<std::string>{"a0", "a1", "c0"}));
    EXPECT_EQ(parts.GetRandomShipPartDataByQuality(100), nullptr);

    TextTable<StaticShipPartUpLevel> levels = {"QualityLevel", "5", "0", "3"};
    // The limit is 3, the value of the last row, although the first row holds 5. Levels above the
    // limit count as maximal too.
    EXPECT_FALSE(levels.IsMaxLevel(2));
    EXPECT_TRUE(levels.IsMaxLevel(3));
    EXPECT_TRUE(levels.IsMaxLevel(4));
}

TEST_F(ShipTables, SuitsShowTheirCurrentStep) {
    TestPackage package(
        {{"CSV/TranslationText.csv",
          TableText<Static_TranslationText_t>({"ZH|EN", "伤害:(5%/7%)|Damage:(5%/7%)", "无|Plain (text)"})}});
    // Init reads the sheet from the package, so the package has to exist first. The expected texts
    // below are those of the EN column.
    StaticDataInterface::TranslationText->Init();
    TextLanguage::Instance().language = TQ::Settings::LANGUAGE::EN;
    TextTable<StaticShipPartSuit> suits = {"SuitID|AttributeValue|Des", "1|0.05;0.07|伤害:(5%/7%)", "2|0.05|无"};
    struct {
        const char* id;
        float value;
        const char* text;
    } cases[] = {{"1", 0.07f, "Damage:(5%/<color=#0cb608>7%</color>)"},
                 {"1", 0.06f, "Damage:(<color=#0cb608>5%</color>/7%)"},
                 {"2", 0.05f, "Plain (text)"},
                 {"3", 0.05f, ""}};
    // The highest step that the value reaches is coloured: 0.06 passes 0.05 but not 0.07, so 5% is
    // marked. Brackets without steps, as in "(text)", stay as they are, and an unknown suit gives
    // an empty text.
    for (auto& c : cases) EXPECT_EQ(suits.GetShipPartSuitDataDes(c.id, c.value), c.text);
}

}  // namespace

/*
 * Checks the small calculations behind the screens: short numbers, angles and distances, quality
 * numerals and sums of attributes. Most tests are lists of inputs with their results. Only the
 * last one needs tables and a player of its own, since treasures and skins take their values from
 * rows and an owned skin supplies its level.
 */
#include "rules/Numbers.h"

#include "EngineTest.h"
#include "StaticData/StaticFleetSkin.h"
#include "StaticData/StaticTranslationText.h"
#include "StaticData/StaticTreasure.h"
#include "StaticData/TextTable.h"
#include "TestPackage.h"
#include "core/PlayerPrefsEx.h"
#include "core/TextLanguage.h"
#include "model/UserModel.h"

namespace {

using TQ::Settings::LANGUAGE;
class Numbers : public EngineTest {};

TEST_F(Numbers, AreWrittenShort) {
    // The units come from the translations, so these have to be loaded before a number is written.
    StaticDataInterface::TranslationText->Init();
    // Extra digits are cut, never rounded up: 1999 is 1.9K. English steps by thousands from 1,000,
    // Chinese by 10,000 and 100,000,000, and a zero after the point is left out. The negative
    // number stays as it is.
    struct {
        int64_t number;
        const char *english, *chinese, *traditional;
    } cases[] = {
        {-5000, "-5000", "-5000", "-5000"},
        {999, "999", "999", "999"},
        {1999, "1.9K", "1999", "1999"},
        {15'000, "15K", "1.5万", "1.5萬"},
        {999'999, "999.9K", "99.9万", "99.9萬"},
        {1'250'000, "1.2M", "125万", "125萬"},
        {99'999'999, "99.9M", "9999.9万", "9999.9萬"},
        {2'550'000'000, "2.5B", "25.5亿", "25.5億"},
        {INT64_MAX, "9223372036.8B", "92233720368.5亿", "92233720368.5億"},
    };
    for (auto& c : cases)
        for (auto [language, text] :
             {std::pair(LANGUAGE::EN, c.english), {LANGUAGE::CN, c.chinese}, {LANGUAGE::TW, c.traditional}}) {
            TextLanguage::Instance().language = language;
            EXPECT_EQ(GameFunction::GetScienceNumber(c.number), text);
        }
}

TEST_F(Numbers, DirectionsTurnCounterClockwise) {
    struct {
        Vec2 to;
        float degrees;
    } cases[] = {{{0, 0}, 0}, {{2, 0}, 0}, {{0, 1}, 90}, {{0, -1}, -90}, {{-1, 0}, 180}, {{-3, -3}, -135}};
    // The angle is that of the first point seen from the second. It runs up to 180 and goes
    // negative below the axis, and two equal points give 0.
    for (auto& c : cases) EXPECT_FLOAT_EQ(GameFunction::GetAngleByPoint(c.to, {0, 0}), c.degrees);
    // Height doesn't count: 3 and 4 across make 5, whatever the 50 in z.
    EXPECT_EQ(GameFunction::getDistanceByPoint(Vec3{1, 1, 50}, Vec3{4, 5, 0}), 5);
}

TEST_F(Numbers, QualitiesHaveNumerals) {
    EXPECT_EQ(GameFunction::GetQualityStr(QualityType::Q100), "极");
    EXPECT_EQ(GameFunction::GetQualityStr(QualityType::Q107), "七");
    for (int none : {-1, 0, 99, 108}) EXPECT_EQ(GameFunction::GetQualityStr(QualityType(none)), "") << none;
}

TEST_F(Numbers, AttributesAreMadeOfFiveParts) {
    using enum AttributeType;
    AttributeMap parts = {
        {MaxHpBase, 10.f}, {MaxHpAdd, 5.f}, {MaxHpPct, 0.5f}, {MaxHpFinalAdd, 2.f}, {MaxHpFinalPct, 0.1f}};
    // ((10 + 5) x 1.5 + 2) x 1.1 = 26.95. Missing parts count as nothing.
    EXPECT_FLOAT_EQ(GameFunction::GetAttributeMaxValue(MaxHp, parts), 26.95f);
    EXPECT_FLOAT_EQ(GameFunction::GetAttributeMaxValue(MaxHp, {{MaxHpBase, 10.f}}), 10);
    EXPECT_EQ(GameFunction::GetAttributeMaxValue(Attack, parts), 0);
}

TEST_F(Numbers, TreasuresAndSkinsAddByLevel) {
    TempFolder saves;
    // Saved preferences go to a folder of this test's own.
    PlayerPrefsEx::SetFolder(saves.path);
    TestPackage package({
        {"CSV/Treasure.csv", TableText<Static_Treasure_t>({"ID|AttributeTypes|AttributeBaseValues|AttributeAddValue",
                                                           "lantern|20103;101|0.5;12|0.25;2"})},
        {"CSV/FleetSkin.csv", TableText<Static_FleetSkin_t>({"ID|AttributeTypes|AttributeBaseValues|AttributeAddValue",
                                                             "whale|601901|0.25|0.125", "plain|||"})},
    });
    StaticDataInterface::Treasure->Init();
    StaticDataInterface::FleetSkin->Init();
    // Treasures grow from the second level on: 0.5 + 0.25 x 2 = 1 and 12 + 2 x 2 = 16 at level 3.
    AttributeMap expected = {{AttributeType::MaxHpPct, 1.f}, {AttributeType::Attack, 16.f}};
    auto values = GameFunction::GetTreasureAddValue("lantern", 3);
    EXPECT_TRUE(std::ranges::equal(values, expected));
    ExpectError("不存在的chest");
    EXPECT_TRUE(GameFunction::GetTreasureAddValue("chest", 1).empty());

    // Skins count the first level too, and answer in percent: 0.25 + 0.125 x 2 = 0.5, which is 50.
    // Without a level the owned one is used.
    EXPECT_EQ(GameFunction::GetSkinAddAttribute("whale", 2), 50);
    EXPECT_EQ(GameFunction::GetSkinAddAttribute("whale"), 0) << "not owned";
    UserModel::Writable().mFleetSkinInfo["whale"].level = 4;
    EXPECT_EQ(GameFunction::GetSkinAddAttribute("whale"), 75);
    ExpectError("不存在属性加成的ShipID：plain");
    EXPECT_EQ(GameFunction::GetSkinAddAttribute("plain", 1), 0);
}

}  // namespace

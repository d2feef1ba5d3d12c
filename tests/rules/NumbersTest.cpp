#include "rules/Numbers.h"

#include "EngineTest.h"
#include "StaticData/StaticFleetSkin.h"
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
    struct {
        int64_t number;
        const char *traditional, *other;
    } cases[] = {
        {-5000, "-5000", "-5000"},    {999, "999", "999"},         {1000, "1000", "1k"},
        {1999, "1999", "1.9k"},       {9999, "9999", "9.9k"},      {15'000, "1.5m", "15k"},
        {999'999, "99.9m", "999.9k"}, {1'250'000, "125m", "1.2w"}, {250'000'000, "2.5b", "250w"},
    };
    for (auto& c : cases) {
        TextLanguage::Instance().language = LANGUAGE::TW;
        EXPECT_EQ(GameFunction::GetScienceNumber(c.number), c.traditional);
        for (auto language : {LANGUAGE::EN, LANGUAGE::CN}) {
            TextLanguage::Instance().language = language;
            EXPECT_EQ(GameFunction::GetScienceNumber(c.number), c.other);
        }
    }
    EXPECT_EQ(GameFunction::GetScienceNumberNormalFont(1'250'000), "1.2W");
    TextLanguage::Instance().language = LANGUAGE::TW;
    EXPECT_EQ(GameFunction::GetScienceNumberNormalFont(15'000), "1.5萬");
}

TEST_F(Numbers, DirectionsTurnCounterClockwise) {
    struct {
        Vec2 to;
        float degrees;
    } cases[] = {{{0, 0}, 0}, {{2, 0}, 0}, {{0, 1}, 90}, {{0, -1}, -90}, {{-1, 0}, 180}, {{-3, -3}, -135}};
    for (auto& c : cases) EXPECT_FLOAT_EQ(GameFunction::GetAngleByPoint(c.to, {0, 0}), c.degrees);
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
    EXPECT_FLOAT_EQ(GameFunction::GetAttributeMaxValue(MaxHp, parts), 26.95f);
    EXPECT_FLOAT_EQ(GameFunction::GetAttributeMaxValue(MaxHp, {{MaxHpBase, 10.f}}), 10);
    EXPECT_EQ(GameFunction::GetAttributeMaxValue(Attack, parts), 0);
}

TEST_F(Numbers, TreasuresAndSkinsAddByLevel) {
    TempFolder saves;
    PlayerPrefsEx::SetFolder(saves.path);
    TestPackage package({
        {"CSV/Treasure.csv", TableText<Static_Treasure_t>({"ID|AttributeTypes|AttributeBaseValues|AttributeAddValue",
                                                           "lantern|20103;101|0.5;12|0.25;2"})},
        {"CSV/FleetSkin.csv", TableText<Static_FleetSkin_t>({"ID|AttributeTypes|AttributeBaseValues|AttributeAddValue",
                                                             "whale|601901|0.25|0.125", "plain|||"})},
    });
    StaticDataInterface::Treasure->Init();
    StaticDataInterface::FleetSkin->Init();
    AttributeMap expected = {{AttributeType::MaxHpPct, 1.f}, {AttributeType::Attack, 16.f}};
    auto values = GameFunction::GetTreasureAddValue("lantern", 3);
    EXPECT_TRUE(std::ranges::equal(values, expected));
    ExpectError("不存在的chest");
    EXPECT_TRUE(GameFunction::GetTreasureAddValue("chest", 1).empty());

    EXPECT_EQ(GameFunction::GetSkinAddAttribute("whale", 2), 50);
    EXPECT_EQ(GameFunction::GetSkinAddAttribute("whale"), 0) << "not owned";
    UserModel::Instance().mFleetSkinInfo["whale"].level = 4;
    EXPECT_EQ(GameFunction::GetSkinAddAttribute("whale"), 75);
    ExpectError("不存在属性加成的ShipID：plain");
    EXPECT_EQ(GameFunction::GetSkinAddAttribute("plain", 1), 0);
}

}  // namespace

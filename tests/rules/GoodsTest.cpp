/*
 * Checks how lists of type, id and count become goods, how some props are exchanged for other
 * goods on the way, and how goods are shown. The fixture gives RulesTest four tiny tables and puts
 * the player in chapter 1. Each test then changes that player, asks for goods and mostly compares
 * them as short texts. The player's buildings, chapter and crew decide what a prop turns into, so
 * they have to be set before the goods are asked for.
 */
#include "rules/Goods.h"

#include <set>

#include "RulesTest.h"
#include "StaticData/StaticChapter.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticProp.h"
#include "StaticData/StaticShipBuild.h"
#include "core/Dialogs.h"
#include "engine/store/Archive.h"
#include "ui/DialogManager.h"

namespace {

using GameFunction::GetGoodsInfo;

class Goods : public RulesTest {
  protected:
    // The "sailor" prop draws from quality 103 and names H3 in its second parameter, which keeps
    // H3 out. H4 is of quality 104 and can't come either. No sailor has quality 100, so "nobody"
    // has none to draw.
    Goods()
        : RulesTest(
              {{"CSV/Prop.csv",
                TableText<Static_Prop_t>({"Id|Type|Parameter|Parameter2", "Gold|1||", "hourOfGold|101|1.5|",
                                          "hourOfWood|102|1|", "hourOfFood|103|1|", "hourOfDiamonds|104|1.5|",
                                          "hourOfScience|105|2|", "hourOfFeathers|106|2|", "sailor|801|103|H3",
                                          "nobody|801|100|"})},
               {"CSV/Hero.csv",
                TableText<Static_Hero_t>({"ID|HeroTypeID|Quality|Star|Name", "H1_1|H1|103|1|Alu", "H1_2|H1|103|2|Alu",
                                          "H2_1|H2|103|1|Bean", "H3_1|H3|103|1|Ink", "H4_1|H4|104|1|Pip"})},
               {"CSV/Chapter.csv",
                TableText<Static_Chapter_t>({"Id|TimeDiamond|TimeTechnologyPoint|TimePinion", "1|4|30|5", "2|8|60|7"})},
               {"CSV/ShipBuild.csv", TableText<Static_ShipBuild_t>({"BuildTypeId|Level|AttributeTypes|AttributeValues",
                                                                    "1|1|20102;700501|40;2", "1|2|700501;700503|10;0.5",
                                                                    "6|1|700501;700601;700701|4;3;5"})}},
              StaticDataInterface::Props, StaticDataInterface::Hero, StaticDataInterface::Chapter,
              StaticDataInterface::ShipBuild) {
        User().mUnlockChapterID = 1;
    }

    // "type id count" of each.
    static std::vector<std::string> Texts(const std::vector<GoodsInfo>& goods) {
        std::vector<std::string> texts;
        for (auto& info : goods) texts.push_back(fmt::format("{} {} {}", EnumName(info.type), info.ID, info.count));
        return texts;
    }
    using List = std::vector<std::string>;
};

TEST_F(Goods, ComeFromThreeColumns) {
    // A fraction in the count column is cut off, not rounded: 2.9 lanterns are 2.
    EXPECT_EQ(Texts(GetGoodsInfo("1;2;3", "Gold;H2;lantern", "10;1;2.9")),
              (List{"Props Gold 10", "Hero H2 1", "Treasure lantern 2"}));
    // The shorter column sets the length, so the third type without an id is dropped.
    EXPECT_EQ(Texts(GetGoodsInfo("1;1;1", "Gold;Gold", "10;20")), (List{"Props Gold 10", "Props Gold 20"}));
    // Without a type column each id is taken as a prop, and here the third count is left over.
    EXPECT_EQ(Texts(GetGoodsInfo("Gold;Gold", "10;20;30")), (List{"Props Gold 10", "Props Gold 20"}));
    EXPECT_TRUE(GetGoodsInfo("", "", "").empty());
}

TEST_F(Goods, OneFaultyEntryLeavesTheRest) {
    ExpectError("不存在的道具idsilver");
    // Unknown ids and types are skipped one by one, so the valid last entry still arrives. Only
    // the unknown prop has its message announced above.
    EXPECT_EQ(Texts(GetGoodsInfo("1;2;6;0;99;1", "silver;H9;part;x;y;Gold", "1;1;1;1;1;1")), List{"Props Gold 1"});
}

TEST_F(Goods, SailorsBringTheirRecord) {
    // Goods name the kind of sailor, H1, while the attached record names the row of the first
    // star, H1_1, at level 1.
    auto hero = GetGoodsInfo(GoodsType::Hero, "H1", 1).at(0);
    auto record = hero.parameters.at("heroInfo").Get<std::shared_ptr<HeroBaseInfo>>();
    EXPECT_EQ(record->heroID, "H1_1");
    EXPECT_EQ(record->level, 1);
    EXPECT_EQ(record->GetRealData()->name, "Alu");
    // A record without an id finds no row and must give null here.
    EXPECT_FALSE(HeroBaseInfo().GetRealData());
    // Also when goods are saved, as promised gifts are.
    auto saved = Load<GoodsInfo>(Save(hero));
    EXPECT_EQ(saved.parameters.at("heroInfo").Get<std::shared_ptr<HeroBaseInfo>>()->heroID, "H1_1");
}

TEST_F(Goods, PropsOfTimeBecomeWhatTheyStandFor) {
    // Wood is 1 x 3 x 3 = 9 and diamonds are 1.5 x 4 x 3 = 18: the prop's factor, the hourly rate,
    // the count. Gold, wood and food take their rates from the buildings, the others from the
    // chapter's row.
    auto& player = User();
    player.mShipBuildInfos[ShipBuildType::Deck] = {ShipBuildType::Deck, 2};
    player.mShipBuildInfos[ShipBuildType::Rudder] = {ShipBuildType::Rudder, 1};
    player.mShipBuildInfos[ShipBuildType::Food] = {ShipBuildType::Food, 7};  // the table has no such row
    struct {
        const char* prop;
        int64_t count;
        const char* goods;
    } cases[] = {
        {"hourOfGold", 3, "Props Gold 94"},  // 1.5 x (10 + 4) x 1.5 x 3 = 94.5
        {"hourOfWood", 3, "Props Wood 9"},         {"hourOfFood", 3, "Props Food 15"},
        {"hourOfDiamonds", 3, "Props Diamond 18"}, {"hourOfScience", 3, "Props TechnologyPoint 180"},
        {"hourOfFeathers", 3, "Props Pinion 30"},
    };
    for (auto& c : cases) EXPECT_EQ(Texts(GetGoodsInfo(GoodsType::Props, c.prop, c.count)), List{c.goods});

    player.mShipBuildInfos.clear();  // nothing comes in yet
    // Without buildings the rates are 2, 3 and 5, as in the rows of level 1, so gold is 1.5 x 2 x
    // 2 = 6.
    EXPECT_EQ(Texts(GetGoodsInfo("hourOfGold;hourOfWood;hourOfFood", "2;2;2")),
              (List{"Props Gold 6", "Props Wood 6", "Props Food 10"}));

    player.mUnlockChapterID = 77;  // beyond the last
    // A chapter past the table uses the last row: 2 x 7 = 14.
    EXPECT_EQ(Texts(GetGoodsInfo(GoodsType::Props, "hourOfFeathers", 1)), List{"Props Pinion 14"});
    // The rate would multiply the count by 120, far past the range, so the result stops at the
    // largest number.
    EXPECT_EQ(GetGoodsInfo(GoodsType::Props, "hourOfScience", INT64_MAX / 3).at(0).count, INT64_MAX) << "never wraps";
}

TEST_F(Goods, ARandomSailorIsANewOneIfThereIsOne) {
    auto drawn = [] {
        // A hundred draws gathered in a set show who can come at all, as long as the draw is
        // roughly even.
        std::set<std::string> texts;
        for (int i = 0; i < 100; ++i)
            for (auto& text : Texts(GetGoodsInfo(GoodsType::Props, "sailor", 1))) texts.insert(text);
        return texts;
    };
    using Set = std::set<std::string>;
    EXPECT_EQ(drawn(), (Set{"Hero H1 1", "Hero H2 1"}));
    auto& crew = User().mMyHeroInfos;
    // H1 with two stars still counts as H1, so only H2 is new.
    crew[1].heroID = "H1_2";
    EXPECT_EQ(drawn(), Set{"Hero H2 1"});
    // Once both are owned the draw falls back to the whole choice instead of giving nothing.
    crew[2].heroID = "H2_1";
    EXPECT_EQ(drawn(), (Set{"Hero H1 1", "Hero H2 1"}));
    EXPECT_TRUE(GetGoodsInfo(GoodsType::Props, "nobody", 1).empty());
}

TEST_F(Goods, AreShownWhenReceived) {
    TestPackage screens(
        {{Constant::ShowRewardPropsDialog, ""}, {Constant::HeroMsgDialog, ""}, {Constant::PropMsgDialog, ""}});
    auto& dialogs = DialogManager::Instance();
    // An empty list must not open a dialog.
    GameFunction::OpenRewardDialog({});
    EXPECT_FALSE(dialogs.IsDialogExist());
    for (int i = 0; i < 2; ++i) GameFunction::OpenRewardDialog(GetGoodsInfo("Gold", "5"));
    EXPECT_TRUE(dialogs.DestroyDialog(Constant::ShowRewardPropsDialog));
    EXPECT_FALSE(dialogs.IsDialogExist()) << "the second took the place of the first";
    // The type of the goods picks the dialog, one for sailors and another for props.
    GameFunction::OpenGoodsMsgDialog(GetGoodsInfo(GoodsType::Hero, "H1", 1).at(0));
    EXPECT_TRUE(dialogs.DestroyDialog(Constant::HeroMsgDialog));
    GameFunction::OpenGoodsMsgDialog(GetGoodsInfo("Gold", "5").at(0));
    EXPECT_TRUE(dialogs.DestroyDialog(Constant::PropMsgDialog));
}

}  // namespace

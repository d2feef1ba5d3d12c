/*
 * Checks the rules that decide when cabins, guns and the ship herself may be raised, and what
 * counts towards her hold. A fixture supplies small tables and a player at stage 1, chapter 2 with
 * 1000 gold; each test then changes the player's records and asks the rules anew. Expected values
 * depend on the order of steps, as later checks build on the cabins, guns and goods set before
 * them. Reading the toasts also empties them, so each such check sees what was said since the
 * last.
 */
#include "rules/Ship.h"

#include "RulesTest.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticGunUpLevel.h"
#include "StaticData/StaticProp.h"
#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticShipData.h"
#include "StaticData/StaticUnlock.h"

namespace {

using enum ShipBuildType;

// A row is looked up by the level a cabin or gun has now, and its goods are the price of the next
// one: a Deck at level 1 needs the 20 gold of row "1|1". The row of the highest level has a price
// too, but nothing follows it. BuildMaxLevels pairs with UnlockBuildIDs by position, so stage 1
// lets build 1 reach level 2, and stage 2 lets it reach 3.
class ShipTest : public RulesTest {
  protected:
    ShipTest()
        : RulesTest(
              {{"CSV/ShipBuild.csv",
                TableText<Static_ShipBuild_t>(
                    {"BuildTypeId|Level|BuildPageType|Priority|UnlcokChapterID|UseGoodsIDs|UseGoodsCounts",
                     "1|0|1|7|1|Gold|10", "1|1|1|7|1|Gold|20", "1|2|1|7|3|Gold|20", "1|3|1|7|3|Gold|20",
                     "6|0|1|5|1|Gold|10", "6|1|1|5|1|Gold|10", "6|2|1|5|1|Gold|10", "2001|0|2|1|1||",
                     "2001|1|2|1|1||"})},
               {"CSV/ShipData.csv",
                TableText<Static_ShipData_t>(
                    {"ShipStage|UnlockBuildIDs|BuildMaxLevels|UnlcokChapterID|UnlcokFleetLevel|UseGoodsIDs|"
                     "UseGoodsCounts",
                     "1|1;6;2001|2;1;1|2|1|Wood;Gold|5;100", "2|1;6;2001|3;2;1|2|1||"})},
               {"CSV/GunUpLevel.csv", TableText<Static_GunUpLevel_t>({"ID|UnlcokChapterID|UseGoodsIDs|UseGoodsCounts",
                                                                      "0|1|Gold|30", "1|5|Gold|30", "2|1||"})},
               {"CSV/Config.csv", TableText<Static_Config_t>({"Key|Value", "MaxShipBuildPeddenCount|1",
                                                              "GunPriority1|9", "GunPriority2|5", "GunPriority3|4"})},
               {"CSV/Prop.csv", TableText<Static_Prop_t>({"Id|Type", "Gold|1", "Wood|1", "Silk|302"})},
               {"CSV/Unlock.csv", TableText<Static_Unlock_t>({"Key|Type|Parameter", "FunctionShipExpansion|1|0"})}},
              StaticDataInterface::ShipBuild, StaticDataInterface::ShipData, StaticDataInterface::GunUpLevel,
              StaticDataInterface::Configs, StaticDataInterface::Props, StaticDataInterface::Unlock) {
        User().mShipStage = 1;
        User().mUnlockChapterID = 2;
        User().mUnlcokLevelID = 1;
        // Wood is left out on purpose: the stage test relies on the player having none at first.
        User().mProps["Gold"] = 1000;
    }
    static void Cabin(ShipBuildType type, int level) { User().mShipBuildInfos[type] = {type, level}; }
    static void Gun(int place, int level) { User().mGunSlotInfos[place] = {place, level}; }
    static ShipBuildType Next() { return GameFunction::GetMinLvShipBuildType(); }
};

TEST_F(ShipTest, CabinsRiseWhenNothingIsInTheWay) {
    auto can = [] { return GameFunction::ShipBuildCanUpLv(Deck); };
    EXPECT_FALSE(can()) << "not there";
    Cabin(Deck, 1);
    EXPECT_TRUE(can());
    User().mProps["Gold"] = 19;
    EXPECT_FALSE(can()) << "too dear";
    EXPECT_EQ(Toasts(), "");
    User().mProps["Gold"] = 1000;
    Cabin(Deck, 2);
    // Two limits hold at once here: row "1|2" asks for chapter 3, and stage 1 ends at level 2.
    // They are lifted one after the other, so each is seen to block by itself.
    EXPECT_FALSE(can()) << "a later chapter, and no level for this stage of the ship";
    User().mUnlockChapterID = 3;
    EXPECT_FALSE(can()) << "no level for this stage of the ship";
    User().mShipStage = 2;
    EXPECT_TRUE(can());
    Cabin(Rudder, 0);
    // MaxShipBuildPeddenCount is 1, so one cabin under construction takes the only place, even
    // though it is not the Deck.
    User().mShipBuildInfos[Rudder].buildStatus = TaskStatus::Pending;
    EXPECT_FALSE(can()) << "the carpenters are busy";
    User().mShipBuildInfos[Rudder].buildStatus = TaskStatus::Completed;
    Cabin(Deck, 3);
    EXPECT_FALSE(can()) << "the last level";
}

TEST_F(ShipTest, GunsRiseByChapter) {
    EXPECT_FALSE(GameFunction::GunIsUp(1, true));
    Gun(1, 0);
    EXPECT_TRUE(GameFunction::GunIsUp(1, true));
    Gun(1, 1);
    EXPECT_FALSE(GameFunction::GunIsUp(1, false));
    EXPECT_EQ(Toasts(), "");
    EXPECT_FALSE(GameFunction::GunIsUp(1, true));
    // The row for level 1 asks for chapter 5, and the message names the chapter before it, 5 - 1 =
    // 4, as the one to pass. The second argument decides whether the refusal is told.
    EXPECT_EQ(Toasts(), "通过第4章可升级");
    Gun(1, 2);
    EXPECT_FALSE(GameFunction::GunIsUp(1, true)) << "the last level";
    EXPECT_EQ(Toasts(), "");
}

TEST_F(ShipTest, TheNextToBuildIsTheLowestThenByPriority) {
    EXPECT_EQ(Next(), None);
    Cabin(AnimalHouse, 0);  // below deck
    // The row of this cabin has BuildPageType 2, and such cabins are not proposed.
    EXPECT_EQ(Next(), None);
    Cabin(Deck, 0);
    EXPECT_EQ(Next(), Deck);
    Cabin(Rudder, 0);
    // At equal levels the smaller number goes first: Rudder has priority 5, Deck 7.
    EXPECT_EQ(Next(), Rudder);
    Cabin(Rudder, 1);
    // Level outweighs priority: Deck at 0 comes before Rudder at 1.
    EXPECT_EQ(Next(), Deck);
    Cabin(Rudder, 0);
    // GunPriority1 is 9 and GunPriority2 is 5, so the second gun ties with the Rudder.
    Gun(1, 0), Gun(2, 0);
    EXPECT_EQ(Next(), Rudder) << "before a gun of the same priority";
    Gun(3, 0);
    // GunPriority3 is 4, which beats the Rudder's 5.
    EXPECT_EQ(Next(), Turret3);
    Gun(3, 1);
    EXPECT_EQ(Next(), Rudder) << "the gun has just been built";
    User().mProps["Gold"] = 0;
    EXPECT_EQ(Next(), None);
}

TEST_F(ShipTest, TheShipGrowsOnceItsDeckIsDone) {
    EXPECT_FALSE(GameFunction::ShipCanUpStage());
    Cabin(Deck, 2), Cabin(Rudder, 1), Cabin(AnimalHouse, 0);
    // The AnimalHouse is still at 0 though stage 1 allows it 1, so a cabin below deck need not be
    // finished.
    EXPECT_TRUE(GameFunction::ShipCanUpStage());
    EXPECT_FALSE(GameFunction::IsBuildUpStage()) << "no wood";
    User().mProps["Wood"] = 5;
    EXPECT_TRUE(GameFunction::IsBuildUpStage());
    User().mUnlockChapterID = 1;
    EXPECT_FALSE(GameFunction::ShipCanUpStage());
    User().mUnlockChapterID = 2;
    // Levels that the table lacks.
    Cabin(Deck, 77);
    // A level above the stage's maximum counts as reached: 77 is more than 2.
    EXPECT_TRUE(GameFunction::ShipCanUpStage());
    Cabin(AnimalHouse, 77);
    // The same unknown level on the AnimalHouse does stop the ship, so the two kinds of cabin must
    // not be treated alike.
    EXPECT_FALSE(GameFunction::ShipCanUpStage());
    Cabin(Deck, 2), Cabin(AnimalHouse, 0), Cabin(Rudder, 0);
    EXPECT_FALSE(GameFunction::ShipCanUpStage());
    Cabin(Rudder, 1);
    User().mShipStage = 2;
    EXPECT_FALSE(GameFunction::ShipCanUpStage()) << "the last stage";
}

TEST_F(ShipTest, OnlyGoodsForTradeFillTheHold) {
    User().mDealGoodsIDs = {{"Silk", 5}, {"Gold", 7}, {"?", 9}};
    // Silk alone is of type 302. Gold has another type and "?" has no row, so the sum is 5 and not
    // 21.
    EXPECT_EQ(GameFunction::GetCurCapacity(), 5);
}

}  // namespace

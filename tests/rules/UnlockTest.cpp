/*
 * Checks what opens a feature and what the player is told while it is shut. Most cases go through
 * a table of keys, each tried on a fresh player three ways: silently, with a toast, and as plain
 * text, which must agree. The other tests cover features whose own rules go beyond their row in
 * the table, and levels that wait for the sea to be explored.
 */
#include "rules/Unlock.h"

#include "RulesTest.h"
#include "StaticData/StaticAdsAssistance.h"
#include "StaticData/StaticChapter.h"
#include "StaticData/StaticLevel.h"
#include "StaticData/StaticPayShop.h"
#include "StaticData/StaticShipData.h"
#include "StaticData/StaticUnlock.h"
#include "core/Goods.h"

namespace {

// By the cases below, Type 1 asks for a passed level, 2 for task points, 3 for a stage of the
// ship, 4 for a purchase, and 5 is for later. UnlockPropID names goods that open a feature early.
// Some rows point on purpose at a level, goods or an offer that the other tables lack.
class UnlockTest : public RulesTest {
  protected:
    UnlockTest()
        : RulesTest(
              {{"CSV/Unlock.csv",
                TableText<Static_Unlock_t>({"Key|Type|Parameter|UnlockPropID", "reef|1|1005|", "early|1|1005|key",
                                            "never early|1|1005|nobody has it", "lost|1|7|", "points|2|50|",
                                            "stage|3|3|", "offer|4|Pass|", "no offer|4|?|", "later|5||",
                                            "PreferentialGift|1|0|", "FunctionSeaMap|1|1005|"})},
               {"CSV/Level.csv", TableText<Static_Level_t>({"Id|Name|LevelProgress", "1005|Reef|40"})},
               {"CSV/Chapter.csv", TableText<Static_Chapter_t>({"Id|BattleLevelID", "1|1004;1005"})},
               {"CSV/AdsAssistance.csv", TableText<Static_AdsAssistance_t>({"AdsID|RewardIDs", "3|Gold", "10|key"})},
               {"CSV/ShipData.csv", TableText<Static_ShipData_t>({"ShipStage|Name", "1|Raft", "3|Sloop"})},
               {"CSV/PayShop.csv",
                TableText<Static_PayShop_t>({"ID|Name|GiftType", "Pass|Captain's pass|1", "Chest|Chest|6"})}},
              StaticDataInterface::Unlock, StaticDataInterface::Level, StaticDataInterface::Chapter,
              StaticDataInterface::AdsAssistance, StaticDataInterface::ShipData, StaticDataInterface::PayShop) {}
};

TEST_F(UnlockTest, TellsWhatIsMissing) {
    static constexpr auto nothing = [](UserModel&) {};
    struct {
        const char* key;
        // A plain function pointer is enough, since none of the lambdas captures anything.
        void (*given)(UserModel&);
        bool open;
        // Reef is the second level in the list of chapter 1, hence "1-2". To have reached 1005 is
        // not to have passed it; 1006 is. The key is the reward of the row for 10 ads, so 3
        // received leave 7 to watch; once 10 are watched but not received, the text sends the
        // player to collect it. Goods that no such row gives leave the level as the single way,
        // and a row that leads nowhere stays shut without a text.
        const char* missing;
    } cases[] = {
        {"nonsense", nothing, false, ""},
        {"reef", [](auto& user) { user.mUnlcokLevelID = 1005; }, false, "通过“1-2 Reef”解锁"},
        {"reef", [](auto& user) { user.mUnlcokLevelID = 1006; }, true, ""},
        {"lost", nothing, false, ""},
        {"early", nothing, false, "再观看10个广告或通过“1-2 Reef”解锁"},
        {"early", [](auto& user) { user.mReceiveAdsAsstanceTimes = 3; }, false, "再观看7个广告或通过“1-2 Reef”解锁"},
        {"early", [](auto& user) { user.mAdsAsstanceTimes = 10; }, false, "请前往远航助力领取特权"},
        {"early", [](auto& user) { user.mProps["key"] = 1; }, true, ""},
        // Players who have passed the level need no privilege.
        {"early", [](auto& user) { user.mAdsAsstanceTimes = 10, user.mUnlcokLevelID = 1006; }, true, ""},
        {"never early", nothing, false, "通过“1-2 Reef”解锁"},
        {"points", [](auto& user) { user.mProps[Constant::TaskPoint] = 49; }, false, "需要50任务点解锁"},
        {"points", [](auto& user) { user.mProps[Constant::TaskPoint] = 50; }, true, ""},
        {"stage", [](auto& user) { user.mShipStage = 2; }, false, "船只类型达到Sloop解锁"},
        {"stage", [](auto& user) { user.mShipStage = 3; }, true, ""},
        {"offer", nothing, false, "购买Captain's pass解锁"},
        {"offer", [](auto& user) { user.mPurchaseGoodsInfos["Pass"]; }, true, ""},
        {"no offer", nothing, false, ""},
    };
    for (auto& c : cases) {
        // Must come before the case's own change, which would be wiped out otherwise.
        Forget();
        c.given(User());
        EXPECT_EQ(GameFunction::IsUnlockFunction(c.key, false), c.open) << c.key;
        EXPECT_EQ(Toasts(), "");
        EXPECT_EQ(GameFunction::IsUnlockFunction(c.key, true), c.open) << c.key;
        EXPECT_EQ(Toasts(), c.missing);
        EXPECT_EQ(GameFunction::UnlockCondition(c.key), c.missing);
    }
    EXPECT_EQ(GameFunction::UnlockCondition("later"), "后续解锁");
    // Such a feature has a text, but asking for a toast does not show it.
    EXPECT_FALSE(GameFunction::IsUnlockFunction("later", true));
    EXPECT_EQ(Toasts(), "");
}

TEST_F(UnlockTest, SomeFeaturesHaveRulesOfTheirOwn) {
    EXPECT_FALSE(GameFunction::IsUnlockFunctionSeaMap(false));
    User().mShipBuildInfos[ShipBuildType::Rudder].buildLevel = 1;
    // The row asks for level 1005, but a Rudder at level 1 opens the sea map without it.
    EXPECT_TRUE(GameFunction::IsUnlockFunctionSeaMap(false));

    EXPECT_FALSE(GameFunction::IsUnlockFunctionAutoFight(true));
    EXPECT_EQ(Toasts(), "购买打捞助手后解锁");
    // Writing 0 still creates the entry, and its presence is what counts, not the amount.
    User().mProps["U1008"] = 0;  // to have had it is enough
    EXPECT_TRUE(GameFunction::IsUnlockFunctionAutoFight(true));
    EXPECT_FALSE(GameFunction::IsUnlockFunctionMultSpeed(false));

    // Naming the key creates the record. This offer has GiftType 1, which does not bring up the
    // button even when the level is right; the Chest, of type 6, does.
    User().mGiftPushInfos["Pass"];
    EXPECT_FALSE(GameFunction::IsShowFunctionPreferentialGift());
    User().mUnlcokLevelID = 1;
    EXPECT_FALSE(GameFunction::IsShowFunctionPreferentialGift());
    User().mGiftPushInfos["Chest"];
    EXPECT_TRUE(GameFunction::IsShowFunctionPreferentialGift());
}

TEST_F(UnlockTest, FightsNeedAnExploredSea) {
    User().mSailExplore = 39.9f;
    // LevelProgress is 40 and the bound belongs to the open side: 39.9 is too little, 40 is
    // enough.
    EXPECT_FALSE(GameFunction::IsUnlockLevelID(1005, true));
    EXPECT_EQ(Toasts(), "需要探索度达到40才可解锁");
    User().mSailExplore = 40;
    EXPECT_TRUE(GameFunction::IsUnlockLevelID(1005, true));
    // Level 9 has no row, so there is no exploration to demand and it counts as open.
    EXPECT_TRUE(GameFunction::IsUnlockLevelID(9, true));
}

}  // namespace

/*
 * Follows a catch from the sea to the player: it is either granted at once or kept in the hold
 * until it is opened, dropped or lost in a fight. The fixture replaces the drift, chapter and
 * config tables with a few rows, from which the expected numbers can be worked out by hand. The
 * hold lives in User(), the goods found during a battle are counted in BattleManager, and later
 * steps in a test depend on both.
 */
#include "actions/Salvage.h"

#include <set>

#include "ActionTest.h"
#include "StaticData/StaticChapter.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticDrift.h"
#include "battle/BattleManager.h"
#include "rules/RulesTest.h"

namespace {

using namespace ApiHelper;

struct SalvageTest : ActionTest {
    // The member sea is built before this body runs, so the three Init calls can read its tables.
    // Chapter 1 also names "none", which has no drift row and must never be caught.
    SalvageTest()
        : sea({{"CSV/Drift.csv",
                TableText<Static_Drift_t>({"ID|AddType|Weight|RewardTypes|RewardIDs|RewardCounts|"
                                           "RewardWeight",
                                           "chest|1|1|1|Wood|7|1", "coins|2|1|1|Gold|10|1", "odd|5|0|1|Gold|10|1"})},
               {"CSV/Chapter.csv", TableText<Static_Chapter_t>({"Id|FishIDs", "1|chest;none;coins"})},
               {"CSV/Config.csv", TableText<Static_Config_t>(
                                      {"Key|Value", "DriftStockRatio|0.5", "BattleLoseFallCountOnSalvage|0.3"})}}) {
        StaticDataInterface::Drift->Init();
        StaticDataInterface::Chapter->Init();
        StaticDataInterface::Configs->Init();
        User().mUnlockChapterID = 1;
        Give("Gold", 0);
        Give("Wood", 0);
    }
    TestPackage sea;
};

TEST_F(SalvageTest, ACatchIsEitherGoodsOrSomethingToCarry) {
    std::set<std::string> caught;
    int coins = 0;
    for (int i = 0; i < 100; ++i) {
        std::string id = ExecFishing({});
        caught.insert(id);
        // An empty id means that coins were granted straight away, so gold has to be 10 for each
        // such catch so far.
        coins += id.empty();
        ASSERT_EQ(Props("Gold"), 10 * coins);
    }
    EXPECT_EQ(caught, (std::set<std::string>{"", "chest"}));
    EXPECT_EQ(Props("Wood"), 0) << "the chest is not opened yet";
    EXPECT_EQ(Call(ReceiveShipBuildReward, ShipBuildType::Food, std::string("chest"), Vec3()), "0 Wood 7");
    EXPECT_EQ(Props("Wood"), 7);
}

TEST_F(SalvageTest, TheHoldKeepsWhatIsNotGoods) {
    std::string chest = "chest", coins = "coins";
    EXPECT_EQ(Call(AddSalvageGoods, std::string("none")), "10 不存在的打捞物none");
    EXPECT_EQ(Call(AddSalvageGoods, std::string("odd")), "no answer");
    EXPECT_EQ(Call(AddSalvageGoods, chest), "0 Salvage:chest 1");
    BattleManager::Instance().mIsSalvage = true;
    // The stock ratio halves the 10 gold of the row to 5 for the player, while the battle's count
    // keeps the full 10 each time, 20 after two.
    EXPECT_EQ(Call(AddSalvageGoods, coins), "0 Gold 5");
    EXPECT_EQ(Call(AddSalvageGoods, coins), "0 Gold 5");
    EXPECT_EQ(BattleManager::Instance().mSalvageGetProps.at("Gold"), 20) << "as they were found";
    EXPECT_EQ(Props("Gold"), 10);

    Call(AddSalvageGoods, chest);
    // The hold now has two chests, as the coins never stayed in it. Its valid indices are 0 and 1,
    // so -1 and 2 lie just outside.
    for (int index : {-1, 2}) EXPECT_EQ(Call(RemoveSalvageGoods, index), "10 删除打捞物品数组越界");
    EXPECT_EQ(Call(RemoveSalvageGoods, 1), "0");
    EXPECT_EQ(Call(ReceiveSalvageGoods), "0 Wood 7");
    EXPECT_EQ(Call(ReceiveSalvageGoods), "0") << "it is empty now";

    Give("VipResourceUp", 1);
    // The privilege raises 10 to 12 before the ratio is applied: the player gets 6, and the
    // battle's count goes from 20 to 32.
    EXPECT_EQ(Call(AddSalvageGoods, coins), "0 Gold 6");
    EXPECT_EQ(BattleManager::Instance().mSalvageGetProps.at("Gold"), 32) << "with what a privilege adds";
}

TEST_F(SalvageTest, ALostFightTakesAShareOfTheHold) {
    // The first pair is spelt out because the list's type is deduced from it. A share of 0.3 takes
    // 3 of 10 goods; with 8 protected only 2 can go, and with 20 protected none.
    for (auto [saved, lost] : {std::pair(0, 3), {8, 2}, {20, 0}}) {
        RunningManager::Instance().mShipFinialAttribute[AttributeType::BattleLoseSaveSalvageCount] = float(saved);
        User().mSalvageGoodsIDs.assign(10, "chest");
        EXPECT_EQ(RemoveSalvageGoodsByBattleLose().size(), size_t(lost)) << saved;
        EXPECT_EQ(User().mSalvageGoodsIDs.size(), size_t(10 - lost));
    }
}

}  // namespace

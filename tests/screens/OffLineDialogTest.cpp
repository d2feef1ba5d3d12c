/*
 * Checks the window that pays for the time a player was away. The tests write that time, in
 * seconds, and the cabins' levels straight into the player's record, open the window and compare
 * what is owned before and after a press. Time changed while the window is open matters too, as it
 * must neither pay for nothing nor lose what was paid for.
 */
#include "GameTest.h"
#include "StaticData/StaticAdsCount.h"
#include "actions/Shop.h"
#include "core/Dialogs.h"
#include "engine/controls/Text.h"
#include "model/UserModel.h"
#include "rules/Numbers.h"
#include "rules/OffLine.h"
#include "ui/DialogManager.h"

namespace {

struct OffLineDialogTest : GameTest {
    OffLineDialogTest() { EnterGame(); }
};

TEST_F(OffLineDialogTest, ItPaysOnceWhatHasGathered) {
    auto& player = UserModel::Writable();
    for (auto& [type, cabin] : player.mShipBuildInfos) cabin.buildLevel = 1;
    for (int multiplier : {1, 3}) {
        SCOPED_TRACE(multiplier);
        // The maximum is in hours and the record in seconds, so a maximum of 2 would give 7200,
        // which is just full.
        player.mOffLineRewardTime = GameFunction::GetMaxOffLineTime() * 3600;
        DialogManager::Instance().CreateDialog(Constant::OffLineDialog);
        Run(0.7f);
        EXPECT_TRUE(IsShown("OffLineDialog/mFullRoot"));
        // Worked out before the press, since paying uses up the time it is reckoned from.
        auto rewards = GameFunction::GetOffLineRewards(player.mOffLineRewardTime);
        ASSERT_FALSE(rewards.empty());
        int64_t gold = player.mProps.at("Gold");
        Press("OffLineDialog/reward" + std::to_string(multiplier));
        Run(0.5f);
        // With 100 gold and a reward of 50, the button for three times has to leave 250.
        EXPECT_EQ(player.mProps.at("Gold"), gold + rewards[0].count * multiplier);
        EXPECT_TRUE(IsShown("OffLineDialog/mNoFullRoot"));
        EXPECT_FALSE(IsShown("OffLineDialog/mGoodsItems"));
        DialogManager::Instance().DestroyAllDialog();
        Run(0.5f);
    }
}

TEST_F(OffLineDialogTest, WhatPrivilegesAddShowsAtOnce) {
    for (auto& [type, cabin] : Player().mShipBuildInfos) cabin.buildLevel = 1;
    Player().mOffLineRewardTime = GameFunction::GetMaxOffLineTime() * 3600;
    Open(Constant::OffLineDialog);
    // Kept to compare with, as the purchase raises the maximum and the same time no longer fills
    // it.
    std::string most = TextAt("OffLineDialog/mOffLineMaxTime");
    ApiHelper::PurchaseShopGoods("AdsVip3");
    Run(0.1f);
    EXPECT_NE(TextAt("OffLineDialog/mOffLineMaxTime"), most);
    EXPECT_FALSE(IsShown("OffLineDialog/mFullRoot"));

    ApiHelper::PurchaseShopGoods("AdsVip4");
    Run(0.1f);
    // Read after the second purchase, so it has to show the new amount without the window being
    // opened again.
    std::string shown = TextAt("OffLineDialog/mGoodsItems/mPropCountTxt");
    int64_t gold = Owned("Gold");
    Press("OffLineDialog/reward1");
    // The window shows a shortened number, so the gold gained is put into the same form before
    // comparing.
    EXPECT_EQ(shown, GameFunction::GetScienceNumber(Owned("Gold") - gold));
}

TEST_F(OffLineDialogTest, ItComesBeforeAStory) {
    auto& player = UserModel::Writable();
    player.mTrainEventInfos.Add(7, {7, 4, 4});
    player.mOffLineRewardTime = 7200;
    // The next game reads the record from the folder, so the changes have to be saved before this
    // one ends.
    player.SaveData();
    game.reset();
    EnterGame();
    Run(3);
    EXPECT_TRUE(IsShown("OffLineDialog"));
    EXPECT_FALSE(IsShown("EventDialog"));
}

TEST_F(OffLineDialogTest, WhatWasPaidForIsHandedOutWithoutItsScreen) {
    auto& player = UserModel::Writable();
    for (auto& [type, cabin] : player.mShipBuildInfos) cabin.buildLevel = 1;
    player.UpdateFunctionDayAdTimes(int(FunctionDayAdsType::OffLine), 2);  // the next one costs diamonds
    player.mProps["Diamond"] = 1000;
    DialogManager::Instance().CreateDialog(Constant::OffLineDialog);
    // Emptied after the window was created, so the press meets a time that is worth nothing.
    player.mOffLineRewardTime = 0;
    Run(0.5f);
    Press("OffLineDialog/reward3");
    EXPECT_FALSE(IsShown("PopComponent/ok")) << "three times nothing";

    player.mOffLineRewardTime = 7200;
    // The window still shows the empty state, so the first press refreshes it and the second one
    // asks for the diamonds.
    Press("OffLineDialog/reward3");
    EXPECT_TRUE(IsShown("OffLineDialog/mGoodsItems")) << "first it shows what for";
    EXPECT_FALSE(IsShown("PopComponent/ok"));
    Press("OffLineDialog/reward3");
    Run(0.5f);
    // The question outlives the window that asked it, and its "ok" must still pay out.
    DialogManager::Instance().DestroyAllDialog();
    Run(0.5f);
    int64_t gold = player.mProps.at("Gold");
    Press("PopComponent/ok");
    Run(0.5f);
    EXPECT_LT(player.mProps.at("Diamond"), 1000);
    EXPECT_GT(player.mProps.at("Gold"), gold);
    EXPECT_TRUE(IsShown("ShowRewardPropsDialog"));
}

}  // namespace

/*
 * Checks the screens around the fleet's level: its tasks and rewards, the handbook of small ships,
 * the totals they add up to, and the skins. Most tests write the player's data directly, open a
 * dialog, tap in it, and compare both the texts shown and the data behind them. SeeReward clears
 * away the window that a reward opens, so that the taps after it reach the dialog below.
 */
#include "FleetScreenTest.h"
#include "StaticData/StaticFleetShip.h"
#include "core/Dialogs.h"
#include "engine/controls/Text.h"
#include "rules/Goods.h"
#include "rules/Tasks.h"
#include "ui/DialogManager.h"

namespace {

// Numbers of fleet slots; kGold is the gold ship's, not an amount of money.
constexpr int kGold = 10101, kScout = 10201, kTransport = 10301;

class FleetLevelTest : public FleetScreenTest {
  protected:
    // Fails if the reward didn't appear, then closes it through the DialogManager and leaves it
    // 0.6 seconds to go.
    void SeeReward(const char* dialog = "ShowRewardPropsDialog") {
        ASSERT_TRUE(IsShown(dialog));
        DialogManager::Instance().DestroyDialog(Game::Find(dialog)->Get<BaseDialog>());
        Run(0.6f);
    }
    // Overwrites the tasks that exist at the moment of the call, so InitFleetLevelTask has to come
    // first, and a new level with its own tasks needs another call.
    void FinishTasks() {
        for (auto& [id, task] : Player().mFleetLevelTaskInfos) task = {id, 99, TaskStatus::Completed};
    }
};

TEST_F(FleetLevelTest, TheFleetRisesToItsHighestLevel) {
    Player().InitFleetLevelTask();
    std::string dialog = "FleetLevelDialog/";
    Open(Constant::FleetLevelDialog);
    EXPECT_EQ(TextAt(dialog + "mTextFleetLevel"), "2");
    EXPECT_EQ(TextAt(dialog + "mTextNextSlotCount"), "15");
    EXPECT_EQ(TextAt(dialog + "mTextNextMaxLevel"), "") << "stays as it is";
    Tap(dialog + "levelup");
    EXPECT_EQ(Player().mFleetLevel, 2) << "the tasks aren't done";
    // Written into the slots without a task event; the open dialog has to notice by itself that
    // the third task is done.
    for (int ship : {10101, 10102, 10103, 10104}) Slot(ship).upLevelStatus = FleetShipStatus::Complete;
    Run(0.5f);
    EXPECT_TRUE(IsShown(dialog + "Fleet2_3/take")) << "her ships are ready";
    Tap(dialog + "back");

    FinishTasks();
    Open(Constant::FleetLevelDialog);
    int64_t gears = Player().PropCount("Pinion");
    // The second press must not pay again: the count rises by 60, not by 120.
    PressTwice(dialog + "Fleet2_1/take");
    Run(0.6f);
    SeeReward();
    EXPECT_EQ(Player().PropCount("Pinion"), gears + 60);
    EXPECT_FALSE(IsShown(dialog + "Fleet2_1/take"));
    PressTwice(dialog + "levelup");
    Run(2);
    EXPECT_EQ(Player().mFleetLevel, 3);
    // 480 more than at the start: 60 were taken by hand, and the rise itself brings the other 420,
    // once, although its button was pressed twice.
    EXPECT_EQ(Player().PropCount("Pinion"), gears + 60 + 2 * 60 + 300);
    SeeReward("FleetNewDiscoveriesDialog");
    EXPECT_TRUE(IsShown(dialog + "Fleet3_1"));

    // Level 3 has brought tasks of its own, so these have to be finished as well.
    FinishTasks();
    Tap(dialog + "levelup");
    Run(1);
    SeeReward("FleetNewDiscoveriesDialog");
    EXPECT_EQ(Player().mFleetLevel, 4);
    // Level 4 is the last one: the mark for it replaces the button, the next level and the tasks.
    EXPECT_TRUE(IsShown(dialog + "mMaxLevelObj"));
    EXPECT_FALSE(IsShown(dialog + "levelup"));
    EXPECT_EQ(TextAt(dialog + "mTextNextLevel"), "");
    EXPECT_FALSE(IsShown(dialog + "mTasks"));
}

TEST_F(FleetLevelTest, GoLeadsToTheTaskAndClosesTheWindow) {
    Player().InitFleetLevelTask();
    for (int ship : {kScout, kTransport}) Slot(ship).level = 1;
    // The transport's map also has a button for the window.
    Open(Constant::FleetShipQuickDialog, {{"FleetSlotInfo", Player().mFleetSlotInfos.Share(kTransport)}});
    EXPECT_FALSE(IsShown("FleetShipQuickDialog/FleetLevel/mRedTip"));
    // Reports 99 dispatches at once, which completes the first task; the red dot is looked for a
    // good second later.
    GameFunction::ExecTaskEvent(TaskType::FleetShipDispatchOnce, 99);
    Run(1.1f);
    EXPECT_TRUE(IsShown("FleetShipQuickDialog/FleetLevel/mRedTip")) << "one reward waits there";
    Tap("FleetShipQuickDialog/FleetLevel");
    // The window below was opened for the transport. The task's button must turn it to the scout
    // ship and close the level dialog.
    Tap("FleetLevelDialog/Fleet2_1/go");
    Run(0.6f);
    EXPECT_EQ(TextAt("FleetShipQuickDialog/title/mTextName"), "Scout ship");
    EXPECT_FALSE(IsShown("FleetLevelDialog"));
}

TEST_F(FleetLevelTest, TheHandbookShowsWhatIsMissing) {
    Player().AddFleetShip("Ship106a");
    std::string dialog = "FleetHandBookDialog/";
    Open(Constant::FleetHandBookDialog);
    EXPECT_EQ(TextAt(dialog + "mTextHaveNum"), "1/8");
    EXPECT_TRUE(IsShown(dialog + "Ship107a/mObjectLock"));
    Tap(dialog + "mTabs/1");
    // The cells are used again when the tab changes, so a lock left on from the last tab would
    // show here on a ship that is owned.
    EXPECT_FALSE(IsShown(dialog + "Ship106a/mObjectLock")) << "a cell that showed a missing one before";
    EXPECT_TRUE(IsShown(dialog + "Ship106b/mObjectLock"));
    Tap(dialog + "Ship106a");
    EXPECT_TRUE(IsShown("FleetHandBookMsgDialog"));
}

TEST_F(FleetLevelTest, ShipsWithAPlaceScoreInTheTotals) {
    Slot(kGold).fleetShipID = "Ship104a";
    Open(Constant::FleetAttributeInfoDialog);
    EXPECT_EQ(TextAt("FleetAttributeInfoDialog/mTotalScore"), "80");
    EXPECT_EQ(TextAt("FleetAttributeInfoDialog/mAttributeValue"), "0%");
}

TEST_F(FleetLevelTest, WhatEachSmallShipBringsIsInTheTotals) {
    for (auto* ship : StaticDataInterface::FleetShip->Rows()) {
        Slot(kGold).fleetShipID = ship->ID;
        Open(Constant::FleetAttributeInfoDialog);
        auto* dialog = Game::Find("FleetAttributeInfoDialog");
        ASSERT_TRUE(dialog);
        // The search also meets lines that are switched off, so a text counts if its line is
        // active and shows something other than 0%. One such line is enough for each ship in the
        // table.
        EXPECT_TRUE(std::ranges::any_of(dialog->GetAllBelow<Text>(), [](auto* text) {
            auto& line = *text->object;
            return line.name == "mAttributeValue" && line.IsActiveInTree() && text->GetText() != "0%";
        })) << ship->ID;
        DialogManager::Instance().DestroyAllDialog();
        Run(0.6f);
    }
}

TEST_F(FleetLevelTest, ASkinIsWornTakenOffAndExchanged) {
    for (auto* skin : {"SkinKoi", "SkinSunset"}) Player().AddFleetSkin(skin);
    std::string dialog = "FleetSkinDialog/";
    Open(Constant::FleetSkinDialog, {{"FleetID", kGold}});
    // A reference into the slot, so each check below reads what the last tap has left there.
    auto& worn = Slot(kGold).skinID;
    Tap(dialog + "SkinSnow");
    EXPECT_EQ(worn, "") << "not owned";
    Tap(dialog + "SkinKoi");
    EXPECT_EQ(worn, "SkinKoi");
    EXPECT_TRUE(IsShown(dialog + "SkinKoi/mSelect"));
    EXPECT_EQ(TextAt(dialog + "SkinKoi/mDes"), "Worn: 1 of 1");
    Tap(dialog + "SkinKoi");
    EXPECT_EQ(worn, "");
    Tap(dialog + "SkinKoi");
    Tap(dialog + "SkinSunset");
    EXPECT_EQ(worn, "SkinSunset");
    Slot(kScout).skinID = "SkinKoi";
    // The only SkinKoi is on the scout ship now. The tap takes SkinSunset off without putting
    // SkinKoi on.
    Tap(dialog + "SkinKoi");
    EXPECT_EQ(worn, "") << "another ship wears the only one";
    EXPECT_FALSE(IsShown(dialog + "SkinSunset/mSelect"));

    // The error has to be announced before the dialog is opened with a number that belongs to no
    // slot; the dialog then doesn't stay open.
    ExpectError("不存在的FleetID：5");
    Tap(dialog + "back");
    Open(Constant::FleetSkinDialog, {{"FleetID", 5}});
    EXPECT_FALSE(IsShown("FleetSkinDialog"));
}

TEST_F(FleetLevelTest, AnySkinIsForSale) {
    int answers = 0;
    std::string dialog = "SkinSelectSelfDialog/";
    // Counts how often the dialog reports a choice: not for an empty one, and once for two quick
    // presses.
    Open(Constant::SkinSelectSelfDialog, {{"callback", Action<>(Always([&] { ++answers; }))}});
    Tap(dialog + "choose");
    EXPECT_EQ(answers, 0) << "nothing is chosen";
    Tap(dialog + "SkinKoi");
    Tap(dialog + "SkinSnow");
    EXPECT_FALSE(IsShown(dialog + "SkinKoi/mSelect"));
    PressTwice(dialog + "choose");
    Run(1);
    EXPECT_EQ(answers, 1);
    ASSERT_TRUE(Player().mFleetSkinInfo.contains("SkinSnow"));
    SeeReward("RewardSkinDialog");

    // This time without a callback, and with a skin that is owned already: the reward still
    // appears, and the skin's entry stands at level 1.
    Open(Constant::SkinSelectSelfDialog);
    Tap(dialog + "SkinSnow");
    Tap(dialog + "choose");
    EXPECT_EQ(Player().mFleetSkinInfo.at("SkinSnow").level, 1);
    EXPECT_TRUE(IsShown("RewardSkinDialog"));
    EXPECT_FALSE(IsShown("SkinSelectSelfDialog"));
}

}  // namespace

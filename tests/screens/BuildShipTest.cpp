/*
 * Checks the dialogs in which the ship's facilities are raised, the ship is promoted and her parts
 * are worn. The tests set levels, gold and stage directly in Player(), open a dialog and tap its
 * buttons, then compare the stored state with what is shown. Some changes are made through
 * ApiHelper while a dialog is open, to see that it follows them. Direct changes to progress mostly
 * come before the dialog is opened, because it is the opening that shows them.
 */
#include "GameTest.h"
#include "StaticData/StaticShipData.h"
#include "actions/Answers.h"
#include "actions/Cabins.h"
#include "actions/Goods.h"
#include "battle/effect/BattleBubbleData.h"
#include "core/Dialogs.h"
#include "core/Routes.h"
#include "engine/controls/Text.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/object/Object.h"
#include "model/RunningManager.h"
#include "model/SailRouteInfo.h"
#include "model/UserModel.h"
#include "ui/DialogManager.h"

namespace {

// Starts with a million of gold and wood, so that a refusal has another reason than the price
// unless a test takes the gold away.
class BuildShipTest : public GameTest {
  protected:
    BuildShipTest() {
        EnterGame();
        for (auto* prop : {"Gold", "Wood"}) Player().mProps[prop] = 1000000;
    }

    // Hides the Open of GameTest, which is why the call inside has to name its class.
    void Open(const Parameters& parameters = {}) { GameTest::Open(Constant::BuildShipDialog, parameters); }
};

TEST_F(BuildShipTest, WorkBeginsAndIsPaidOnce) {
    Player().mShipBuildInfos.at(ShipBuildType::Rudder).buildLevel = 1;
    Player().mProps["Gold"] = 0;
    Open();
    EXPECT_FALSE(IsShown("MainDialog/mNormalUiObject"));
    EXPECT_FALSE(IsShown("BuildShipDialog/Rudder/mRedObj"));
    // Goes through ApiHelper rather than into mProps, and the red mark has to appear in the dialog
    // that is already open.
    ApiHelper::UpdateProps("Gold", 1000000, PropChannelType::None);
    EXPECT_TRUE(IsShown("BuildShipDialog/Rudder/mRedObj"));
    Tap("BuildShipDialog/Rudder");
    int64_t gold = Player().mProps.at("Gold");
    // Read once, because the button disappears with the first accepted press and the later ones
    // still have to hit its place.
    Vec2 upgrade = Input::PixelOf(*Game::Find("BuildShipDialog/upgrade"));
    PressOn(upgrade, 3);
    int64_t left = Player().mProps.at("Gold");
    EXPECT_LT(left, gold);
    EXPECT_EQ(Player().mShipBuildInfos.at(ShipBuildType::Rudder).buildStatus, TaskStatus::Pending);
    EXPECT_TRUE(BattleBuildingEventData::IsUnderWay(ShipBuildType::Rudder));
    EXPECT_FALSE(IsShown("BuildShipDialog/upgrade"));
    EXPECT_EQ(Game::Find("BuildShipDialog/mBuildingCountTxt")->Get<Text>()->GetText().front(), '1');
    // Who taps on until it is done doesn't begin the next level.
    Player().mShipStage = Player().mUnlockChapterID = 3;
    // Ends the work at once. The button returns to the same spot, and a press that comes right
    // then must neither start the next level nor take gold, which the last check confirms.
    ApiHelper::UpLevelShipBuild(ShipBuildType::Rudder);
    EXPECT_TRUE(IsShown("BuildShipDialog/upgrade"));
    PressOn(upgrade, 1);
    Tap("BuildShipDialog/Close");
    EXPECT_TRUE(IsShown("MainDialog/mNormalUiObject"));
    EXPECT_EQ(Player().mProps.at("Gold"), left);
}

TEST_F(BuildShipTest, NoIslandTakesTheViewFromTheShip) {
    // Gives the camera half a second to settle before its height is read. This time counts in the
    // waits below.
    auto view = [] {
        Run(0.5f);
        return Camera::Instance().object->WorldPosition().y;
    };
    Player().mShipBuildInfos.at(ShipBuildType::Rudder).buildLevel = 1;
    Open();
    float ship = view();
    RunningManager::Instance().AddSailRoutEvent(int(SailRouteEventType::Island));
    ASSERT_TRUE(RunUntil([] { return Route().isArrived; }));
    // The ship has arrived at an island, but with the dialog open the camera stays where it was.
    // Closing the dialog lets it go up to the island.
    EXPECT_EQ(view(), ship);
    Tap("BuildShipDialog/Close");
    float island = view();
    EXPECT_GT(island, 0);
    ApiHelper::Announce(Constant::MSG_NOTIFY_EVOLUTION_SHIP);
    // With the half second in view(), the first check falls 3.8 seconds after the announcement,
    // while the camera is on the ship at 0. The second falls at 5.3, when it is back at the
    // island.
    Run(3.3f);
    EXPECT_EQ(view(), 0) << "she is being rebuilt";
    Run(1);
    EXPECT_EQ(view(), island);
}

TEST_F(BuildShipTest, TheChosenFacilityIsInView) {
    for (auto& [stage, last] : {std::pair(3, ShipBuildType::Warehouse), {8, ShipBuildType::WarDurm}}) {
        while (Player().mShipStage < stage) Player().ShipUpStage();
        // Two different facilities at each stage, so that a list that opens at one fixed place
        // can't pass for both.
        for (auto type : {last, ShipBuildType::Deck}) {
            Open({{"buildTypeId", type}});
            Tap(fmt::format("BuildShipDialog/{}", EnumName(type)));  // fails for what can't be seen
            Tap("BuildShipDialog/Close");
        }
    }
}

TEST_F(BuildShipTest, ThePromotionNeedsEverythingAtItsTop) {
    int stage = Player().mShipStage;
    Open();
    EXPECT_FALSE(IsShown("BuildShipDialog/promote"));
    EXPECT_EQ(Game::Find("BuildShipDialog/mPromoteLockTxt")->Get<Text>()->GetText(),
              "Clear '1-1 First Light' to unlock");
    Tap("BuildShipDialog/Close");
    // Far enough to unlock the promotion, but the facilities aren't at their top. The window opens
    // and its button leaves the stage as it was.
    Player().mUnlcokLevelID = 100301;
    Open();
    Tap("BuildShipDialog/promote");
    Tap("BuildShipUpStageDialog/promote");
    EXPECT_EQ(Player().mShipStage, stage);
    // The top level depends on the ship's stage, so it is asked for each facility at the present
    // one.
    for (auto& [type, cabin] : Player().mShipBuildInfos)
        cabin.buildLevel = StaticDataInterface::ShipData->GetShipBuildIsMaxLevel(type, stage);
    auto& deck = Player().mShipBuildInfos.at(ShipBuildType::Deck);
    // One level below its top and at work, Deck is the one thing missing. Finishing it makes the
    // promotion possible.
    --deck.buildLevel;
    deck.buildStatus = TaskStatus::Pending;
    EXPECT_FALSE(IsShown("BuildShipUpStageDialog/mFinishedObj"));
    ApiHelper::UpLevelShipBuild(ShipBuildType::Deck);
    EXPECT_TRUE(IsShown("BuildShipUpStageDialog/mFinishedObj")) << "the work ends while the window is open";
    Tap("BuildShipUpStageDialog/promote");
    EXPECT_EQ(Player().mShipStage, stage + 1);
    Run(6);  // she is rebuilt before the player's eyes
    EXPECT_FALSE(IsShown("BuildShipDialog"));
    EXPECT_TRUE(IsShown("MainDialog/mNormalUiObject"));
}

TEST_F(BuildShipTest, AGrownShipWearsParts) {
    Player().mShipStage = StaticDataInterface::ShipData->GetMaxStage();
    Player().mProps["PartWhaleHead"] = 1000;
    Open({{"shipPart", true}});
    // Only material for the head was given, so the body must not be marked.
    EXPECT_TRUE(IsShown("BuildShipDialog/ShipHead/mCanRaiseObj"));
    EXPECT_FALSE(IsShown("BuildShipDialog/ShipBody/mCanRaiseObj"));
    Tap("BuildShipDialog/ShipHead");
    Tap("BuildShipDialog/PartWhaleHead");  // it isn't the player's yet
    EXPECT_FALSE(Player().mNewWearShipPartInfos.contains(ShipPartType::ShipHead));
    // The text before raising tells what the part will give. It has to read the same once the part
    // is really raised.
    std::string promised = TextAt("BuildShipDialog/mChooseDesTxt");
    Tap("BuildShipDialog/raise");
    EXPECT_EQ(TextAt("BuildShipDialog/mChooseDesTxt"), promised);
    // Puts the raised part on, whatever the button's name says.
    Tap("BuildShipDialog/unavailable");
    EXPECT_EQ(Player().mNewWearShipPartInfos.at(ShipPartType::ShipHead).partID, "PartWhaleHead");
    Tap("BuildShipDialog/none");
    // Taking the part off keeps the entry for the head and empties its partID, so a reader has to
    // check the ID and not just whether there is an entry.
    EXPECT_EQ(Player().mNewWearShipPartInfos.at(ShipPartType::ShipHead).partID, "");
    EXPECT_LT(Player().mProps.at("PartWhaleHead"), 1000);
}

TEST_F(BuildShipTest, WhatCannotBeBuiltHasNoPrice) {
    // Without its record the facility counts as locked. The dialogs have to cope with a type that
    // isn't in the map.
    Player().mShipBuildInfos.erase(ShipBuildType::WarDurm);
    Open({{"buildTypeId", ShipBuildType::WarDurm}});
    EXPECT_TRUE(IsShown("BuildShipDialog/mUnlockLvTxt"));
    EXPECT_FALSE(IsShown("BuildShipDialog/mPropCosumeTxts"));
    Tap("BuildShipDialog/Close");
    // None has no facility behind it and WarDurm no record. Neither may show a price, and tapping
    // UpLv must leave the gold at its full million.
    for (auto type : {ShipBuildType::None, ShipBuildType::WarDurm}) {
        DialogManager::Instance().CreateDialog(Constant::QuickBuildDialog, {{"buildType", type}});
        Run(0.7f);
        EXPECT_FALSE(IsShown("QuickBuildDialog/mPropCosumeTxts"));
        Tap("QuickBuildDialog/UpLv");
        Tap("QuickBuildDialog/Close");
    }
    EXPECT_EQ(Player().mProps.at("Gold"), 1000000);
}

}  // namespace

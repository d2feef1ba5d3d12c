/*
 * Plays the treasure and salvage dialogs through simulated taps and checks what ends up in the
 * player's record. The fixture enters the game before each test; a test then writes the state it
 * needs straight into Player(), opens a dialog and lets time pass with Run, so that delayed
 * dialogs can appear. Outcomes are read from the same record or from texts on the screen, which is
 * why readings to compare are taken before the tap that changes them.
 */
#include "GameTest.h"
#include "StaticData/StaticDrift.h"
#include "StaticData/StaticTreasure.h"
#include "actions/Goods.h"
#include "core/Dialogs.h"
#include "core/Goods.h"
#include "engine/object/Object.h"
#include "model/UserModel.h"
#include "ui/DialogManager.h"

namespace {

class TreasureTest : public GameTest {
  protected:
    TreasureTest() { EnterGame(); }

    // Adds up every prop whose id begins with "Treasure", so a test needn't know which of the
    // offered ones was given.
    static int64_t Shards() {
        int64_t sum = 0;
        for (auto& [id, count] : Player().mProps)
            if (id.starts_with("Treasure")) sum += count;
        return sum;
    }
};

TEST_F(TreasureTest, AHuntOffersThreeAndGivesOne) {
    Player().mProps[Constant::SeaMap_ID] = 9;
    Open(Constant::TreasureDialog);
    // The count goes from 9 to 10 with the dialog already open, so the text below also proves that
    // the dialog follows the change.
    ApiHelper::UpdateProps(Constant::SeaMap_ID, 1);  // the crew has found it
    EXPECT_EQ(TextAt("TreasureDialog/mSuiPinTxt"), "10/10");
    Press("TreasureDialog/hunt");
    Run(0.2f);
    Press("TreasureDialog/Close");  // the whale won't be disturbed
    Run(8);
    ASSERT_TRUE(IsShown("TreasureChooseOnceDialog"));
    // The ten scraps are spent when the offer comes, not when a choice is made.
    EXPECT_EQ(Player().mProps.at(Constant::SeaMap_ID), 0);
    EXPECT_EQ(Shards(), 0);
    Tap("TreasureChooseOnceDialog/choose");  // nothing is chosen yet
    EXPECT_TRUE(IsShown("TreasureChooseOnceDialog"));
    Tap("TreasureChooseOnceDialog/ButtonClick");
    Tap("TreasureChooseOnceDialog/choose");
    EXPECT_FALSE(IsShown("TreasureChooseOnceDialog"));
    EXPECT_GT(Shards(), 0);
}

TEST_F(TreasureTest, AnOfferOutlastsTheGame) {
    Player().mProps[Constant::SeaMap_ID] = 10;
    Open(Constant::TreasureDialog);
    Press("TreasureDialog/hunt");
    Run(8);
    ASSERT_TRUE(IsShown("TreasureChooseOnceDialog"));
    // The game is entered again with the offer unanswered; it must come back on opening the
    // dialog, without another hunt.
    EnterGame();
    DialogManager::Instance().DestroyAllDialog();
    Run(1);
    Open(Constant::TreasureDialog);
    Run(0.7f);
    Tap("TreasureChooseOnceDialog/ButtonClick");
    Tap("TreasureChooseOnceDialog/choose");
    EXPECT_GT(Shards(), 0);
    // After the choice the dialog is opened once more: an offer that returned here could be taken
    // twice.
    DialogManager::Instance().DestroyAllDialog();
    Run(1);
    Open(Constant::TreasureDialog);
    Run(0.7f);
    EXPECT_FALSE(IsShown("TreasureChooseOnceDialog"));
}

TEST_F(TreasureTest, UnlockingGivesWhatWasPromised) {
    Player().mProps[StaticDataInterface::Treasure->FirstRow()->ID] = 100;
    Open(Constant::TreasureDialog);
    std::string promised = TextAt("TreasureDialog/mDesTxt");
    Tap("TreasureDialog/raise");
    EXPECT_FALSE(Player().mTreasureInfos.empty());
    EXPECT_EQ(TextAt("TreasureDialog/mDesTxt"), promised);
}

TEST_F(TreasureTest, ScrapsForAnAdvertisementComeSoManyTimesADay) {
    Player().mSeaMapAdCount = 0;
    int64_t scraps = 0;
    Open(Constant::TreasureDialog);
    // Twenty is only an upper bound. Without a daily limit the loop would run out and the last
    // check would fail, as no advertisement dialog would be left open.
    for (int i = 0; i < 20; ++i) {
        Tap("TreasureDialog/video");
        Tap("CommonAdGetRewardDialog/video");
        Run(1);
        if (IsShown("CommonAdGetRewardDialog")) break;  // no more today
        DialogManager::Instance().DestroyDialog(Constant::ShowRewardPropsDialog);
        Run(0.5f);
        int64_t now = Player().mProps.at(Constant::SeaMap_ID);
        EXPECT_GT(now, scraps);
        scraps = now;
    }
    EXPECT_GT(scraps, 0);
    EXPECT_TRUE(IsShown("CommonAdGetRewardDialog"));
}

TEST_F(TreasureTest, WhatIsThrownAwayIsWhatWasShown) {
    Open(Constant::SalvageDialog);
    // A reference into the record, filled while the dialog is open; the comparison at the end
    // therefore sees what the taps removed.
    auto& finds = Player().mSalvageGoodsIDs;  // the crew has just fished them out
    for (auto* row : StaticDataInterface::Drift->Rows()) finds.push_back(row->ID);
    ASSERT_GE(finds.size(), 2u);
    auto left = finds;
    left.erase(left.begin(), left.begin() + 2);
    Run(1.1f);
    for (int i = 0; i < 2; ++i) {
        Tap("SalvageDialog/OnClick");
        Tap("SalvageDetail/remove");
    }
    EXPECT_EQ(finds, left);
}

}  // namespace

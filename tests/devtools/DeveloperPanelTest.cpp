// What developers have that players must never see.

#include "GameTest.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticShipData.h"
#include "StaticData/StaticShipPart.h"
#include "StaticData/StaticTreasure.h"
#include "core/Constant.h"
#include "core/Dialogs.h"
#include "core/GameSettings.h"
#include "core/Goods.h"
#include "core/PlayerPrefsEx.h"
#include "core/WorldTimeManager.h"
#include "engine/controls/InputField.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/Goods.h"
#include "ui/DialogManager.h"

namespace {

// The tests start from one of two states: a developer's game through EnterAsDeveloper, or a plain
// login or game with the flag still down. What they check is read from the player, the static
// tables and the texts on the screen.
class DeveloperPanelTest : public GameTest {
  protected:
    // The flag goes up between the login and the press on enterGame, so the game is entered with
    // it already set. A test that needs it at another moment logs in and sets it by itself.
    void EnterAsDeveloper() {
        LogIn();
        GameSettings::Instance().GM_TOOL_ENBALE = true;
        Press("enterGame");
        Run(3);
    }
    // Call it straight after the tap that grants something: the dialog is expected before this
    // method lets any time pass.
    void Collect() {  // what a reward dialog shows
        EXPECT_TRUE(IsShown("ShowRewardPropsDialog"));
        Run(1);
        Tap("ShowRewardPropsDialog/ok");
    }
};

TEST_F(DeveloperPanelTest, GrantsWhatTheTablesKnow) {
    EnterAsDeveloper();
    Tap("GMTool");
    // The button is expected to grant the first hero of the table, so the checks below look at
    // that entry.
    auto& kind = StaticDataInterface::Hero->GetAllDatas().front()->HeroTypeID;
    // Both are read before the first tap, because its effect depends on them: a hero who is not
    // there yet joins and the count stays, one who is there already adds 100 to it. The second tap
    // must therefore add 100 in either case.
    bool wasThere = GameFunction::IsAlreadyHasHero(kind);
    int64_t doubles = Player().PropCount(kind);
    Tap("GMPropsListDialog/addHero");
    Collect();
    EXPECT_TRUE(GameFunction::IsAlreadyHasHero(kind));
    EXPECT_EQ(Player().PropCount(kind), doubles + (wasThere ? 100 : 0));
    doubles = Player().PropCount(kind);
    Tap("GMPropsListDialog/addHero");
    Collect();
    EXPECT_EQ(Player().PropCount(kind), doubles + 100);
    Tap("GMPropsListDialog/nextAddHero");
    EXPECT_EQ(RunningManager::Instance().GMShopHeroBoxNextHeroTypeID, kind);

    Tap("GMPropsListDialog/tab1");
    EXPECT_FALSE(IsShown("GMPropsListDialog/addHero"));
    Tap("GMPropsListDialog/addShipPart");
    // Exactly one, so the player must have started without this part.
    EXPECT_EQ(Player().PropCount(StaticDataInterface::ShipPart->GetAllDiffData().front()), 1);
    Engine::Instance().BackKeyUp();  // shuts its details
    Run(0.5f);
    Tap("GMPropsListDialog/tab2");
    Tap("GMPropsListDialog/addTreasure");
    Collect();
    auto& treasures = StaticDataInterface::Treasure->GetAllDataList();
    EXPECT_EQ(Player().PropCount(treasures.front()->ID), 1);
    Tap("GMPropsListDialog/tab3");
    Tap("GMPropsListDialog/addProps");
    Collect();
    Tap("GMPropsListDialog/tab4");
    Tap("GMPropsListDialog/addSailEvent");
    EXPECT_EQ(RunningManager::Instance().GMNextSailEventID, 1);
    Tap("GMPropsListDialog/tab5");
    Tap("GMPropsListDialog/addCollectibles");
    EXPECT_EQ(Player().mCollectInfos.size(), 1u);

    // One of each treasure is added: the first already had one from its own button and comes to 2,
    // the last had none and comes to 1.
    Tap("GMPropsListDialog/addAllTreasure");
    EXPECT_EQ(Player().PropCount(treasures.front()->ID), 2);
    EXPECT_EQ(Player().PropCount(treasures.back()->ID), 1);
    Tap("GMPropsListDialog/addAllCollection");
    EXPECT_GT(Player().mCollectInfos.size(), 10u);

    int64_t now = WorldTimeManager::TimestampNow();
    Tap("GMPropsListDialog/addTimeDay");
    // A day is 24 * 60 * 60 * 1000 = 86,400,000 milliseconds. The clock goes on during the tap, so
    // two seconds of difference are allowed.
    EXPECT_NEAR(double(WorldTimeManager::TimestampNow() - now), 86'400'000, 2000);
    EXPECT_EQ(TextAt("GMPropsListDialog/mOffTimeText"), "24:00:00");

    // Emptied first, so that there is no attribute to add up and the dialog has to show 0.
    RunningManager::Instance().mShipAttributes.clear();
    Tap("GMPropsListDialog/lookAttribute");
    EXPECT_EQ(TextAt("GMShipAllAttributeDialog/AttributeValue"), "0");
}

TEST_F(DeveloperPanelTest, AStoredSaveIsPlayedAgain) {
    EnterAsDeveloper();
    Tap("GMTool");
    Tap("Key_1/save");  // it wants a description
    std::string key = std::string(Constant::KEY_USER_SAVE_DATA) + "Key_1";
    EXPECT_FALSE(PlayerPrefsEx::HasKey(key));
    EXPECT_FALSE(IsShown("Key_1/load"));
    // Read before the first successful save, so the save named "poor" belongs to this amount.
    int64_t gold = Player().PropCount(Constant::Gold_ID);
    Game::Find("Key_1/mInputField")->Get<InputField>()->SetText("poor");
    Tap("Key_1/save");
    EXPECT_TRUE(PlayerPrefsEx::HasKey(key));

    // The running game now differs from the stored one by 5000 gold. Saving onto the occupied slot
    // asks first, and cancel must leave the save named "poor" in place.
    Player().UpdateProps(Constant::Gold_ID, 5000);
    Game::Find("Key_1/mInputField")->Get<InputField>()->SetText("rich");
    Tap("Key_1/save");
    Tap("PopComponent/cancel");  // not over the other one
    Tap("Key_1/load");
    Tap("PopComponent/ok");
    // Loading does not go on in the running game: it quits with the wish to start anew, and the
    // next login finds the loaded save.
    EXPECT_TRUE(Engine::Instance().HasQuit());
    EXPECT_TRUE(Engine::Instance().startsAnew);

    EnterAsDeveloper();
    // The state named "rich" had 5000 more. Asking for less instead of an exact amount leaves room
    // for small changes of gold along the way.
    EXPECT_LT(Player().PropCount(Constant::Gold_ID), gold + 5000);
    EXPECT_EQ(Player().mSaveDataDes, "poor");
    Tap("GMTool");
    EXPECT_EQ(TextAt("Key_1/mInputField"), "poor");
    Tap("Key_1/clear");
    Tap("PopComponent/ok");
    EXPECT_FALSE(PlayerPrefsEx::HasKey(key));
    EXPECT_EQ(TextAt("Key_1/mInputField"), "");
    // An empty slot has nothing to lose, so no question comes up.
    Tap("Key_1/clear");
    EXPECT_FALSE(IsShown("PopComponent/ok"));
}

TEST_F(DeveloperPanelTest, ASaveThatCannotBeReadCanOnlyBeCleared) {
    EnterAsDeveloper();
    // Stored before the panel is opened, which then finds it in the slot. Such a slot offers
    // neither loading nor saving, its neighbour stays usable, and once cleared it can be saved to
    // again.
    PlayerPrefsEx::SetString(std::string(Constant::KEY_USER_SAVE_DATA) + "Key_1", "rubbish");
    Tap("GMTool");
    EXPECT_FALSE(IsShown("Key_1/load"));
    EXPECT_FALSE(IsShown("Key_1/save"));
    EXPECT_TRUE(IsShown("Key_2/save"));
    Tap("Key_1/clear");
    Tap("PopComponent/ok");
    EXPECT_TRUE(IsShown("Key_1/save"));
}

TEST_F(DeveloperPanelTest, AllFacilitiesRiseAtOnce) {
    EnterAsDeveloper();
    auto& player = Player();
    // A billion of each, so that the price does not end the rise before the cap does.
    for (auto* id : {Constant::Gold_ID, Constant::Wood_ID}) player.UpdateProps(id, 1'000'000'000);
    DialogManager::Instance().CreateDialog(Constant::BuildShipDialog);
    Run(1);
    Tap("GM_OneKey_UpLv");
    // The cap belongs to the ship's stage and is read from the table, so the test still holds when
    // the table changes.
    int cap = StaticDataInterface::ShipData->GetShipBuildIsMaxLevel(ShipBuildType::Deck, player.mShipStage);
    EXPECT_EQ(player.mShipBuildInfos[ShipBuildType::Deck].buildLevel, cap);
}

TEST_F(DeveloperPanelTest, TheAgeNoticeIsForPlayersAndThePlatformTestForDevelopers) {
    LogIn();
    Tap("ageTip");
    EXPECT_TRUE(IsShown("SuitableAgeDialog"));
    Tap("SuitableAgeDialog/ok");
    // Raised after the login and without entering again: the button must look at the flag when it
    // is tapped.
    GameSettings::Instance().GM_TOOL_ENBALE = true;
    Tap("ageTip");
    for (auto* service : {"Guest", "Facebook", "Apple", "ResetCMP", "UnloadData", "DeleteData", "TD", "Firebase",
                          "AppFlyer", "AdShow", "Review"}) {
        Tap(std::string("TestDialog/") + service);
        EXPECT_EQ(CountInLog(std::string("Test:") + service), 1);
    }
}

TEST_F(DeveloperPanelTest, TheLogCanBeReadOnTheScreen) {
    language = "zh";
    LogIn();
    EXPECT_FALSE(IsShown("Debugger/Toggle"));
    auto& settings = GameSettings::Instance();
    // The toggle is missing until this flag is set and Init has run.
    settings.DEBUGGER_ENALE = true;
    settings.Init();
    settings.GM_TOOL_ENBALE = true;
    Run(0.1f);
    Tap("ageTip");
    Tap("Debugger/Toggle");
    Tap("TestDialog/Guest");
    Run(0.5f);
    EXPECT_EQ(TextAt("Debugger/mColumn/Text"), "true,local_userId");
    Tap("Debugger/Toggle");
    EXPECT_FALSE(IsShown("Debugger/mLines"));
}

TEST_F(DeveloperPanelTest, TasksOfTheFleetCanBeFinished) {
    EnterAsDeveloper();
    // The player is brought into this state before the dialog is created, so that it opens with a
    // fleet of level 2 and its tasks.
    Player().mUnlcokLevelID = 100301;
    Player().mFleetLevel = 2;
    Player().UpdateFleetSlot();
    Player().InitFleetLevelTask();
    DialogManager::Instance().CreateDialog(Constant::FleetLevelDialog);
    Run(1);
    Tap("FleetLevelDialog/go/Finish");
    EXPECT_TRUE(IsShown("FleetLevelDialog/take"));
    int ads = Player().mAdsAsstanceTimes;
    Tap("FleetLevelDialog/WatchedAd");
    EXPECT_EQ(Player().mAdsAsstanceTimes, ads + 1);
}

// As the game is shipped.
TEST_F(DeveloperPanelTest, PlayersHaveNoneOfIt) {
    EnterGame();
    // With the flag up the checks below would prove nothing, so the test stops here.
    ASSERT_FALSE(GameSettings::Instance().GM_TOOL_ENBALE);
    auto& dialogs = DialogManager::Instance();
    // The dialogs are opened by name, past the buttons that lead to them, so each has to hide or
    // refuse its developer functions by itself.
    for (auto* dialog : {Constant::BuildShipDialog, Constant::GMPropsListDialog, "Dialog/Test/TestDialog.prefab"}) {
        dialogs.CreateDialog(dialog);
        Run(1);
    }
    for (auto* button : {"GMTool", "GMShipAttribute", "GMPassLevel", "addExplore", "GM_OneKey_UpLv"})
        EXPECT_FALSE(IsShown(button)) << button;
    // Even if somebody got there.
    Tap("TestDialog/DeleteData");
    // The bare prefix is counted, so a line from whichever action was set off would be noticed.
    EXPECT_EQ(CountInLog("Test:"), 0);
    dialogs.DestroyDialog("Dialog/Test/TestDialog.prefab");
    Run(0.5f);
    size_t sailors = Player().mMyHeroInfos.size();
    for (auto* button : {"addHero", "addTimeDay", "addAllTreasure", "lookAttribute", "Key_1/clear"})
        Tap(std::string("GMPropsListDialog/") + button);
    EXPECT_EQ(Player().mMyHeroInfos.size(), sailors);
    EXPECT_EQ(WorldTimeManager::Instance().GetGMOffLineTime(), 0);
    for (auto* treasure : StaticDataInterface::Treasure->GetAllDataList())
        EXPECT_EQ(Player().PropCount(treasure->ID), 0);
    EXPECT_FALSE(IsShown("GMShipAllAttributeDialog"));
}

}  // namespace

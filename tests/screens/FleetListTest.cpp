/*
 * Follows the fleet from its first ship on: building, hurrying and manning her, upgrades, the
 * kettle, the overseer and the small ships. The constructor prepares a player for whom the fleet
 * has just opened, and each test then sets the levels and goods it needs in the slots and opens
 * the dialogs, by their buttons or directly. The dialogs work on the same slots, so a change made
 * by a tap can be read back with Slot, and one made through Slot shows on the screen a moment
 * later.
 */
#include "GameTest.h"
#include "core/Dialogs.h"
#include "core/Goods.h"
#include "engine/controls/Text.h"
#include "model/UserModel.h"
#include "rules/Ads.h"
#include "rules/EntryType.h"
#include "rules/Fleet.h"
#include "ui/DialogManager.h"

namespace {

// A player for whom the fleet has just opened; nothing is built.
class FleetListTest : public GameTest {
  protected:
    static constexpr int kGold = 10101, kTransport = 10301, kWood = 10102, kResearch = 10401, kAlchemy = 10801,
                         kOverseer = 11101;

    // The level and the slots are set between logging in and entering, so the game starts with the
    // fleet open. UpdateFleetSlot comes after both levels, since it has to see them.
    FleetListTest() {
        LogIn();
        Player().mUnlcokLevelID = 100400;
        Player().mFleetLevel = 1;
        Player().UpdateFleetSlot();
        Player().AddGiftPushInfo("ThreeDayGift1");  // today's offer has been seen
        Press("enterGame");
        Run(2);
        DialogManager::Instance().DestroyAllDialog();  // what happened on the way
        Run(0.6f);
    }

    static FleetSlotInfo& Slot(int id) { return Player().mFleetSlotInfos[id]; }
    // Hands over the player's own slot, shared and not copied, so the dialog and the test look at
    // the same ship.
    static void OpenShip(const char* dialog, int slot, EntryType type = EntryType::None) {
        Open(dialog, {{"Type", type}, {"FleetSlotInfo", Player().mFleetSlotInfos.Share(slot)}});
    }
};

TEST_F(FleetListTest, TheFirstShipIsBuiltHurriedAndManned) {
    // Exactly the price of the gold ship: pressing the button twice must leave 0 and one ship
    // being built.
    Player().mProps[Constant::Pinion_ID] = 20;
    Player().mProps[Constant::MinTimeProp_ID] = 10;
    Player().AddMyHero("Hero1002_1");
    Tap("Dispatch");
    EXPECT_EQ(TextAt("ListOfFleetsDialog/mTitleText"), "Gold ship");
    PressTwice("ListOfFleetsDialog/build");
    Run(0.6f);
    EXPECT_EQ(Slot(kGold).upLevelStatus, FleetShipStatus::Pending);
    EXPECT_EQ(Player().mProps[Constant::Pinion_ID], 0);
    EXPECT_EQ(TextAt("ListOfFleetsDialog/mBuildCount"), "1/" + std::to_string(GameFunction::GetFleetBuildMaxCount()));
    EXPECT_TRUE(IsShown("10101/mBuildingImage"));
    Tap("ListOfFleetsDialog/hurry");
    Tap("CommonAccelerateDialog/skip");
    Run(1);
    EXPECT_EQ(Slot(kGold).level, 1);
    // Skipping the rest of the work takes one of the ten.
    EXPECT_EQ(Player().mProps[Constant::MinTimeProp_ID], 9);
    EXPECT_EQ(TextAt("ListOfFleetsDialog/mCurLevel"), "Lv.1");
    EXPECT_TRUE(IsShown("ListOfFleetsDialog/mTextAddValues"));

    Tap("ListOfFleetsDialog/seat");
    Tap("MyHerosDialog/fast");
    // The slot and the rules must name the same sailor, and the next line makes sure that it is
    // one the player owns.
    EXPECT_EQ(Slot(kGold).heroUId, GameFunction::GetFleetSlot(kGold)->heroUId);
    EXPECT_TRUE(Player().mMyHeroInfos.contains(Slot(kGold).heroUId));
    EXPECT_FALSE(IsShown("MyHerosDialog/fast"));
    Tap("MyHerosDialog/close");
    EXPECT_NE(TextAt("ListOfFleetsDialog/mTextCrewAdd"), "+0.0%");
    Tap("ListOfFleetsDialog/back");
    EXPECT_FALSE(IsShown("ListOfFleetsDialog"));
}

// The list and the window lie under the crew list; work that begins there ends in all of them.
TEST_F(FleetListTest, AnUpgradeIsSeenEverywhere) {
    Player().mProps[Constant::MinTimeProp_ID] = 10;
    // The two windows that can lie below, each with the text in which it shows the level.
    const struct {
        const char* path;
        Parameters parameters;
        const char *dialog, *level;
    } cases[] = {{Constant::ListOfFleetsDialog, {}, "ListOfFleetsDialog", "mCurLevel"},
                 {Constant::FleetShipQuickDialog,
                  {{"FleetSlotInfo", Player().mFleetSlotInfos.Share(kGold)}},
                  "FleetShipQuickDialog",
                  "mTextLevel"}};
    for (auto& [path, parameters, dialog, level] : cases) {
        SCOPED_TRACE(dialog);
        // The first round leaves the ship at level 2, so each round puts her back to 1 and fills
        // up the gears.
        Slot(kGold).level = 1;
        Player().mProps[Constant::Pinion_ID] = 60;
        Open(path, parameters);
        // Opened on top of the other window, which stays open and has to bring its own level up to
        // date when the work ends above it.
        OpenShip(Constant::MyHerosDialog, kGold, EntryType::Fleet_Hero);
        Tap("MyHerosDialog/upgrade");
        Tap("MyHerosDialog/hurry-upgrade");
        Tap("CommonAccelerateDialog/skip");
        EXPECT_EQ(TextAt("MyHerosDialog/mTextLevel"), "Lv.2");
        Tap("MyHerosDialog/close");
        EXPECT_EQ(TextAt(fmt::format("{}/{}", dialog, level)), "Lv.2");
        Tap(std::string(dialog) + "/back");
    }
}

TEST_F(FleetListTest, OpensAtTheShipThatIsMeant) {
    using enum FleetShipKind;
    // Order picks a ship within her kind and BuildChildType a certain one of that kind.
    // Development with Order 4 finds 10102, but Order 99 finds nothing. Where nothing fits, the
    // list opens at the gold ship, even if the kind itself exists, as for Transport with the child
    // type 9.
    const struct {
        Parameters parameters;
        int ship;
    } cases[] = {{{}, kGold},
                 {{{"Order", 4}, {"BuildType", Development}}, kWood},
                 {{{"Order", 99}, {"BuildType", Development}}, kGold},
                 {{{"BuildType", Transport}}, kTransport},
                 {{{"BuildType", Work}, {"BuildChildType", 2}}, kWood},
                 {{{"BuildType", Transport}, {"BuildChildType", 9}}, kGold},
                 {{{"BuildType", Supervisor}}, kOverseer}};
    for (auto& one : cases) {
        Open(Constant::ListOfFleetsDialog, one.parameters);
        EXPECT_TRUE(IsShown(fmt::format("{}/mChooseLightObj", one.ship))) << one.ship;
        Tap("ListOfFleetsDialog/back");
    }
}

TEST_F(FleetListTest, EachShipTellsWhatKeepsHerWaiting) {
    // Enough for the gold ship, so that nothing but her button keeps her from being built.
    Player().mProps[Constant::Pinion_ID] = 60;
    Slot(kWood).level = 3;
    Slot(kResearch).level = 2;
    Tap("Dispatch");
    // An empty mark means that none of the five may be shown on that ship; her state is then told
    // by the panel alone.
    const struct {
        int ship;
        const char *mark, *state;
    } cases[] = {{kGold, "mCanBuildImage", "mObjectBuildStart"},
                 {kWood, "", "mObjectMaxLevel"},
                 {kResearch, "", "mObjectBuildLock"},
                 {10302, "mClockImage", "mObjectBuildLock"}};
    for (auto& one : cases) {
        Tap(std::to_string(one.ship));
        EXPECT_TRUE(IsShown(std::string("ListOfFleetsDialog/") + one.state)) << one.ship;
        // Goes through all five marks, so a wrong one that is shown besides the right one fails
        // too. The comparison is between strings, as two pointers to the same text need not be
        // equal.
        for (auto* mark : {"mCanBuildImage", "mCanLevelUpImage", "mClockImage", "mBuildingImage", "mAchieveBuildImage"})
            EXPECT_EQ(IsShown(fmt::format("{}/{}", one.ship, mark)), one.mark == std::string(mark)) << one.ship;
    }
}

TEST_F(FleetListTest, TheKettleGivesSomethingSoManyTimesADay) {
    Slot(kAlchemy).level = 1;
    OpenShip(Constant::FleetAlchemyDialog, kAlchemy);
    EXPECT_EQ(TextAt("mTextAlchemyMsg"), "Today: 3/3");
    Tap("FleetAlchemyDialog/start");
    EXPECT_TRUE(IsShown("ShowRewardPropsDialog"));
    EXPECT_EQ(Slot(kAlchemy).alchemyInfo->times, 1);
    // The time that follows changes, so only the 13 characters before it are compared.
    EXPECT_EQ(TextAt("mTextAlchemyMsg").substr(0, 13), "Cooling down:");
    // While the kettle cools down, the text hides how many times are left; without the wait it
    // shows them again.
    Slot(kAlchemy).alchemyInfo->CD = 0;
    Run(0.1f);
    EXPECT_EQ(TextAt("mTextAlchemyMsg"), "Today: 2/3");
    // times counts what has been used, and the text shows what is left: 1 used gives 2/3, and 3
    // used give 0/3.
    Slot(kAlchemy).alchemyInfo->times = 3;
    Run(0.1f);
    EXPECT_EQ(TextAt("mTextAlchemyMsg"), "Today: 0/3");
}

TEST_F(FleetListTest, TheOverseerRisesAndWorksForAWhile) {
    Slot(kOverseer).level = 1;
    OpenShip(Constant::SupervisorDialog, kOverseer);
    EXPECT_EQ(TextAt("SupervisorDialog/mTextExp"), "0/100");
    PressTwice("SupervisorDialog/Normal");
    Run(1);
    // Two presses bring 20 once; a second start would have made it 40.
    EXPECT_EQ(TextAt("SupervisorDialog/mTextExp"), "20/100");
    // The rest of the countdown moves on while the test runs, so it isn't compared.
    EXPECT_EQ(TextAt("SupervisorDialog/mTextTime").substr(0, 2), "09");
    EXPECT_FALSE(IsShown("SupervisorDialog/Normal"));
    Slot(kGold).level = 1;
    OpenShip(Constant::FleetShipQuickDialog, kGold);
    EXPECT_TRUE(IsShown("FleetShipQuickDialog/mTextOverseer"));
    Tap("FleetShipQuickDialog/back");
    // Close enough to the top that one more Normal makes the work last for good. The running work
    // is ended as well, because its button is hidden until then.
    Slot(kOverseer).supervisorInfo->totalExp = 840;
    Slot(kOverseer).supervisorInfo->execTask = TaskStatus::None;
    Run(0.1f);
    Tap("SupervisorDialog/Normal");
    EXPECT_TRUE(IsShown("SupervisorDialog/mTextMsg")) << "it lasts for good";
    EXPECT_FALSE(IsShown("SupervisorDialog/mObjectStart"));
}

TEST_F(FleetListTest, TheOverseerWorksForWhoHasPaidAndLeft) {
    Slot(kOverseer).level = 1;
    Player().mProps[Constant::Diamond_ID] = 1000;
    // Uses up the day's ads for the fleet, so the Ad button asks for diamonds instead of showing
    // one.
    for (int i = 0; i < 20; ++i) Player().UpdateFunctionDayAdTimes(int(FunctionDayAdsType::Fleet), 1);
    OpenShip(Constant::SupervisorDialog, kOverseer);
    Tap("SupervisorDialog/Ad");
    // Closes the overseer's dialog while the question is still open. The question outlives it, and
    // its ok must take the diamonds and start the work without the dialog that asked.
    DialogManager::Instance().DestroyAllDialog();
    Run(0.6f);
    Tap("PopComponent/ok");
    EXPECT_LT(Player().mProps[Constant::Diamond_ID], 1000);
    // Stops here if the work was never begun, since the next line reads through this pointer.
    ASSERT_TRUE(Slot(kOverseer).supervisorInfo);
    EXPECT_EQ(Slot(kOverseer).supervisorInfo->execTask, TaskStatus::Pending);
}

TEST_F(FleetListTest, SmallShipsAreAnAlbum) {
    Slot(kGold).level = 1;
    OpenShip(Constant::MyHerosDialog, kGold, EntryType::Fleet_Hero);
    EXPECT_FALSE(IsShown("MyHerosDialog/ships")) << "there is none yet";
    // With nobody free, the button leads to a question; after cancel the seat stays empty, which
    // is a heroUId of 0.
    Tap("MyHerosDialog/fast");  // everyone is at work
    Tap("PopComponent/cancel");
    EXPECT_EQ(Slot(kGold).heroUId, 0);
    Tap("MyHerosDialog/close");

    // Given while the list is closed; it is opened anew below and now has a page for the ships.
    for (auto* ship : {"Ship107a", "Ship105a"}) Player().AddFleetShip(ship);
    OpenShip(Constant::MyHerosDialog, kGold, EntryType::Fleet_Hero);
    Tap("MyHerosDialog/ships");
    EXPECT_TRUE(IsShown("Ship107a/mDesObj"));
    Tap("Ship105a");
    EXPECT_EQ(TextAt("FleetHandBookMsgDialog/mTextDes"), "Hull +4%.");
    Tap("FleetHandBookMsgDialog/close");
    Tap("MyHerosDialog/crew");
    EXPECT_TRUE(IsShown("MyHerosDialog/mHeroList"));
    Tap("MyHerosDialog/close");
    // The same dialog with another type: it opens at the boats at once and has no page for the
    // crew.
    OpenShip(Constant::MyHerosDialog, kWood, EntryType::Fleet_Ship);
    EXPECT_TRUE(IsShown("Ship107a"));
    EXPECT_FALSE(IsShown("MyHerosDialog/crew")) << "she takes no sailor";
    EXPECT_EQ(TextAt("MyHerosDialog/mTitle"), "Boats");
}

}  // namespace

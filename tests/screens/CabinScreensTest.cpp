/*
 * Checks the cabins below deck: building rooms, letting animals and plants work, placing the crew
 * and selling what was collected. The tests prepare Player() first, open a cabin dialog and tap a
 * room, which leads to the window for building or running it. Results are read from the cabin
 * records in Player() and from what the dialogs show. Work runs through makeStatus from None to
 * Pending to Completed and back to None on collection; tests shorten downTime to get there
 * quickly.
 */
#include "GameTest.h"
#include "StaticData/StaticShipData.h"
#include "actions/Collectibles.h"
#include "core/Dialogs.h"
#include "core/Goods.h"
#include "core/Routes.h"
#include "engine/controls/Frame.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "model/UserModel.h"
#include "rules/Cabins.h"
#include "screens/cabins/CabinHeroItem.h"
#include "screens/cabins/HeroSignItem.h"
#include "ui/DialogManager.h"

namespace {

using enum ShipBuildType;

// Chapter 3, ship stage 8 and plenty of gold and wood open the cabins, so a test that needs a
// limit sets it back itself.
class CabinScreensTest : public GameTest {
  protected:
    CabinScreensTest() {
        EnterGame();
        Player().mUnlockChapterID = 3;
        Player().mShipStage = 8;
        for (auto* prop : {"Gold", "Wood"}) Player().mProps[prop] = 1000000;
    }

    // A reference to the live record, so tests can both change it and watch it. at() throws for a
    // cabin without one.
    static ShipBuildInfo& Cabin(ShipBuildType type) { return Player().mShipBuildInfos.at(type); }
    static void Open() {
        DialogManager::Instance().CreateDialog(Constant::CabinBuildOneDialog);
        Run(1);
    }
    // Counts the sailors shown in the open dialog, not those in the records. The dialog must be
    // open.
    static size_t Sailors() { return Game::Find("CabinBuildOneDialog")->GetAllBelow<CabinHeroItem>().size(); }
};

TEST_F(CabinScreensTest, ARoomIsBuiltAndPaidForOnce) {
    Open();
    // Rooms are named by the cabin's number and the place in it: 2001_1 is the first place of
    // AnimalHouse, 2012_1 that of Woodshed.
    Tap("CabinBuildOneDialog/2001_1");
    PressTwice("QuickBuildDialog/UpLv");
    Run(1);
    EXPECT_EQ(Cabin(AnimalHouse).buildLevel, 1);
    // Pressed twice, paid once: 150 and not 300.
    EXPECT_EQ(Owned("Gold"), 1000000 - 150);
    EXPECT_FALSE(IsShown("QuickBuildDialog"));

    // Other cabins have a window of their own from the beginning.
    Tap("CabinBuildOneDialog/2012_1");
    PressTwice("CollectionBuildDialog/UpLv");
    Run(0.7f);
    EXPECT_EQ(Cabin(Woodshed).buildLevel, 1);
    EXPECT_EQ(TextAt("CollectionBuildDialog/mLvTxt"), "Lv.1");
    Player().mUnlockChapterID = 1;
    // Of the two taps the first raises Woodshed from 1 to 2 and the second is refused, as chapter
    // 1 allows no more.
    Tap("CollectionBuildDialog/UpLv");
    Tap("CollectionBuildDialog/UpLv");  // the next chapter comes first
    EXPECT_EQ(Cabin(Woodshed).buildLevel, 2);
}

TEST_F(CabinScreensTest, AnAnimalWorksAndItsGoodsAreCollectedOnce) {
    Cabin(AnimalHouse).buildLevel = 2;
    // Added before the dialog opens, since it is the opening that has to move the animal in.
    int64_t crab = Player().AddCollections("Animal101", 1);
    Open();
    auto& place = Cabin(AnimalHouse).collectiblesSlotInfos.at(1);
    EXPECT_EQ(place.collectUID, crab);  // it moved in by itself

    Tap("CabinBuildOneDialog/2001_1");
    PressTwice("CollectionBuildDialog/StartBtn");
    EXPECT_EQ(place.makeStatus, TaskStatus::Pending);
    // Cuts the remaining time of work already started, so that four seconds are enough to finish
    // it.
    place.downTime = 2;
    Run(4);
    EXPECT_EQ(place.makeStatus, TaskStatus::Completed);
    EXPECT_TRUE(IsShown("CabinBuildOneDialog/goods"));

    // Nobody better takes the place of the one who earned it.
    int64_t fox = Player().AddCollections("Animal202", 1);
    // The work is done but not collected, and a change now would credit another animal. The place
    // has to keep the crab.
    ApiHelper::ShipBuildOnWearCollectibles(AnimalHouse, 1, fox);
    EXPECT_EQ(place.collectUID, crab);

    int64_t gold = Owned("Gold");
    // Read before collecting, for the level 1 crab. Pressing twice must add this amount once.
    int64_t yield = GameFunction::GetReceiveCollectionOutPutIncome(AnimalHouse, "Animal101", 1).at(1).count;
    PressTwice("CollectionBuildDialog/FinishedBtn");
    Run(2);
    EXPECT_EQ(Owned("Gold"), gold + yield);
    EXPECT_EQ(place.makeStatus, TaskStatus::None);
}

TEST_F(CabinScreensTest, AnEmptyPlaceIsFilledBeforeItsWorkStarts) {
    Cabin(AnimalHouse).buildLevel = 4;  // three places
    int64_t crab = Player().AddCollections("Animal101", 1);
    Open();
    Tap("CabinBuildOneDialog/2001_1");
    // Finds the picture of the start button by walking the panel's fields and keeping the one
    // whose type is a shared pointer to a Frame. The double brackets in decltype((frame)) make it
    // a reference type, which is what decltype(field) gives; without them nothing would match and
    // frame would stay null.
    auto start = [] {
        std::shared_ptr<const engine::Frame> frame;
        engine::Fields::Each(*Game::Find("CollectionBuildDialog/StartBtn")->AsPanel(), [&](auto, auto& field) {
            if constexpr (std::is_same_v<decltype(field), decltype((frame))>) frame = field;
        });
        return frame->picture->path;
    };
    EXPECT_EQ(start(), "ui/button-green");
    Tap("CollectionBuildDialog/RightBtn");
    // The second place is open but empty. Its button is grey until the crab is chosen for it.
    EXPECT_EQ(start(), "ui/button-grey");
    Tap("CollectionBuildDialog/add");
    Tap("CollectionDialog/Choose");
    EXPECT_EQ(Cabin(AnimalHouse).collectiblesSlotInfos.at(2).collectUID, crab);
    EXPECT_EQ(start(), "ui/button-green");
    EXPECT_FALSE(IsShown("CollectionBuildDialog/add"));
}

TEST_F(CabinScreensTest, HourglassesFinishAtOnceIfThereAreEnough) {
    Cabin(AnimalHouse).buildLevel = 1;
    Player().AddCollections("Animal101", 1);
    Open();
    Tap("CabinBuildOneDialog/2001_1");
    Tap("CollectionBuildDialog/StartBtn");
    auto& place = Cabin(AnimalHouse).collectiblesSlotInfos.at(1);
    // Two hourglasses are too few for 130 and three are enough, which fits a minute each: 120
    // falls short, 180 covers it. With too few nothing is used up and another dialog offers more;
    // with enough, all three go.
    place.downTime = 130;
    Player().mProps[Constant::MinTimeProp_ID] = 2;
    Tap("CollectionBuildDialog/MultSpeedBtn");
    EXPECT_EQ(place.makeStatus, TaskStatus::Pending);
    Tap("CommonAdGetRewardDialog/close");
    Player().mProps[Constant::MinTimeProp_ID] = 3;
    Tap("CollectionBuildDialog/MultSpeedBtn");
    EXPECT_EQ(place.makeStatus, TaskStatus::Completed);
    EXPECT_EQ(Owned(Constant::MinTimeProp_ID), 0);
}

TEST_F(CabinScreensTest, TheArrowsLeadRoundTheOpenPlacesAndTheViewFollows) {
    // The three places and three plants let the arrows run all the way round without meeting an
    // empty place.
    Cabin(PlantHouse).buildLevel = 4;  // three places
    for (auto* plant : {"Plant202", "Plant201", "Plant101"}) Player().AddCollections(plant, 1);
    Open();
    Tap("CabinBuildOneDialog/2002_1");
    // An x of about 0 means that the room is in the middle of the view.
    EXPECT_NEAR(Game::Find("CabinBuildOneDialog/2002_1")->WorldPosition().x, 0, 1);
    // Left from the first place leads to the third, and right from the third back to the first.
    Tap("CollectionBuildDialog/LeftBtn");
    EXPECT_NEAR(Game::Find("CabinBuildOneDialog/2002_3")->WorldPosition().x, 0, 1);
    Tap("CollectionBuildDialog/StartBtn");
    EXPECT_EQ(Cabin(PlantHouse).collectiblesSlotInfos.at(3).makeStatus, TaskStatus::Pending);
    Tap("CollectionBuildDialog/RightBtn");
    EXPECT_NEAR(Game::Find("CabinBuildOneDialog/2002_1")->WorldPosition().x, 0, 1);
    // Work was started in the third place alone, so the first must still offer its start.
    EXPECT_TRUE(IsShown("CollectionBuildDialog/StartBtn"));

    Tap("CollectionBuildDialog/Close");
    // The first tap starts the two places still idle. At the second all three are at work and
    // nothing is left to start.
    for (auto* told : {"Everyone back to work", "Nothing to start yet"}) {
        Run(2);
        Tap("CabinBuildOneDialog/OneKeyPlant");
        EXPECT_EQ(TextAt("mTipPrefab/TextTip"), told);
    }
}

TEST_F(CabinScreensTest, TheCrewComesAndGoes) {
    Player().mShipStage = 1;
    Cabin(Woodshed).buildLevel = 3;
    for (auto* hero : {"Hero1002_1", "Hero1003_1"}) Player().AddMyHero(hero);
    Open();
    // Having a crew isn't enough; sailors appear in the rooms once they have a post there.
    EXPECT_EQ(Sailors(), 0u);
    Tap("CabinBuildOneDialog/OneKeyOnWar");
    EXPECT_EQ(Cabin(Deck).heroUIDs.size(), 2u) << "the guns come first";
    ASSERT_EQ(Cabin(Woodshed).heroUIDs.size(), 1u);
    // Copied, because taking the sailor off the post changes the list it comes from.
    int64_t sailor = Cabin(Woodshed).heroUIDs[0];
    // The two on Deck aren't among the sailors of this dialog, so just the one in Woodshed counts.
    EXPECT_EQ(Sailors(), 1u);
    Run(2);
    Tap("CabinBuildOneDialog/OneKeyOnWar");
    EXPECT_EQ(TextAt("mTipPrefab/TextTip"), "Everyone has a post. Let somebody rest first.");
    Player().ShipBuildOffWarHero(sailor);
    // The announcement comes after the change in the model, because the open dialog reads the
    // model when it hears of it.
    ApiHelper::Announce(Constant::MSG_NOTIFY_DOWNHEROUID_CABINSHIPBUILD, sailor);
    Run(0.1f);
    EXPECT_EQ(Sailors(), 0u);
    Tap("CabinBuildOneDialog/2012_1");
    Tap("CollectionBuildDialog/free");
    EXPECT_TRUE(IsShown("MyHerosDialog"));
}

TEST_F(CabinScreensTest, ASpecialShipGivesEachHouseADeckAndOneSeatSign) {
    // Changes the shared static data in place, so it has to happen before the dialog is opened and
    // built from it.
    auto& ship = const_cast<Static_ShipData_t&>(*StaticDataInterface::ShipData->GetShipData(8));
    ship.CabinBGIndex = 1;
    std::ranges::reverse(ship.UnlockBuildIDs);  // her own order counts: 2014 to 2011, then 2003 to 2001
    Cabin(AnimalHouse).buildLevel = 5;          // three sailors
    for (auto* hero : {"Hero1002_1", "Hero1003_1", "Hero1004_1"})
        Player().ShipBuildOnWarHero(AnimalHouse, Player().AddMyHero(hero));
    ASSERT_EQ(Cabin(AnimalHouse).heroUIDs.size(), 3u);
    Open();
    auto y = [](const char* room) { return Game::Find(std::string("CabinBuildOneDialog/") + room)->WorldPosition().y; };
    // Rooms at the same height share a deck. The houses 2014 to 2011 lie together on one above the
    // others, while 2003, 2002 and 2001 follow from top to bottom, each with its places side by
    // side.
    EXPECT_EQ(y("2014_1"), y("2011_1"));
    EXPECT_GT(y("2011_1"), y("2003_1"));
    EXPECT_GT(y("2002_4"), y("2001_1"));
    EXPECT_EQ(y("2001_1"), y("2001_4"));
    EXPECT_EQ(Sailors(), 3u);
    // One sign for each house: four from 2011 to 2014 and three from 2001 to 2003. The three
    // sailors in AnimalHouse don't add signs of their own.
    EXPECT_EQ(Game::Find("CabinBuildOneDialog")->GetAllBelow<HeroSignItem>().size(), 7u);
    EXPECT_TRUE(IsShown("CabinBuildOneDialog/OneGet"));
    EXPECT_TRUE(IsShown("CabinBuildOneDialog/OneKeyPlant"));
}

TEST_F(CabinScreensTest, TheOverviewCollectsAndShowsWhatChanged) {
    Cabin(AnimalHouse).buildLevel = 1;
    Player().AddCollections("Animal101", 1);
    DialogManager::Instance().CreateDialog("Dialog/CabinBuildDialog/CabinBuildDialog.prefab");
    Run(1);
    auto& place = Cabin(AnimalHouse).collectiblesSlotInfos.at(1);
    // Started past the dialog, which is already open and has to show the goods by itself when the
    // work ends.
    ApiHelper::ShipBuildCollectiblesStartMake(AnimalHouse, 1);
    place.downTime = 1;
    Run(3);
    EXPECT_TRUE(IsShown("CabinBuildDialog/goods"));
    int64_t gold = Owned("Gold");
    Tap("CabinBuildDialog/OneGet");
    EXPECT_GT(Owned("Gold"), gold);
    EXPECT_FALSE(IsShown("CabinBuildDialog/goods"));
}

TEST_F(CabinScreensTest, AHouseIsRaisedInTheWindowOfItsCrewUntilAChapterBlocksIt) {
    Player().mUnlockChapterID = 1;
    DialogManager::Instance().CreateDialog(Constant::CabinBuildMsgDialog, {{"shipBuidType", AnimalHouse}});
    Run(1);
    EXPECT_EQ(TextAt("CabinBuildMsgDialog/mJobNeedAttrTxt"), "(Craft, Wisdom)");
    // The third tap changes nothing: with chapter 1 unlocked the house stops at level 2.
    for (int level : {1, 2, 2}) {
        Tap("CabinBuildMsgDialog/UpLv");
        EXPECT_EQ(Cabin(AnimalHouse).buildLevel, level);
    }
    EXPECT_EQ(TextAt("CabinBuildMsgDialog/mLvTxt"), "Lv.2");
    EXPECT_EQ(TextAt("CabinBuildMsgDialog/mLockLvRemainTxt"), "Clear chapter 1 to upgrade");
    Tap("CabinBuildMsgDialog/free");
    EXPECT_TRUE(IsShown("MyHerosDialog"));
}

TEST_F(CabinScreensTest, OnlyWhatIsNotNeededIsSold) {
    // Five of the same animal with levels 5 to 1. Selling with one key takes just the one of level
    // 1 and leaves four.
    for (int level : {5, 4, 3, 2, 1}) Player().AddCollections("Animal101", level);
    Open();
    Tap("CabinBuildOneDialog/Collections");
    Tap("CollectionDialog/OneKeySell");
    EXPECT_EQ(Player().mCollectInfos.size(), 4u);
    for (auto& [uid, left] : Player().mCollectInfos) EXPECT_GT(left.collectLv, 1);
    Run(2);
    Press("ShowRewardPropsDialog/Close");
    Run(1);
    // The number stays at four until the question is answered with ok, and then falls to three.
    Tap("CollectionDialog/sell");  // one of the best: only after a question
    EXPECT_EQ(Player().mCollectInfos.size(), 4u);
    Tap("PopComponent/ok");
    EXPECT_EQ(Player().mCollectInfos.size(), 3u);
}

TEST_F(CabinScreensTest, ASoldAnimalLeavesItsRoom) {
    Cabin(AnimalHouse).buildLevel = 1;
    int64_t crab = Player().AddCollections("Animal101", 1);
    Open();
    EXPECT_TRUE(IsShown("CabinBuildOneDialog/mCollectImg"));
    // Sold through ApiHelper while the dialog is open. The picture has to leave the room without
    // the dialog being opened again.
    ApiHelper::SellCollection({crab}, nullptr);
    Run(0.1f);
    EXPECT_FALSE(IsShown("CabinBuildOneDialog/mCollectImg"));
}

}  // namespace

/*
 * Plays through the window of a single ship, tapping its buttons and letting game time pass, then
 * compares the texts on screen with the player's record. The fixture fills that record between
 * login and entering the game: five ships at level 1, a sailor for each, and plenty of goods. A
 * test opens one ship and from then on often changes her slot directly, behind the open window.
 * The window takes such changes up while time runs, so a Run stands between a change and the check
 * of what is shown.
 */
#include "GameTest.h"
#include "StaticData/StaticFleetTech.h"
#include "core/Dialogs.h"
#include "core/MessageManager.h"
#include "core/Utils/Time.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "model/UserModel.h"
#include "rules/Fleet.h"
#include "scene/BattleScene.h"
#include "ui/DialogManager.h"

namespace {

// A player with a fleet, who opens the window of one ship after the other.
class FleetShipTest : public GameTest {
  protected:
    // Keys of mFleetSlotInfos. The fixture adds 900 to get the id of a ship's sailor, so ship
    // 10101 has sailor 11001.
    static constexpr int kGold = 10101, kResearch = 10401, kWorkshop = 10501, kTrade = 10601, kRecruit = 10701;

    FleetShipTest() {
        LogIn();
        auto& player = Player();
        player.mUnlcokLevelID = 100400;
        player.mFleetLevel = 2;
        player.UpdateFleetSlot();
        for (int slot : {kGold, kResearch, kWorkshop, kTrade, kRecruit}) {
            Ship(slot).level = 1;
            Ship(slot).heroUId = 900 + slot;
            // The first hero's entry serves for every sailor, so the login must have brought at
            // least one hero. The ids differ, which keeps one sailor from serving on two ships.
            player.mMyHeroInfos.Add(900 + slot, player.mMyHeroInfos.begin()->second);
        }
        // Plenty for the prices in these tests; a test about a shortage overwrites the one amount
        // it needs.
        for (auto* prop : {"Pinion", "MinTimeProp", "Gold", "Wood", "Food", "MaterialRope"})
            player.mProps[prop] = 10000;
        Press("enterGame");
        Run(2);
    }

    static FleetSlotInfo& Ship(int slot) { return Player().mFleetSlotInfos[slot]; }
    static void Open(int slot) {
        BattleScene::Instance().OpenFleetShip(slot);
        Run(1);
    }
    // Hides the TextAt of GameTest and looks only inside the ship's window. Texts elsewhere, such
    // as the tip, need GameTest::TextAt.
    static std::string TextAt(const std::string& path) { return GameTest::TextAt("FleetShipQuickDialog/" + path); }
    // A bare name is sought in the ship's window, while a path with a slash is taken as it stands.
    // "back" becomes "FleetShipQuickDialog/back", but "mSeat/tap" has to be written with its
    // window in front.
    void Tap(const std::string& path) {
        GameTest::Tap(path.find('/') == path.npos ? "FleetShipQuickDialog/" + path : path);
    }
    // With all the hourglasses that it takes.
    void HurryBy(const std::string& button) {
        Run(0.5f);
        Tap(button);
        Tap("CommonAccelerateDialog/skip");
        Run(1.2f);
    }
    void SeeReward() {
        // Three taps at most, so a reward window that refuses to close can't hang the test.
        // Without such a window nothing is tapped.
        for (int i = 0; i < 3 && IsShown("ShowRewardPropsDialog"); ++i) Tap("ShowRewardPropsDialog/ok");
    }
};

TEST_F(FleetShipTest, AWorkShipIsEmptiedHurriedAndRaised) {
    Ship(kGold).produceCount = 1500;
    Open(kGold);
    int64_t gold = Owned("Gold");
    // Two presses in a row must empty the hold once: the gold grows by exactly 1500.
    PressTwice("FleetShipQuickDialog/collect");
    Run(0.5f);
    EXPECT_EQ(Owned("Gold"), gold + 1500);
    SeeReward();
    HurryBy("hurry");
    // Hurrying fills the hold to its limit, after which there is nothing to hurry and the button
    // goes.
    EXPECT_EQ(Ship(kGold).produceCount, GameFunction::GetFleetProduceMaxCount(kGold));
    EXPECT_FALSE(IsShown("FleetShipQuickDialog/hurry"));

    Run(1);
    int64_t gears = Owned("Pinion");
    PressTwice("FleetShipQuickDialog/upgrade");
    // The upgrade costs 60, and the second press must not pay again.
    EXPECT_EQ(Owned("Pinion"), gears - 60);
    EXPECT_EQ(GameTest::TextAt("mTipPrefab/TextTip"), "Under construction");
    // An hourglass covers 60 seconds and a started minute counts in full: 125 seconds take 3. The
    // text gives the price first and then what is owned, hence "3/2".
    Ship(kGold).upLevelDownTime = 125;
    Player().mProps["MinTimeProp"] = 2;
    Run(0.1f);
    EXPECT_EQ(TextAt("hurry-upgrade/mTextCost"), "3/2");
    Player().mProps["MinTimeProp"] = 3;
    HurryBy("hurry-upgrade");
    EXPECT_EQ(Ship(kGold).level, 2);  // the work ends at sea
    EXPECT_EQ(TextAt("mTextLevel"), "Lv.2");
    EXPECT_TRUE(IsShown("FleetShipQuickDialog/upgrade"));

    // The ship is at level 2 now, so a fleet of level 1 holds back her next upgrade.
    Player().mFleetLevel = 1;
    Run(0.1f);
    EXPECT_EQ(TextAt("mTextBuildLock"), "Reach fleet level 2 to upgrade");
    // Level 3 is the highest. The fleet is still too low, but the notice of the highest level
    // takes the place of the lock.
    Ship(kGold).level = 3;
    Run(0.1f);
    EXPECT_TRUE(IsShown("FleetShipQuickDialog/mObjectMaxLevel"));
    EXPECT_FALSE(IsShown("FleetShipQuickDialog/mObjectBuildLock"));
}

TEST_F(FleetShipTest, WithoutASailorTimeStandsStillAndSaysSo) {
    Ship(kRecruit).heroUId = 0;
    Open(kRecruit);
    Tap("begin");
    // The lines below reach into recruitInfo, so the test has to stop here if there is none.
    ASSERT_TRUE(Ship(kRecruit).recruitInfo);
    Run(3);
    // This time counts upwards from 0, so standing still means that it remains 0 after three
    // seconds.
    EXPECT_EQ(Ship(kRecruit).recruitInfo->time, 0);
    EXPECT_EQ(TextAt("mTextTime"), "Needs a sailor");
    Ship(kRecruit).heroUId = 900 + kRecruit;
    Run(2);
    EXPECT_GT(Ship(kRecruit).recruitInfo->time, 0);
    EXPECT_NE(TextAt("mTextTime"), "Needs a sailor");
    HurryBy("hurry");
    PressTwice("FleetShipQuickDialog/collect");
    EXPECT_FALSE(Ship(kRecruit).recruitInfo);
}

TEST_F(FleetShipTest, ATradeIsChosenPaidOnceAndCollected) {
    Open(kTrade);
    EXPECT_EQ(TextAt("mTextTime"), "???");
    Tap("begin");
    EXPECT_FALSE(Ship(kTrade).tradeInfo);
    // The tea costs 4 ropes, so 3 are one too few.
    Player().mProps["MaterialRope"] = 3;
    Tap("OrderTea");
    Tap("begin");  // a rope is missing: the order stays chosen
    EXPECT_FALSE(Ship(kTrade).tradeInfo);
    // Enough for two payments: if the second press paid as well, 0 ropes would be left instead of
    // 4.
    Player().mProps["MaterialRope"] = 8;
    std::string time = TextAt("mTextTime");
    EXPECT_EQ(TextAt("OrderTea/mTextNeedTimeValue"), time);
    PressTwice("FleetShipQuickDialog/begin");
    EXPECT_EQ(Utils::GetTimeShort(Ship(kTrade).tradeInfo->totalTime), time);
    EXPECT_EQ(Owned("MaterialRope"), 4);
    Run(0.5f);
    HurryBy("hurry");
    int64_t gold = Owned("Gold");
    Tap("collect");
    EXPECT_EQ(Owned("Gold"), gold + 6000);
    SeeReward();
    // Collecting also drops the choice, and the window is back where it started.
    EXPECT_EQ(TextAt("mTextTime"), "???");
}

TEST_F(FleetShipTest, ATechnologyIsStudiedAndRevealed) {
    Open(kResearch);
    Tap("TechPowder");
    int64_t gears = Owned("Pinion"), rope = Owned("MaterialRope");
    std::string time = TextAt("mTextTime");
    PressTwice("FleetShipQuickDialog/begin");
    EXPECT_EQ(Owned("Pinion"), gears - 30);
    EXPECT_EQ(Owned("MaterialRope"), rope - 1);
    Run(0.5f);
    // Checked first because begin() of an empty collection must not be read.
    ASSERT_EQ(Ship(kResearch).technologyInfos.size(), 1);
    EXPECT_EQ(Utils::GetTimeShort(Ship(kResearch).technologyInfos.begin()->second.totalTime), time);
    HurryBy("hurry");
    Tap("collect");
    EXPECT_EQ(Ship(kResearch).technologyInfos.begin()->second.technologyLevel, 1);
    Run(0.5f);
    ASSERT_TRUE(IsShown("DevelopmentShowDialog"));
    EXPECT_EQ(Game::Find("DevelopmentShowDialog/mPreCycle")->Get<Text>()->GetText(), "0%");
    EXPECT_EQ(Game::Find("DevelopmentShowDialog/mCurCycle")->Get<Text>()->GetText(), "2%");
    Tap("DevelopmentShowDialog/ok");
    EXPECT_FALSE(IsShown("DevelopmentShowDialog"));

    EXPECT_TRUE(IsShown("FleetShipQuickDialog/begin"));
    // Each row overwrites the level set by an earlier row of the same technology, so the last one
    // counts. Technologies not yet in the record are added by the index.
    for (auto* step : StaticDataInterface::FleetTech->Rows())
        Ship(kResearch).technologyInfos[step->TechID].technologyLevel = step->TechLevel;
    Run(0.1f);
    EXPECT_FALSE(IsShown("FleetShipQuickDialog/begin")) << "nothing is left to study";
}

TEST_F(FleetShipTest, TheWorkshopMakesOneThingAfterTheOther) {
    // Without wood the price appears in its warning colour, which is kept below to compare with.
    Player().mProps["Wood"] = 0;
    Open(kWorkshop);
    EXPECT_EQ(TextAt("mPanels/mCount"), "10K") << "what she can pay with";
    auto price = [] {
        return Game::Find("FleetShipQuickDialog/mGoodsItemNeedList/mPropCountTxt")->Get<Text>()->colour;
    };
    Colour tooMuch = price();
    Player().mProps["Wood"] = 10000;
    Run(0.1f);
    EXPECT_NE(price(), tooMuch) << "wood has come in";
    for (int i = 0; i < 3; ++i) Tap("make");  // there is room for two
    auto& orders = Ship(kWorkshop).factoryFormulaList;
    ASSERT_EQ(orders.size(), 2);
    EXPECT_EQ(Utils::GetTimeShort(orders[0].totalTime), TextAt("mTextNeedTimeValue"));
    // Two orders at 300 wood each leave 9400; the margin of 100 allows for deliveries.
    EXPECT_NEAR(Owned("Wood"), 10000 - 2 * 300, 100);  // the crew may have landed some
    Run(1.2f);
    HurryBy("place1");
    EXPECT_EQ(orders[0].makeStatue, TaskStatus::Completed);
    int64_t rope = Owned("MaterialRope");
    // The same button has two uses: it hurried the order while that was being made, and now it
    // fetches the 2 ropes and frees the place.
    Tap("place1");
    EXPECT_EQ(Owned("MaterialRope"), rope + 2);
    EXPECT_EQ(orders.size(), 1);
}

TEST_F(FleetShipTest, NobodyIsAskedToHurryWhatIsOver) {
    constexpr int scout = 10201, transport = 10301;
    constexpr auto working = FleetShipStatus::Pending;
    constexpr auto pending = TaskStatus::Pending;
    // The fixture leaves these two unmanned, and without a sailor their time would not run.
    for (int slot : {scout, transport}) Ship(slot).level = 1, Ship(slot).heroUId = Ship(kGold).heroUId;
    int island = Ship(scout).reconnaissanceIslands.begin()->first;
    const struct {
        int slot;
        const char* button;
        std::function<void(FleetSlotInfo&)> begin;  // what ends in a few seconds
    } cases[] = {
        {kGold, "hurry-upgrade",
         [=](auto& ship) { ship.upLevelStatus = working, ship.upLevelDownTime = ship.uplevelTotalTime = 5; }},
        {kGold, "hurry",
         [](auto& ship) {
             // One short of a full hold, so the next unit is the last. The limit is asked when the
             // case runs, because the case before has worked on the same ship.
             ship.produceCount = GameFunction::GetFleetProduceMaxCount(kGold) - 1, ship.produceDownTime = 5;
         }},
        {scout, "hurry", [](auto& ship) { ship.produceCount = 0, ship.produceDownTime = ship.produceTotalTime = 5; }},
        {transport, "hurry",
         [=](auto& ship) {
             ship.dispatchInfo = {scout, island, 5, 5, working};
         }},
        {kResearch, "hurry",
         [=](auto& ship) { ship.technologyInfos["TechPowder"] = {kResearch, "TechPowder", 0, 5, 5, pending}; }},
        {kWorkshop, "place1",
         [=](auto& ship) {
             ship.factoryFormulaList = {{kWorkshop, "FormulaRope", 5, 5, pending}};
         }},
        {kTrade, "hurry",
         [=](auto& ship) {
             ship.tradeInfo = {"OrderTea", 5, 5, pending};
         }},
        {kRecruit, "hurry",
         [=](auto& ship) {
             // Recruiting counts up, from 0 to 5, where the other cases count down from 5.
             ship.recruitInfo = {pending, 0, 5};
         }},
    };
    for (auto& one : cases) {
        SCOPED_TRACE(fmt::format("{} {}", one.slot, one.button));
        // The work is set before the window opens, so that its button is there to be tapped.
        one.begin(Ship(one.slot));
        Open(one.slot);
        Tap(one.button);
        EXPECT_TRUE(IsShown("CommonAccelerateDialog"));
        // Longer than the 5 seconds of work: the question has to close by itself once there is
        // nothing left to hurry.
        Run(6);
        EXPECT_FALSE(IsShown("CommonAccelerateDialog"));
        DialogManager::Instance().DestroyAllDialog();
        Run(0.6f);
    }
}

TEST_F(FleetShipTest, TheCrewListCoversTheWindowAndChangesHerSailor) {
    Open(kGold);
    EXPECT_EQ(TextAt("mTextCrewAdd"), "+6.0%");
    Player().mMyHeroInfos.at(Ship(kGold).heroUId).heroID = "Hero1001_2";
    Run(0.1f);
    EXPECT_EQ(TextAt("mTextCrewAdd"), "+7.5%") << "another star";
    Tap("FleetShipQuickDialog/mSeat/tap");
    Run(0.5f);
    EXPECT_TRUE(IsShown("MyHerosDialog"));
    // The ship's window is hidden beneath the list but not destroyed; closing the list brings it
    // back with fresh values.
    EXPECT_FALSE(IsShown("FleetShipQuickDialog"));
    Ship(kGold).heroUId = 0;
    DialogManager::Instance().DestroyDialog(Constant::MyHerosDialog);
    Run(0.5f);
    EXPECT_EQ(TextAt("mTextCrewAdd"), "+0.0%");
    EXPECT_EQ(TextAt("mTextWorkingTime"), "Needs a sailor");
    PressTwice("FleetShipQuickDialog/back");
    Run(0.5f);
    EXPECT_FALSE(IsShown("FleetShipQuickDialog"));
}

TEST_F(FleetShipTest, AnUnknownShipOpensAnEmptyWindowThatCloses) {
    // There is no ship of this level, so the window finds no data to fill itself with.
    Ship(kGold).level = 99;
    ExpectError("不存在的槽位：10101");
    // Created directly with the slot as its parameter, without going through OpenFleetShip.
    DialogManager::Instance().CreateDialog(Constant::FleetShipQuickDialog,
                                           {{"FleetSlotInfo", Player().mFleetSlotInfos.Share(kGold)}});
    Run(0.5f);
    Tap("back");
    EXPECT_FALSE(IsShown("FleetShipQuickDialog"));
}

}  // namespace

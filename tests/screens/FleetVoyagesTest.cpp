/*
 * Follows voyages from the scout's find to the reward, along with the windows that choose ships,
 * show the queue and hurry work. Two slots are tied together by a number: the scout's
 * reconnaissanceIslands is keyed by place, and a transport's dispatchInfo names the place she
 * sails to. Many tests write these records directly and let time run before they look at the
 * chart. The two tests of FleetRouteTest need no game, as they only check the geometry of a route.
 */
#include "FleetScreenTest.h"
#include "StaticData/StaticDispatchLand.h"
#include "core/Dialogs.h"
#include "core/Goods.h"
#include "core/Utils/Time.h"
#include "scene/BattleScene.h"
#include "screens/fleet/FleetDispatchRouteItem.h"

namespace {

class FleetVoyagesTest : public FleetScreenTest {
  protected:
    static constexpr int kGold = 10101, kScout = 10201, kTransport = 10301, kSecond = 10302;

    // Scout and transports lie ready, each with a sailor.
    void OpenFleet(int slot) {
        // Called by the tests that use the chart; the others set up just the slots they need.
        for (int id : {kScout, kTransport, kSecond}) {
            Slot(id).level = 1;
            Slot(id).heroUId = 900 + id;
            Player().mMyHeroInfos.Add(900 + id, Player().mMyHeroInfos.begin()->second);
        }
        Slot(kScout).produceDownTime = Slot(kScout).produceTotalTime = 300;
        BattleScene::Instance().OpenFleetShip(slot);
        Run(1);
    }
    // Needs at least one island in the scout's record, since the first entry is read unchecked.
    static int AnyIsland() { return Slot(kScout).reconnaissanceIslands.begin()->first; }
    static std::string Island(int place) { return kWindow + "island" + std::to_string(place); }
    // Measured from the berth: Vec2() means that she lies at home, and the length tells how far
    // out she is.
    static Vec2 PlaceOf(const char* ship) { return Game::Find(kWindow + ship + "/Select")->Position(); }

    inline static const std::string kWindow = "FleetShipQuickDialog/";
};

TEST(FleetRouteTest, ShipsHeadWhereTheySail) {
    using Body = FleetDispatchRouteItem::Body;
    // Each heading covers 45 degrees, and true mirrors a rightward picture to face left. The
    // borders don't all fall the same way: 22.5, 67.5 and 337.5 go to the heading that begins
    // there, while those from 112.5 to 292.5 stay with the one that ends. Negative angles wrap
    // around, so -45 counts as 315.
    const struct {
        float angle;
        Body body;
    } cases[] = {{0, {Body::Right}},         {22.5f, {Body::RightUp}},      {67.5f, {Body::Up}},
                 {90, {Body::Up}},           {112.5f, {Body::Up}},          {157.5f, {Body::RightUp, true}},
                 {180, {Body::Right, true}}, {202.5f, {Body::Right, true}}, {247.5f, {Body::RightDown, true}},
                 {270, {Body::Down}},        {292.5f, {Body::Down}},        {300, {Body::RightDown}},
                 {337.5f, {Body::Right}},    {-45, {Body::RightDown}},      {-135, {Body::RightDown, true}}};
    for (auto& one : cases) EXPECT_EQ(FleetDispatchRouteItem::GetBodyByAngle(one.angle), one.body) << one.angle;
}

TEST(FleetRouteTest, DotsReachTheIsland) {
    // Dots lie 30 apart from the start and run on to the first one beyond the end. A way of 95 has
    // them at 0, 30, 60, 90 and 120; a way of exactly 60 still gets one at 90. For {30, 40}, which
    // is 50 long, the last lies at 60, that is {36, 48}. No way, no dots.
    const struct {
        Vec2 way;
        size_t dots;
        Vec2 last;
    } cases[] = {{{0, 95}, 5, {0, 120}}, {{-60, 0}, 4, {-90, 0}}, {{30, 40}, 3, {36, 48}}, {{0, 0}, 0, {}}};
    for (auto& one : cases) {
        auto dots = FleetDispatchRouteItem::GetPoints(one.way);
        ASSERT_EQ(dots.size(), one.dots);
        if (dots.empty()) continue;
        EXPECT_EQ(dots[0], Vec2());
        EXPECT_LT((dots.back() - one.last).Length(), 0.01f);
    }
}

TEST_F(FleetVoyagesTest, ThreeShipsAtMostAreChosenForAnIsland) {
    const char* ships[] = {"Ship107a", "Ship107b", "Ship106a", "Ship105a"};
    int slots[] = {kGold, kScout, kTransport, kSecond};
    for (int i = 0; i < 4; ++i) Slot(slots[i]).fleetShipID = ships[i];
    Open(Constant::FleetDispatchMsgDialog, {{"Land", *StaticDataInterface::DispatchLand->GetDispatchLand(1105)}});
    std::string score = "FleetDispatchMsgDialog/mTextCurSorce", places = "FleetDispatchMsgDialog/mTextNeedShipNum";
    EXPECT_EQ(TextAt("FleetDispatchMsgDialog/mTitle"), "Starfall Isle");
    EXPECT_EQ(TextAt(score), "0");
    auto* list = Game::Find("FleetDispatchMsgDialog/mShips/rows");
    ASSERT_TRUE(list);
    ASSERT_GE(list->Children().size(), 4u);
    auto choose = [&](int i) {
        // The rows are renamed so that a path can point at a single one.
        list->Children()[i]->name = "ship" + std::to_string(i);
        Tap("rows/ship" + std::to_string(i));
    };
    // The fourth tap finds the three places taken and changes nothing.
    for (int i : {0, 1, 2, 3}) choose(i);
    EXPECT_EQ(TextAt(places), "3 / 3");
    // A second tap on a chosen ship takes her out again, which makes room for the one refused
    // before.
    choose(0);
    EXPECT_EQ(TextAt(places), "2 / 3");
    choose(3);
    EXPECT_EQ(TextAt(places), "3 / 3");
    EXPECT_GT(std::stoi(TextAt(score)), 60);
}

TEST_F(FleetVoyagesTest, TheQueueTellsHowManyMaySail) {
    int place = Slot(kScout).reconnaissanceIslands.begin()->first;
    // Halfway there: 150 of 300 seconds are left.
    Slot(kTransport).dispatchInfo = {kScout, place, 150, 300, FleetShipStatus::Pending};
    std::string dialog = "FleetDispatchQueueTaskDialog/";
    Open(Constant::FleetDispatchQueueTaskDialog, {{"Type", 1}, {"Sea", 1}});
    EXPECT_EQ(TextAt(dialog + "mTextQueue"), "1/2");
    int free = 0, locked = 0, away = 0;
    for (auto* row : Game::Find(dialog + "queue")->Children()) {
        // A row that lacks the part counts as not showing it.
        auto shows = [&](const char* state) {
            auto* found = row->Find(state);
            return found && found->IsActive();
        };
        free += shows("mObjectFree"), locked += shows("mObjectLock"), away += shows("mObjectDispatch");
    }
    // One away and one free are the two berths of "1/2"; the other two rows are still locked.
    EXPECT_EQ(std::tuple(away, free, locked), std::tuple(1, 1, 2));
    Tap(dialog + "mTabs/1");
    EXPECT_EQ(TextAt(dialog + "mTextSeaName"), "Near seas");
    EXPECT_FALSE(IsShown(dialog + "TaskLeft"));
    EXPECT_FALSE(IsShown(dialog + "TaskRight"));
}

TEST_F(FleetVoyagesTest, ShipsThatAreBackAreGreeted) {
    // Opened without parameters and with no voyage set up; the button must close it all the same.
    Open(Constant::FleetDispatchFinishDialog);
    Tap("FleetDispatchFinishDialog/stow");
    EXPECT_FALSE(IsShown("FleetDispatchFinishDialog"));
}

TEST_F(FleetVoyagesTest, HourglassesFinishWhatIsAwaited) {
    auto& ship = Slot(kGold);
    ship.upLevelStatus = FleetShipStatus::Pending;
    ship.uplevelTotalTime = ship.upLevelDownTime = 600;
    Player().mProps[Constant::MinTimeProp_ID] = 20;
    int told = 0;
    // The callback counts its calls, since it has to come exactly once when the hourglasses are
    // spent. Of the 20 owned, the 10 shown as the price are taken.
    Open("Dialog/AccelerateProductionDialog/AccelerateProductionDialog.prefab",
         {{"AccelerateProductionID", "FormulaRope"}, {"callback", Action<>(Always([&] { ++told; }))}});
    EXPECT_EQ(TextAt("AccelerateProductionDialog/mSkipCostCountText"), "10");
    Tap("AccelerateProductionDialog/skip");
    EXPECT_FALSE(IsShown("AccelerateProductionDialog"));
    EXPECT_EQ(told, 1);
    EXPECT_EQ(Player().mProps[Constant::MinTimeProp_ID], 10);
}

TEST_F(FleetVoyagesTest, IslandsAreFoundVisitedAndEmptied) {
    OpenFleet(kScout);
    PressTwice(kWindow + "begin");
    // A reference to the live record, so the checks at the end see the island disappear from it.
    auto& islands = Slot(kScout).reconnaissanceIslands;
    ASSERT_FALSE(islands.empty());
    EXPECT_EQ(Slot(kScout).produceCount, 0);
    int place = AnyIsland();
    Run(0.5f);
    // A found island is hidden at first by a scale of 0 and has grown to full size a few seconds
    // later.
    EXPECT_EQ(Game::Find(Island(place))->Scale().x, 0);
    Run(3);
    EXPECT_FLOAT_EQ(Game::Find(Island(place))->Scale().x, 1);

    Tap(Island(place));  // the next free transport takes it
    EXPECT_EQ(TextAt(kWindow + "title/mTextName"), "Transport one");
    // Read before the start, to be compared with the total time that the record then gets.
    std::string time = TextAt(kWindow + "mTextTime");
    PressTwice(kWindow + "begin");
    ASSERT_TRUE(Slot(kTransport).dispatchInfo);
    EXPECT_EQ(Utils::GetTimeShort(Slot(kTransport).dispatchInfo->dispatchTotalTime), time);
    EXPECT_EQ(Slot(kTransport).dispatchInfo->islandPositionID, place);
    Run(2);
    // She sails on in each frame, not only with each second of the record.
    float way = PlaceOf("ship0").Length();
    // Fifteen steps make 1.5 seconds, more than one tick of the record. A ship that moved only
    // with the tick would stand still in some step, and one that jumped would break the limit of
    // 1.
    for (int i = 0; i < 15; ++i) {
        Run(0.1f);
        float now = PlaceOf("ship0").Length();
        EXPECT_GT(now, way);
        EXPECT_LT(now - way, 1);
        way = now;
    }

    Player().mProps[Constant::MinTimeProp_ID] = 1;
    Tap(kWindow + "hurry");
    Tap("CommonAccelerateDialog/sub");
    Tap("CommonAccelerateDialog/skip");
    EXPECT_FALSE(IsShown("mTipPrefab/TextTip")) << "nothing was spent";
    Player().mProps[Constant::MinTimeProp_ID] = 99;
    Tap(kWindow + "hurry");
    Tap("CommonAccelerateDialog/skip");
    // The rest of the voyage is skipped, so she is back in her berth with the reward.
    EXPECT_EQ(PlaceOf("ship0"), Vec2());
    // Gold and wood are added up, so the check holds whichever of the two the island gives.
    int64_t gold = Player().mProps[Constant::Gold_ID], wood = Player().mProps[Constant::Wood_ID];
    PressTwice(kWindow + "ship0/GetReward");
    Run(0.6f);
    EXPECT_TRUE(IsShown("ShowRewardPropsDialog"));
    EXPECT_GT(Player().mProps[Constant::Gold_ID] + Player().mProps[Constant::Wood_ID], gold + wood);
    // Collecting clears the voyage, the scout's entry and the island on the chart together.
    EXPECT_FALSE(Slot(kTransport).dispatchInfo);
    EXPECT_FALSE(islands.contains(place));
    EXPECT_FALSE(IsShown(Island(place)));
}

TEST_F(FleetVoyagesTest, AnIslandMayGoWhileItIsChosen) {
    OpenFleet(kTransport);
    int place = AnyIsland();
    Tap(Island(place));
    EXPECT_NE(TextAt(kWindow + "mTextIslandName"), "Choose an island");
    // Taken away while it is the chosen one: the window has to drop the choice, and begin then
    // sends nobody.
    Slot(kScout).reconnaissanceIslands.erase(place);
    Run(0.1f);
    EXPECT_EQ(TextAt(kWindow + "mTextIslandName"), "Choose an island");
    Tap(kWindow + "begin");
    EXPECT_FALSE(Slot(kTransport).dispatchInfo);

    // Nor does it keep a ship that has sailed there.
    Slot(kTransport).dispatchInfo = {kScout, place, 0, 300, FleetShipStatus::Complete};
    Run(0.1f);
    Tap(kWindow + "collect");
    // She is freed although her island is gone, only without a reward.
    EXPECT_FALSE(Slot(kTransport).dispatchInfo);
    EXPECT_FALSE(IsShown("ShowRewardPropsDialog"));
}

TEST_F(FleetVoyagesTest, ATapOnAShipInHerBerthGoesOverToHer) {
    OpenFleet(kTransport);
    Tap(Island(AnyIsland()));
    Tap(kWindow + "begin");
    // ship0 is the first transport, ship1 the second. The first has just left, and the tap moves
    // the window to the one still in her berth.
    Tap(kWindow + "ship1/Select");
    EXPECT_EQ(TextAt(kWindow + "title/mTextName"), "Transport two");
    EXPECT_EQ(TextAt(kWindow + "mTextIslandName"), "Choose an island") << "the first one sails to hers";

    // Under way she doesn't keep a finger from the island that she passes.
    Slot(kScout).reconnaissanceIslands = {{2, 1106}, {7, 1101}};
    Slot(kTransport).dispatchInfo.reset();
    // 1600 of 2000 seconds remain, so the second transport is out on the chart while the first is
    // free to take the next island.
    Slot(kSecond).dispatchInfo = {kScout, 2, 1600, 2000, FleetShipStatus::Pending};
    Run(0.1f);
    Tap(Island(7));
    EXPECT_EQ(TextAt(kWindow + "title/mTextName"), "Transport one");

    // Whoever can't send a ship is told why.
    Slot(kTransport).dispatchInfo = {kScout, 5, 1600, 2000, FleetShipStatus::Pending};
    Run(2);
    Tap(Island(7));
    EXPECT_EQ(TextAt("mTipPrefab/TextTip"), "No transport is free");
    // Level 0 stands for a ship not built yet. Both still have a voyage in their record, so this
    // reason comes before the one that none is free.
    Slot(kTransport).level = Slot(kSecond).level = 0;
    Run(2);
    Tap(Island(7));
    EXPECT_EQ(TextAt("mTipPrefab/TextTip"), "Build a transport first");
    Slot(kTransport).level = Slot(kSecond).level = 1;
    Slot(kTransport).dispatchInfo.reset();
    // Place 2 remains in the scout's record, but the second transport is bound for it, so it
    // doesn't count as left.
    Slot(kScout).reconnaissanceIslands.erase(7);
    Run(2);
    Tap(kWindow + "begin");
    EXPECT_EQ(TextAt("mTipPrefab/TextTip"), "No islands left to sail to");
    // With an island to choose and a free ship, the sailor is the one thing that is missing.
    Slot(kTransport).heroUId = 0;
    Slot(kScout).reconnaissanceIslands = {{7, 1101}};
    Run(2);
    Tap(Island(7));
    Tap(kWindow + "begin");
    EXPECT_EQ(TextAt("mTipPrefab/TextTip"), "This begins once a sailor is aboard");

    // Nor does she sail on without one; her sign leads to the crew.
    Slot(kTransport).dispatchInfo = {kScout, 7, 2000, 2000, FleetShipStatus::Pending};
    Run(2);
    Tap(kWindow + "ship0/ChooseSailor");
    EXPECT_TRUE(IsShown("MyHerosDialog"));
}

}  // namespace

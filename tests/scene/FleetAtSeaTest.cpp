/*
 * Sails the player's fleet in the running battle scene and checks that ships, crews, cabins and
 * signs follow the player's slot records. A test logs in, changes the records before the scene is
 * entered, and later edits them in place. Changes of ships, sailors and skins are followed by a
 * refresh message, while signs and running times are picked up as the game runs, so each change
 * needs a little time before it is checked. Later tests cover taps and rewards, yards, fights and
 * the work of sailors.
 */
#include "GameTest.h"
#include "StaticData/StaticFleetBuild.h"
#include "StaticData/StaticFleetTech.h"
#include "battle/BattleManager.h"
#include "battle/object/BattleBaseObjectUnit.h"
#include "battle/parts/ShipComponents.h"
#include "battle/ship/BattleFleetBuildingObjectData.h"
#include "battle/ship/BattleFleetCrewObjectData.h"
#include "battle/ship/BattleFleetShipObjectData.h"
#include "battle/ship/BattleShipObjectData.h"
#include "core/Constant.h"
#include "core/Dialogs.h"
#include "core/Goods.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/draw/Camera.h"
#include "engine/draw/View.h"
#include "engine/input/Input.h"
#include "engine/object/Object.h"
#include "model/UserModel.h"
#include "rules/BattleData.h"
#include "rules/Fleet.h"
#include "scene/BattleScene.h"
#include "scene/FleetShipPosComponent.h"
#include "ui/DialogManager.h"
#include "ui/GoodsItem.h"
#include "ui/UnityHelper.h"

namespace {

// Keys of mFleetSlotInfos, and the fleet slot that each unit of the battle session carries.
constexpr int kGold = 10101, kScout = 10201, kTransport = 10301, kWood = 10102, kResearch = 10401, kWorkshop = 10501,
              kTrade = 10601, kRecruit = 10701, kAlchemy = 10801, kVault = 10901, kOverseer = 11101;

class FleetAtSeaTest : public GameTest {
  protected:
    static BattleManager& Session() { return BattleManager::Instance(); }
    static FleetSlotInfo& Slot(int id) { return Player().mFleetSlotInfos[id]; }
    // Null when the slot has no ship in the session, which several tests use to check for absence.
    // The same holds for Sailor.
    static BattleFleetShipObjectData* Ship(int slot) { return Session().GetFromFleet<BattleFleetShipObjectData>(slot); }
    static BattleFleetCrewObjectData* Sailor(int slot) {
        return Session().GetFromFleet<BattleFleetCrewObjectData>(slot);
    }
    // Tells the scene to bring its fleet into line with the records. Tests that change a level,
    // sailor or skin by hand have to send it themselves.
    static void Refresh() { MessageManager::Instance().EmitMessage(Constant::MSG_NOTIFY_REFRESH_FLEET, {}); }

    // A player who is far enough for the fleet, with these ships and a sailor, 901, for them.
    void EnterWithFleet(const std::vector<int>& slots) {
        // The order matters: the slots are filled by UpdateFleetSlot once the fleet level is set,
        // the ships are built next, and the scene is entered last so that it starts from the
        // finished records.
        LogIn();
        Player().mUnlcokLevelID = 100400;
        Player().mFleetLevel = 3;
        Player().AddGiftPushInfo("ThreeDayGift1");  // today's offer has been seen
        Player().UpdateFleetSlot();
        for (int slot : slots) Slot(slot).level = 1;
        // Both are copies of the first hero the player has, filed under new ids; the second is
        // there for a test in which one sailor relieves another.
        for (int64_t uid : {901, 902}) Player().mMyHeroInfos.Add(uid, Player().mMyHeroInfos.begin()->second);
        Press("enterGame");
        Run(2);
    }
};

TEST_F(FleetAtSeaTest, AllThatIsBuiltSailsAlong) {
    EnterWithFleet({});
    std::vector<int> slots;
    // The alchemy ship is left unbuilt, so the test can also see that a slot at level 0 puts
    // nothing to sea.
    for (auto& [id, slot] : Player().mFleetSlotInfos)
        if (id != kAlchemy) slots.push_back(id), slot.level = 1;
    Refresh();
    Run(0.1f);
    for (int slot : slots) {
        ASSERT_TRUE(Ship(slot)) << slot;
        int cabins = 0;
        for (auto* cabin : Session().GetAll<BattleFleetBuildingObjectData>())
            if (cabin->mFleetSlotId == slot) {
                ++cabins;
                // Cabins have positions of their own, so one left behind or put on another ship
                // would show up here.
                EXPECT_LT(Distance(cabin->mPos, Ship(slot)->mPos), 2) << slot;
            }
        // The condition covers the whole chain of comparisons: the two transports, 10301 and
        // 10302, and the trade ship have one cabin, the others two.
        EXPECT_EQ(cabins, slot == kTransport || slot == kTransport + 1 || slot == kTrade ? 1 : 2) << slot;
        EXPECT_FALSE(Sailor(slot)) << slot;
        // No two ships may lie within 3 of each other.
        for (int other : slots)
            EXPECT_TRUE(other == slot || Distance(Ship(slot)->mPos, Ship(other)->mPos) > 3) << slot << " " << other;
    }
    EXPECT_FALSE(Ship(kAlchemy));
    Refresh();
    // A second refresh must find the ships that are there and not add them again.
    EXPECT_EQ(Session().GetAll<BattleFleetShipObjectData>().size(), slots.size());

    // Brings the fleet into view. The second that follows lets the camera settle before positions
    // on the screen are used.
    BattleScene::Instance().SetShipFleetCameraMsg();
    Run(1);
    for (int slot : slots)
        for (auto& sign : Ship(slot)->Signs()) {
            if (!sign->object->IsActive()) continue;
            // Tests the point where a finger would land. The hit must belong to this very sign, so
            // a neighbouring ship or her sign lying over it fails the check.
            auto* hit = Input::HitAt(Input::PixelOf(*sign->object->Children()[0]));
            EXPECT_TRUE(hit && hit->GetAbove<ShipFastEventComponent>() == sign.get())
                << slot << ": " << (hit ? hit->Path() : "");
        }
}

// Each ship shows by a sign what is to be done on her.
TEST_F(FleetAtSeaTest, SignsSayWhatIsToBeDone) {
    EnterWithFleet(
        {kGold, kWood, kScout, kTransport, kResearch, kWorkshop, kTrade, kRecruit, kAlchemy, kVault, kOverseer});
    // The values are the indices into Signs(), so the order must match.
    enum Side { Left, Right };
    // The cases are steps of one story, not independent: a change stays for those after it, and a
    // null change looks at another side or an untouched ship. The transport, for instance, gets a
    // sailor, leaves, comes back with goods, and loses her sign when the fleet level drops to 1.
    // That level then stays at 1 for the remaining cases, so their order can't be changed freely.
    struct {
        int slot;
        std::function<void(FleetSlotInfo&)> change;
        Side side;
        const char* sign;  // "": none
    } cases[] = {
        {kGold, nullptr, Left, "img_jdqp_5"},
        {kGold, [](auto& s) { s.heroUId = 901; }, Left, ""},
        {kGold, nullptr, Right, ""},
        {kGold, [](auto& s) { s.produceCount = 20000; }, Right, "img_jdqp_7"},
        {kWood, nullptr, Left, ""},  // she sails by herself
        {kScout, [](auto& s) { s.heroUId = 901, s.produceCount = 0; }, Left, ""},
        {kScout, [](auto& s) { s.produceCount = 1; }, Left, "img_jdqp_8"},
        {kTransport, nullptr, Left, "img_jdqp_5"},
        {kTransport, [](auto& s) { s.heroUId = 901; }, Left, "img_jdqp_3"},
        {kTransport, [](auto& s) { s.dispatchInfo = {.dispatchTime = 99, .dispatchStatus = FleetShipStatus::Pending}; },
         Left, ""},
        {kTransport, [](auto& s) { s.dispatchInfo->dispatchStatus = FleetShipStatus::Complete; }, Left, "img_jdqp_7"},
        {kTransport, [](auto&) { Player().mFleetLevel = 1; }, Left, ""},
        {kResearch, [](auto& s) { s.heroUId = 901; }, Left, "img_jdqp_1"},
        {kResearch, [](auto& s) { s.technologyInfos["t"] = {kResearch, "t", 0, 99, 99, TaskStatus::Pending}; }, Left,
         ""},
        {kResearch, [](auto& s) { s.technologyInfos["t"].studyStatue = TaskStatus::Completed; }, Left, "img_jdqp_6"},
        {kResearch,
         [](auto& s) {
             // Clears the made-up technology "t" first, since its finished study would still call
             // for a sign. Each technology then ends at the level of its last row, and nothing is
             // left to study.
             s.technologyInfos.clear();
             for (auto* step : StaticDataInterface::FleetTech->Rows())
                 s.technologyInfos[step->TechID].technologyLevel = step->TechLevel;
         },
         Left, ""},
        {kWorkshop, [](auto& s) { s.heroUId = 901; }, Right, "img_shijian_tubiao10"},
        {kWorkshop, [](auto& s) { s.factoryFormulaList = {{.downTime = 99, .makeStatue = TaskStatus::Pending}}; }, Left,
         ""},
        {kWorkshop, [](auto& s) { s.factoryFormulaList = {{.makeStatue = TaskStatus::Completed}}; }, Left,
         "img_jdqp_7"},
        {kWorkshop, nullptr, Right, ""},
        {kTrade, [](auto& s) { s.heroUId = 901; }, Left, "img_shijian_tubiao6"},
        {kTrade, [](auto& s) { s.tradeInfo = {.downTime = 99, .orderStatue = TaskStatus::Pending}; }, Left, ""},
        {kTrade, [](auto& s) { s.tradeInfo->orderStatue = TaskStatus::Completed; }, Left, "img_jdqp_7"},
        {kRecruit, [](auto& s) { s.heroUId = 901; }, Left, "img_shijian_tubiao2"},
        {kRecruit, [](auto& s) { s.recruitInfo = {.statue = TaskStatus::Pending, .totalTime = 900}; }, Left, ""},
        {kRecruit, [](auto& s) { s.recruitInfo = {.statue = TaskStatus::Completed}; }, Right, "img_jdqp_7"},
        {kRecruit, nullptr, Left, ""},
        {kAlchemy, nullptr, Left, "img_jdqp_14"},
        {kAlchemy, [](auto& s) { s.alchemyInfo = {.CD = 5}; }, Left, ""},
        {kVault, nullptr, Left, ""},
        {kVault, [](auto&) { Player().mProps[Constant::SeaMap_ID] = 1000; }, Left, "img_jdqp_15"},
        {kOverseer, nullptr, Left, "img_jdqp_18"},
        {kOverseer, [](auto& s) { s.supervisorInfo = {.time = 99, .execTask = TaskStatus::Pending}; }, Left, ""},
        {kOverseer, [](auto& s) { s.supervisorInfo->totalExp = 1'000'000'000; }, Left, "img_jdqp_17"},
    };
    for (size_t i = 0; i < std::size(cases); ++i) {
        auto& c = cases[i];
        if (c.change) c.change(Slot(c.slot));
        // No refresh is sent: the signs look at the records by themselves within this time.
        Run(0.3f);
        auto& sign = *Ship(c.slot)->Signs()[c.side];
        EXPECT_EQ(sign.object->IsActive(), c.sign[0] != 0) << "case " << i;
        // The picture is compared when a sign is both wanted and shown; a missing one is already
        // reported above.
        if (c.sign[0] && sign.object->IsActive()) {
            EXPECT_EQ(sign.mImageIcon->GetPicture(), FindPicture("Scene/BattleScene/Image/" + std::string(c.sign)))
                << "case " << i;
        }
    }
}

TEST_F(FleetAtSeaTest, ATapDoesIt) {
    EnterWithFleet({kGold, kRecruit});
    Slot(kGold).produceCount = 20000;
    Slot(kRecruit).heroUId = 901;
    // Calls the sign directly, without a point on the screen. The first pause lets the sign catch
    // up with the record, the second lets the effect of the tap arrive.
    auto tap = [](int slot, int side) {
        Run(0.3f);
        Ship(slot)->Signs()[side]->OnClick();
        Run(0.3f);
    };
    Run(0.3f);
    // Takes a place within the picture as fractions of its size: {0.5, 0.5} is the middle, {0.1,
    // 0.1} is near a corner. It is turned into a window position and tested as a finger would be.
    auto isMet = [sign = Ship(kGold)->Signs()[1]->object](Vec2 part) {
        Rect picture = sign->AsPanel()->Area();
        auto* hit = Input::HitAt(View::ToWindow(*sign) *
                                 Vec2{picture.x + part.x * picture.width, picture.y + part.y * picture.height});
        return hit && hit->GetAbove<ShipFastEventComponent>();
    };
    EXPECT_TRUE(isMet({0.5f, 0.5f}));
    EXPECT_FALSE(isMet({0.1f, 0.1f})) << "beside the bubble's point another ship may lie";
    int64_t gold = Player().mProps[Constant::Gold_ID];
    tap(kGold, 1);
    // Collecting empties the store, pays out and takes away the sign, which no longer has anything
    // to say.
    EXPECT_EQ(Slot(kGold).produceCount, 0);
    EXPECT_GT(Player().mProps[Constant::Gold_ID], gold);
    EXPECT_FALSE(Ship(kGold)->Signs()[1]->object->IsActive());
    tap(kRecruit, 0);
    EXPECT_TRUE(Slot(kRecruit).recruitInfo);

    auto& dialogs = DialogManager::Instance();
    // The taps may have opened dialogs, which would catch the press on the ship below.
    dialogs.DestroyAllDialog();
    BattleScene::Instance().SetShipFleetCameraMsg();
    Run(1);
    auto* board = Game::Find("mFleetLevelObject");
    ASSERT_TRUE(board);
    // This press goes through the screen and lands on the ship herself, not on a sign, and opens
    // her dialog. The level board has to give way while it is open.
    PressOn(Input::PixelOf(*Ship(kRecruit)->mShipComponent->object), 1);
    EXPECT_TRUE(dialogs.IsDialogExist(Constant::FleetShipQuickDialog));
    EXPECT_FALSE(board->IsActive());
    dialogs.DestroyAllDialog();
    Run(0.5f);
    EXPECT_TRUE(board->IsActive());
    SailTo(SailRouteEventType::Island);
    Run(0.1f);
    EXPECT_FALSE(board->IsActive()) << "\"Sail on\" lies there";
}

// As quickly as a finger goes from one to the next, and with a second tap on each.
TEST_F(FleetAtSeaTest, EachChestOfARowIsHeardAndItsGoodsAreSeen) {
    EnterWithFleet({kGold, kWood, kTrade});
    Slot(kTrade).heroUId = 901;
    // Fills the three stores, brings the fleet into view and taps the given chests, waiting the
    // pause after each.
    auto tapChests = [](float pause, const std::vector<int>& slots) {
        for (int slot : {kGold, kWood}) Slot(slot).produceCount = 10000;
        Slot(kTrade).tradeInfo = {"OrderTea", 0, 900, TaskStatus::Completed};
        BattleScene::Instance().SetShipFleetCameraMsg();
        Run(2);
        for (int slot : slots) {
            // The comparison serves as an index: the trade ship has her chest on the left, 0, the
            // other two on the right, 1.
            auto& sign = Ship(slot)->Signs()[slot != kTrade];
            PressOn(Input::PixelOf(*sign->object->Children()[0]), 2);
            Run(pause);
        }
    };
    // The rewards must wait for the last chest in both cases. Shown after the first, they would
    // lie over the next one, and its tap would be lost.
    for (float pause : {0.1f, 1.8f}) {
        tapChests(pause, {kWood, kTrade, kGold});
        EXPECT_EQ(Slot(kWood).produceCount, 0) << pause;
        EXPECT_FALSE(Slot(kTrade).tradeInfo) << pause;
        EXPECT_EQ(Slot(kGold).produceCount, 0) << pause;
        Run(0.5f);
        ASSERT_TRUE(IsShown("ShowRewardPropsDialog"));
        // The second tap on each chest finds the sign gone and must not go through to the ship and
        // open her dialog.
        EXPECT_FALSE(IsShown("FleetShipQuickDialog"));
        // Three chests give two items, so equal goods are put together.
        EXPECT_EQ(Game::Find("ShowRewardPropsDialog")->GetAllBelow<GoodsItem>().size(), 2u) << "gold and wood";
        DialogManager::Instance().DestroyAllDialog();
    }
    // Whoever leaves some of them sees the goods, too, but not in the middle of something else.
    tapChests(0, {kWood});
    EXPECT_FALSE(IsShown("ShowRewardPropsDialog"));
    // Salvage stands for being busy. Three seconds pass without the dialog, and it comes within
    // one second after the salvage ends.
    Session().mIsSalvage = true;
    Run(3);
    EXPECT_FALSE(IsShown("ShowRewardPropsDialog"));
    Session().mIsSalvage = false;
    Run(1);
    EXPECT_TRUE(IsShown("ShowRewardPropsDialog"));
    DialogManager::Instance().DestroyAllDialog();

    // An island's game would take the player away from them.
    tapChests(0, {kWood});
    SailTo(SailRouteEventType::CatchAnimal);
    // Asks for the island's event while the goods still wait to be shown. They have to come first,
    // and the change of scene follows after the dialog is closed.
    MessageManager::Instance().EmitMessage(Constant::MSG_NOTIFY_OPEN_SAIL_ROUTE_EVENT_UI);
    Run(3);
    EXPECT_TRUE(IsShown("ShowRewardPropsDialog"));
    DialogManager::Instance().DestroyAllDialog();
    Run(4);
    EXPECT_EQ(Engine::Instance().sceneName, Constant::CatchMiniGameScene);
}

TEST_F(FleetAtSeaTest, FollowsTheRecord) {
    EnterWithFleet({kGold});
    // Kept to check that a new skin changes this ship in place. Another object in her stead would
    // break the link for whoever holds her.
    auto* ship = Ship(kGold);

    Slot(kGold).heroUId = 901;
    Refresh();
    ASSERT_TRUE(Sailor(kGold));
    Slot(kGold).skinID = "SkinKoi";
    Refresh();
    Run(0.5f);
    EXPECT_EQ(Ship(kGold), ship);
    EXPECT_EQ(ship->mUnitMod, "FleetShipSkin1_2");
    // The sailor is checked by the position of the drawn object, which has to be carried over to
    // the new model.
    EXPECT_LT(Distance(Sailor(kGold)->mBattleBaseObjectUnit->mObj->WorldPosition(), ship->mPos), 2);
    Slot(kGold).produceCount = 20000;  // her cabins work on the new model, too
    Run(0.3f);
    EXPECT_TRUE(ship->Signs()[1]->object->IsActive());

    Slot(kGold).heroUId = 902;
    Refresh();
    Run(0.1f);
    // Going from one sailor to another without 0 in between must replace the unit, not keep the
    // old one.
    EXPECT_EQ(Sailor(kGold)->mUid, 902);
    Slot(kGold).heroUId = 0;
    Refresh();
    Run(0.1f);
    EXPECT_FALSE(Sailor(kGold));

    // A ship is built, and another raised, once their time is over.
    for (int slot : {kGold, kWood}) {
        // Gold goes from level 1 to 2 and wood from 0 to 1 by the same fields, so building and
        // raising share one path.
        Slot(slot).upLevelStatus = FleetShipStatus::Pending;
        Slot(slot).uplevelTotalTime = 100;
        Slot(slot).upLevelDownTime = 1;
    }
    Run(0.1f);
    // While her time runs she is still at level 0 and not at sea.
    EXPECT_FALSE(Ship(kWood));
    // Puts the clock past the end instead of waiting. No refresh follows, so the game has to
    // notice the finished work and launch the ship by itself.
    Clock::SetNow(Clock::Now() + 3000);
    Run(2);
    EXPECT_EQ(Slot(kGold).level, 2);
    EXPECT_EQ(Slot(kWood).level, 1);
    EXPECT_TRUE(Ship(kWood));
}

TEST_F(FleetAtSeaTest, EachShipToComeLiesInHerYard) {
    EnterWithFleet({kGold});
    // At this fleet level the scout can be had but is not begun, which gives a yard with a marker.
    // The wood ship is being built, so she has a yard without one. Gold is already at sea, and the
    // trade ship is not yet to be had.
    Player().mFleetLevel = 1;
    Slot(kWood).upLevelStatus = FleetShipStatus::Pending;
    Slot(kWood).uplevelTotalTime = Slot(kWood).upLevelDownTime = 100;
    Run(0.1f);
    const struct {
        int slot;
        bool hasYard, hasMarker;
    } cases[] = {{kGold, false, false}, {kWood, true, false}, {kScout, true, true}, {kTrade, false, false}};
    for (auto& one : cases) {
        // Places in the scene are numbered by the Order of the slot's row, not by the slot's own
        // id.
        int order = GameFunction::GetFleetSlotRow(one.slot)->Order;
        for (auto* place : Engine::Instance().Scene().GetAllBelow<FleetShipPosComponent>()) {
            if (place->mId != order) continue;
            EXPECT_EQ(place->mYard->object->IsActiveInTree(), one.hasYard) << one.slot;
            EXPECT_EQ(place->mMarker->IsActiveInTree(), one.hasMarker) << one.slot;
        }
    }
}

TEST_F(FleetAtSeaTest, StaysOutOfFights) {
    EnterWithFleet({kGold, kTrade});
    Slot(kGold).heroUId = 901;
    Refresh();
    // Goes through all units and leaves out those with slot 0, which don't belong to the fleet.
    // Ships, cabins and sailors are thus checked together.
    auto isShown = [](bool wanted) {
        Session().ForEachUnit([=](BattleUnitObjectData& unit) {
            if (!unit.mFleetSlotId) return;
            EXPECT_EQ(unit.mBattleBaseObjectUnit->mObj->IsActive(), wanted) << unit.mUnitMod;
        });
    };
    Run(0.1f);
    isShown(true);
    EXPECT_TRUE(IsShown("ShipComponent/FleetCamera"));
    BattleScene::Instance().StartFight(GameFunction::GetBattleData(100101, BattleType::LevelId));
    Run(1);
    EXPECT_FALSE(IsShown("ShipComponent/FleetCamera")) << "while she sails in";
    float size = engine::Camera::Instance().size;
    // The button is already hidden, but a late tap can still call this. The unchanged camera size
    // shows that the fight's view was left alone.
    BattleScene::Instance().ToggleFleetMode();  // a finger that was on its way
    Run(1);
    EXPECT_EQ(engine::Camera::Instance().size, size);
    // A ship that is finished during a fight must not turn up in it, yet has to be there
    // afterwards.
    Slot(kWood).level = 1;
    Refresh();
    Run(0.1f);
    isShown(false);
    BattleScene::Instance().LeaveFight();
    Run(0.1f);
    isShown(true);
    EXPECT_TRUE(Ship(kWood));
}

TEST_F(FleetAtSeaTest, ABenchRestsWhenItsSailorIsCalledAway) {
    EnterWithFleet({kGold});
    Slot(kGold).heroUId = 901;
    Refresh();
    // The pointer is kept across the refresh below, so it is the same bench that is seen in use
    // and then at rest.
    auto* bench = Session().GetLast<BattleFleetBuildingObjectData>(
        [](auto& cabin) { return cabin.mShipBuildType == ShipBuildType::Work; });
    auto isUsed = [&] { return bench->mBattleBaseObjectUnit->mAnimator->Current().name == "Use"; };
    // The sailor first has to get there, so the test waits for the animation and not for a fixed
    // time.
    ASSERT_TRUE(RunUntil(isUsed));
    Slot(kGold).heroUId = 0;
    Refresh();
    // Time for the running animation to end. Without a sailor it must not start again.
    Run(3);
    EXPECT_FALSE(isUsed());
}

TEST_F(FleetAtSeaTest, ASailorFillsTheStore) {
    EnterWithFleet({kGold});
    Slot(kGold).heroUId = 901;
    Refresh();
    int made = 0, stored = 0;
    // Counts changes between steps of 0.1 seconds: from empty hands to a full load is one made,
    // from full to empty one stored. Both counters start from zero on each call.
    auto watch = [&](float seconds) {
        made = stored = 0;
        for (float t = 0; t < seconds; t += 0.1f) {
            bool had = Sailor(kGold)->mIsHaveWorkItem;
            Run(0.1f);
            made += !had && Sailor(kGold)->mIsHaveWorkItem;
            stored += had && !Sailor(kGold)->mIsHaveWorkItem;
        }
    };
    watch(40);
    EXPECT_GE(made, 2);
    EXPECT_GE(stored, 2);
    // Far more than the store can hold, so there is no reason to begin anything new.
    Slot(kGold).produceCount = 1'000'000'000;
    // A piece begun before the store was full may still be finished. This first watch lets that
    // pass, and its counts are overwritten by the second.
    watch(15);  // what was begun
    watch(20);
    EXPECT_EQ(made, 0);

    // A nap ends by itself; no one else comes to see to it.
    Sailor(kGold)->StartLazinessEvent();
    // Looks twice, after 5 and after 20 seconds, to see that the nap lasts for a while and then
    // ends without any call from outside.
    Run(5);
    EXPECT_TRUE(Sailor(kGold)->IsHaveExecuteAction());
    Run(15);
    EXPECT_FALSE(Sailor(kGold)->IsHaveExecuteAction());
}

}  // namespace

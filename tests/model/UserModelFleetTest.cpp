/*
 * Checks how the player's record keeps its fleet: slots, ships, islands found by searching,
 * dispatches, recruits and skins. The fixture fills the slots and raises two of them to level 1;
 * the tests then call methods of User() and read the same slots back through Slot(). The search
 * test depends on its order, since a dispatch must be under way before a second one or a new
 * search can be tried against it. The last test compares the whole serialized record before and
 * after calls with unknown ids.
 */
#include <set>

#include "PlayerTest.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticFleetShip.h"
#include "StaticData/StaticFleetSkinUpLevel.h"
#include "engine/store/Archive.h"
#include "rules/Fleet.h"

namespace {

constexpr int kScout = 10201, kTransport = 10301;

class UserModelFleetTest : public PlayerTest {
  protected:
    UserModelFleetTest() {
        // UpdateFleetSlot has to come first, because Slot() uses at(), which throws for an id
        // without an entry.
        User().UpdateFleetSlot();
        for (int id : {kScout, kTransport}) Slot(id).level = 1;
    }
    static FleetSlotInfo& Slot(int id) { return User().mFleetSlotInfos.at(id); }
    // A multiset compares the lands whatever their positions, yet still notices one that turns up
    // twice.
    static std::multiset<int> Lands() {
        std::multiset<int> lands;
        for (auto& [position, land] : Slot(kScout).reconnaissanceIslands) lands.insert(land);
        return lands;
    }
};

TEST_F(UserModelFleetTest, BeginsWithAScoutAndItsIslands) {
    auto initial = StaticDataInterface::Configs->GetIntArrayDataById("InitialLand");
    EXPECT_EQ(Lands(), std::multiset<int>(initial.begin(), initial.end()));
    EXPECT_EQ(Slot(kScout).produceCount, 1);
    auto islands = Slot(kScout).reconnaissanceIslands;
    // A second update must not deal out other islands, so the result is compared with the copy
    // taken before it.
    User().UpdateFleetSlot();
    EXPECT_EQ(Save(Slot(kScout).reconnaissanceIslands), Save(islands));
}

TEST_F(UserModelFleetTest, EachSmallShipHasAPlaceOfItsOwn) {
    auto ships = StaticDataInterface::FleetShip->GetAllDatas();
    User().mFleetShipInfos["Ship104a"] = {"Ship104a"};  // from before there were places
    User().UpdateFleetSlot();
    // The second pass adds ships that are already owned, which must not take up another place.
    for (int twice = 0; twice < 2; ++twice)
        for (auto& [id, ship] : ships) User().AddFleetShip(id);
    std::multiset<std::string> placed;
    for (auto& [id, slot] : User().mFleetSlotInfos)
        if (!slot.fleetShipID.empty()) placed.insert(slot.fleetShipID);
    EXPECT_EQ(placed.size(), ships.size());
    for (auto& [id, ship] : ships) EXPECT_EQ(placed.count(id), 1u) << id;
}

TEST_F(UserModelFleetTest, ANewSearchKeepsTheIslandThatAShipIsOnItsWayTo) {
    // Both are copies, so they stay usable after the search below has changed the map.
    auto [position, land] = *Slot(kScout).reconnaissanceIslands.begin();
    User().FleetStartDispatch(kTransport, kScout, position, 0);
    int64_t time = Slot(kTransport).dispatchInfo->dispatchTotalTime;
    EXPECT_GT(time, 0);
    User().FleetStartDispatch(kTransport, kScout, position + 1, 1);
    EXPECT_EQ(Slot(kTransport).dispatchInfo->islandPositionID, position) << "it is under way";

    Slot(kScout).produceDownTime = Slot(kScout).produceTotalTime = 9999;  // from before she was raised
    auto found = User().FleetStartReconnaissance(kScout);
    EXPECT_FALSE(found.empty());
    EXPECT_FALSE(found.contains(position));
    // The one more is the island kept for the transport, which is not among the new finds.
    EXPECT_EQ(Slot(kScout).reconnaissanceIslands.size(), found.size() + 1);
    EXPECT_EQ(Slot(kScout).reconnaissanceIslands.at(position), land);
    EXPECT_TRUE(User().FleetStartReconnaissance(kScout).empty()) << "nobody is ready to search";
    EXPECT_EQ(Slot(kScout).produceDownTime, GameFunction::GetFleetProduceCD(kScout)) << "until the next search";

    User().FleetSkipDispatchDownTime(kTransport, time);
    EXPECT_EQ(Slot(kTransport).dispatchInfo->dispatchStatus, FleetShipStatus::Complete);
    User().FleetEndDispatch(kTransport);
    // The second call meets a dispatch that has already ended and must not bring the island back.
    User().FleetEndDispatch(kTransport);
    EXPECT_FALSE(Slot(kScout).reconnaissanceIslands.contains(position));
}

TEST_F(UserModelFleetTest, AFinishedRecruitCountsOnce) {
    Slot(kScout).recruitInfo = {TaskStatus::Pending, 0, 100, 0};
    auto& recruit = *Slot(kScout).recruitInfo;
    // Time runs upwards to 100: the first 99 leave the recruit Pending, the next 99 would make 198
    // but stop at 100, and the third call must not raise propCount again.
    User().FleetSkipRecruitTime(kScout, 99);
    EXPECT_EQ(recruit.statue, TaskStatus::Pending);
    User().FleetSkipRecruitTime(kScout, 99);
    int64_t count = recruit.propCount;
    User().FleetSkipRecruitTime(kScout, 99);
    EXPECT_EQ(recruit.time, 100);
    EXPECT_EQ(recruit.propCount, count);
}

TEST_F(UserModelFleetTest, MoreOfASkinRaisesItsLevel) {
    User().AddFleetSkin("s");
    auto& skin = User().mFleetSkinInfo.at("s");
    int64_t needed = StaticDataInterface::FleetSkinUpLevel->GetFleetSkinLevel(0)->Exp;
    // The first copy made the skin at level 0, so it takes as many more as the table's Exp to
    // reach level 1, and that exp is used up.
    for (int64_t i = 1; i <= needed; ++i) {
        EXPECT_EQ(skin.level, 0);
        User().AddFleetSkin("s");
    }
    EXPECT_EQ(skin.level, 1);
    EXPECT_EQ(skin.exp, 0);
}

TEST_F(UserModelFleetTest, WhatIsNotThereChangesNothing) {
    std::string before = Save(static_cast<DataModel&>(User()));
    for (int slot : {-1, 99999}) {
        User().FleetStartUpLevelSlot(slot);
        User().FleetSlotOnWarHero(slot, 5);
        User().FleetSkipWorkShip(slot, 5);
        User().FleetStartReconnaissance(slot);
        User().FleetStartDispatch(slot, kScout, 0, 0);
        User().FleetEndDispatch(slot);
        User().FleetShipStarMake(slot, "f");
        User().FleetShipReceiveMakeReward(slot, 0);
        User().FleetShipStartUpLevelTechnology(slot, "t");
        User().FleetStartRecruit(slot);
        User().FleetStartTrade(slot, "o");
        User().FleetStartAlchemy(slot);
        User().StartSupervisor(slot, 1);
        User().WearFleetSkin("s", slot);
        // Here the slot exists, and it is the second argument that names nothing.
        User().FleetShipReceiveMakeReward(kScout, slot);
        User().FleetMakeSkipDownTime(kScout, slot, 5);
    }
    EXPECT_EQ(Save(static_cast<DataModel&>(User())), before);
}

}  // namespace

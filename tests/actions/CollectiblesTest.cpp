/*
 * Puts collectibles to work in the slots of a cabin, hurries and harvests them, and sells them. A
 * slot goes from None to Pending when work starts, to Completed when its time is up or bought off,
 * and back to None at the harvest. The tests write this status themselves to reach a stage without
 * waiting. The slot refers to a collectible by its uid, so occupation, planting and selling all
 * depend on what the slots hold.
 */
#include "actions/Collectibles.h"

#include "ActionTest.h"

namespace {

using namespace ApiHelper;
using enum ShipBuildType;

struct CollectibleActionTest : ActionTest {
    CollectibleActionTest() {
        auto& house = User().mShipBuildInfos.at(AnimalHouse);
        house.buildLevel = 1;
        // A uid of -1 marks an empty slot.
        for (int slot : {1, 2, 3}) house.collectiblesSlotInfos[slot] = {slot, -1};
    }
    static CollectiblesSlotInfo& Place(int slot) {
        return User().mShipBuildInfos.at(AnimalHouse).collectiblesSlotInfos.at(slot);
    }
};

TEST_F(CollectibleActionTest, ACollectibleWorksAndIsHarvested) {
    int64_t crab = User().AddCollections("Animal101", 1);
    EXPECT_EQ(Call(ShipBuildCollectiblesStartMake, AnimalHouse, 1), "10 请先放置收藏品");
    EXPECT_EQ(Call(ShipBuildOnWearCollectibles, AnimalHouse, 1, int64_t(5)), "10 该收藏品暂无获得");
    EXPECT_EQ(Call(ShipBuildOnWearCollectibles, AnimalHouse, 1, crab), "0");
    EXPECT_EQ(Call(ShipBuildCollectiblesStartMake, AnimalHouse, 1), "0");
    EXPECT_EQ(Call(ShipBuildCollectiblesStartMake, AnimalHouse, 1), "10 该槽位已处于生产状态");
    EXPECT_EQ(Call(ShipBuildOnWearCollectibles, AnimalHouse, 2, crab), "10 该收藏品已被占用");
    EXPECT_EQ(Call(ShipBuildCollectiblesEndMake, AnimalHouse, 1), "10 该槽位未处于收获状态");

    // A minute begun counts as a whole one.
    for (auto [seconds, price] : {std::pair(61, 2), {60, 1}}) {
        // The hurry of the previous pass completed the slot, so it has to be set back to work.
        Place(1).makeStatus = TaskStatus::Pending;
        Place(1).downTime = seconds;
        // Give sets the amount and doesn't add to it: for 61 seconds the player has 1, is refused,
        // then has 2 and ends with 0.
        Give("MinTimeProp", price - 1);
        EXPECT_EQ(Call(ShipBuildCollectiblesAddSpeedMake, AnimalHouse, 1), "10 加速道具不足") << seconds;
        Give("MinTimeProp", price);
        EXPECT_EQ(Call(ShipBuildCollectiblesAddSpeedMake, AnimalHouse, 1), "0") << seconds;
        EXPECT_EQ(Props("MinTimeProp"), 0);
    }
    int64_t gold = Props("Gold");
    EXPECT_EQ(Call(ShipBuildCollectiblesEndMake, AnimalHouse, 1).substr(0, 2), "0 ");
    EXPECT_GT(Props("Gold"), gold);
    EXPECT_EQ(Call(ShipBuildCollectiblesEndMake, AnimalHouse, 1), "10 该槽位未处于收获状态");
    EXPECT_EQ(Call(ShipBuildCollectionAdAddSpeedProp), "0");
    EXPECT_EQ(Props("MinTimeProp"), 10);
}

TEST_F(CollectibleActionTest, OneTapPlantsTheBestAndAnotherHarvests) {
    int64_t crab = User().AddCollections("Animal101", 1), fox = User().AddCollections("Animal202", 1);
    Place(3).collectUID = crab;  // resting: it makes room
    // The crab is taken out of slot 3 first, then the better fox goes to slot 1 and the crab to
    // slot 2, leaving the third slot empty.
    Call(OneKeyCanbinPlant);
    EXPECT_EQ(Place(1).collectUID, fox);
    EXPECT_EQ(Place(2).collectUID, crab);
    EXPECT_EQ(Place(3).collectUID, -1);
    EXPECT_EQ(Place(2).makeStatus, TaskStatus::Pending);
    // Nothing is ripe yet, which is no error but an empty harvest.
    EXPECT_EQ(Call(OneKeyReceiveCabinAllReward), "0");
    for (int slot : {1, 2}) Place(slot).makeStatus = TaskStatus::Completed;
    std::string received = Call(OneKeyReceiveCabinAllReward);
    EXPECT_EQ(std::ranges::count(received, ';'), 3) << received << ": two kinds of goods from each";
    EXPECT_EQ(Place(1).makeStatus, TaskStatus::None);
}

TEST_F(CollectibleActionTest, SmallGamesGiveBoxes) {
    std::string received = Call(ReceiveSmallGameCollections, 1, 1);
    // The 19 characters end after "Animal", so whichever animal the box holds will do.
    EXPECT_EQ(received.substr(0, 19), "0 Collection:Animal") << received;
    EXPECT_EQ(User().mCollectInfos.size(), 1u);
    EXPECT_EQ(Call(ReceiveSmallGameCollections, 1, 99), "10 找不到宝箱：类型1，奖励等级99");
}

TEST_F(CollectibleActionTest, WhatIsAtWorkIsNotSold) {
    std::vector<int64_t> crabs;
    for (int i = 0; i < 3; ++i) crabs.push_back(User().AddCollections("Animal101", 1));
    Place(1).collectUID = crabs[0];
    Place(1).makeStatus = TaskStatus::Pending;
    EXPECT_EQ(Call(SellCollection, std::vector<int64_t>()), "10 请选择出售的收藏品");
    // One crab at work refuses the whole list, and the two idle ones are kept as well.
    EXPECT_EQ(Call(SellCollection, crabs), "10 正在使用的收藏品不能出售");
    EXPECT_EQ(User().mCollectInfos.size(), 3u);
    Place(1).makeStatus = TaskStatus::None;
    // The first crab is sold alone, so the second call finds only two of its three uids. The kinds
    // of goods match and the amounts differ.
    std::string one = Call(SellCollection, std::vector{crabs[0]}), two = Call(SellCollection, crabs);
    EXPECT_EQ(std::ranges::count(one, ';'), std::ranges::count(two, ';')) << two << ": the same goods in one sum";
    EXPECT_NE(one, two);
    EXPECT_EQ(Call(SellCollection, crabs), "0") << "they are gone";
}

}  // namespace

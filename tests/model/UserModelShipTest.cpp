/*
 * Checks the ship's side of the player's record: who and what sits in which cabin, the goods in
 * the hold, the compass and the worn ship parts. The fixture sets up three cabins and one fleet
 * slot by hand, so a test can look through every place there is. The tests then move a hero, a
 * collectible or a part from place to place and check that it leaves the old one, or stays put
 * when the move isn't allowed.
 */
#include "PlayerTest.h"
#include "StaticData/StaticShipPart.h"

namespace {

class UserModelShipTest : public PlayerTest {
  protected:
    UserModelShipTest() {
        // No other cabin is made, and the first test relies on AlchemyLeft being absent.
        for (auto type : {ShipBuildType::Deck, ShipBuildType::Hull, ShipBuildType::Food})
            User().mShipBuildInfos[type].buildTypeID = type;
        User().mFleetSlotInfos[7].slotId = 7;
    }
};

TEST_F(UserModelShipTest, ASailorHasOnePlaceAtMost) {
    int64_t uid = User().AddMyHero("h");
    // Lists each place where the hero is found, so being in two places, or twice in one cabin,
    // makes the text longer. Hull appears as "2 ".
    auto places = [&] {
        std::string found;
        for (auto& [type, cabin] : User().mShipBuildInfos)
            for (int64_t hero : cabin.heroUIDs)
                if (hero == uid) found += fmt::format("{} ", int(type));
        if (User().mFleetSlotInfos.at(7).heroUId == uid) found += "fleet";
        return found;
    };
    User().mFleetSlotInfos.at(7).heroUId = uid;
    User().ShipBuildOnWarHero(ShipBuildType::Hull, uid);
    EXPECT_EQ(places(), "2 ");
    // Putting him where he already is must neither list him twice nor take him out.
    User().ShipBuildOnWarHero(ShipBuildType::Hull, uid);
    EXPECT_EQ(places(), "2 ");
    User().ShipBuildOnWarHero(ShipBuildType::Food, uid);
    EXPECT_EQ(places(), fmt::format("{} ", int(ShipBuildType::Food)));
    User().ShipBuildOnWarHero(ShipBuildType::AlchemyLeft, uid);
    EXPECT_EQ(places(), fmt::format("{} ", int(ShipBuildType::Food))) << "there is no such cabin";
}

TEST_F(UserModelShipTest, ACollectibleLeavesItsIdlePlaceForAnother) {
    int64_t uid = User().AddCollections("c", 1);
    User().ShipBuildOnWearCollection(ShipBuildType::Hull, 0, uid);
    User().ShipBuildOnWearCollection(ShipBuildType::Food, 1, uid);
    auto& idle = User().mShipBuildInfos.at(ShipBuildType::Hull).collectiblesSlotInfos.at(0);
    auto& taken = User().mShipBuildInfos.at(ShipBuildType::Food).collectiblesSlotInfos.at(1);
    // An empty place holds -1.
    EXPECT_EQ(idle.collectUID, -1);
    EXPECT_EQ(taken.collectUID, uid);
    taken.makeStatus = TaskStatus::Pending;
    User().ShipBuildOnWearCollection(ShipBuildType::Hull, 0, uid);
    EXPECT_EQ(taken.collectUID, uid) << "it is at work there";
}

TEST_F(UserModelShipTest, TheHoldLosesAndSellsNoMoreThanItHas) {
    for (auto* goods : {"a", "b", "b"}) User().AddSalvageGoods(goods);
    // The number says how many goods may stay, and the rest are handed back: 3 of 3 leaves nothing
    // to return, while 0 further down returns both that are left.
    EXPECT_TRUE(User().KeepSalvageGoods(3).empty());
    // Here the number is an index, and with three goods the last one is 2.
    EXPECT_EQ(User().RemoveSalvageGoods(3), "");
    EXPECT_EQ(User().RemoveSalvageGoods(0), "a");
    EXPECT_EQ(User().KeepSalvageGoods(0), (std::vector<std::string>{"b", "b"}));
    EXPECT_TRUE(User().mSalvageGoodsIDs.empty());
    User().UpdateDealGoods("silk", 2);
    User().UpdateDealGoods("silk", -2);
    // A count that reaches zero removes the entry instead of leaving it at 0.
    EXPECT_FALSE(User().mDealGoodsIDs.contains("silk"));
}

TEST_F(UserModelShipTest, TheCompassIsNeverUsedMoreOftenThanItCan) {
    User().mShipCompassTimes = 1;
    // Only the first of the three calls has a use to spend; the others must not push the count to
    // -1 or raise the number of executions.
    for (int i = 0; i < 3; ++i) User().StartShipCompass();
    EXPECT_EQ(User().mShipCompassTimes, 0);
    EXPECT_EQ(User().mShipCompassExecTimes, 1);
    User().mShipCompassRecoveTime = 30;
    User().ReduceShipCompassCD(20);
    EXPECT_EQ(User().mShipCompassTimes, 0);
    EXPECT_EQ(User().mShipCompassRecoveTime, 10);
    User().ReduceShipCompassCD(5000);
    EXPECT_EQ(User().mShipCompassTimes, 1) << "one use at most";
    User().AddSaileExplore(85);
    User().AddSaileExplore(30);
    // 85 + 30 would be 115, but exploration stops at 100.
    EXPECT_EQ(User().mSailExplore, 100);
}

TEST_F(UserModelShipTest, APartStaysHiddenWhenAnotherTakesItsPlace) {
    std::vector<const Static_ShipPart_t*> heads;
    for (auto* row : StaticDataInterface::ShipPart->GetAllOneSuitDatas())
        if (ShipPartType(row->PartType) == ShipPartType::ShipHead) heads.push_back(row);
    // Must stop the test here, since heads[0] and heads[1] are read below.
    ASSERT_GE(heads.size(), 2u);
    User().WearShipPart(heads[0]->PartID);
    EXPECT_TRUE(User().mNewWearShipPartInfos.empty()) << "the player doesn't have it";
    for (int i : {0, 1}) {
        // Makes the part the player's own, without which WearShipPart does nothing.
        User().UpLevelShipPart(heads[i]->PartID);
        User().WearShipPart(heads[i]->PartID);
        EXPECT_EQ(User().mNewWearShipPartInfos.at(ShipPartType::ShipHead).partID, heads[i]->PartID);
        EXPECT_EQ(User().mNewWearShipPartInfos.at(ShipPartType::ShipHead).isHide, i == 1);
        // Hides the first part at the end of round 0, so round 1 finds the second one hidden as
        // soon as it is worn.
        User().HideShipPartEffect(ShipPartType::ShipHead, true);
    }
}

}  // namespace

/*
 * Checks how the ship rises a stage and how its parts are levelled, worn, hidden and taken off.
 * Each test walks one player through refusals and successes in turn, so moving a step changes what
 * the later ones find.
 */
#include "actions/Ship.h"

#include "ActionTest.h"

namespace {

using namespace ApiHelper;

struct ShipActionTest : ActionTest {};

TEST_F(ShipActionTest, TheShipGrowsOnceItsDeckIsReady) {
    Give("Gold", 399);
    Give("Wood", 1000);
    // Gold is short as well, but the unmet conditions are reported first.
    EXPECT_EQ(Call(ShipUpStage), "10 未达到升阶条件");
    User().mUnlcokLevelID = 100301;
    // The stage asks for progress in the story and for raised cabins; with both in place, the
    // missing single gold piece comes to light.
    for (auto& [type, cabin] : User().mShipBuildInfos) cabin.buildLevel = 2;
    EXPECT_EQ(Call(ShipUpStage), "10 金币不足");
    Give("Gold", 400);
    EXPECT_EQ(Call(ShipUpStage), "0");
    EXPECT_EQ(User().mShipStage, 2);
    EXPECT_EQ(Props("Gold"), 0);
    EXPECT_TRUE(User().mShipBuildInfos.contains(ShipBuildType::Hull));
    User().mShipStage = 1000;
    EXPECT_EQ(Call(ShipUpStage), "10 已达最大船阶");
}

TEST_F(ShipActionTest, PartsRiseByTheirCopiesAndAreWorn) {
    std::string id = "PartWhaleHead";
    EXPECT_EQ(Call(WearShipPart, id), "10 不存在的部件");
    EXPECT_EQ(Call(UpLevelShipPart, id), "10 灯鲸船首不足");
    Give(id, 4);
    EXPECT_EQ(Call(UpLevelShipPart, id), "0");
    EXPECT_EQ(Call(UpLevelShipPart, id), "0");
    // Two rises have used 3 of the 4 copies.
    EXPECT_EQ(Props(id), 1);

    EXPECT_EQ(Call(HideShipPartEffect, ShipPartType::ShipHead, true), "10 当前没有装备");
    EXPECT_EQ(Call(WearShipPart, id), "0");
    EXPECT_EQ(Call(HideShipPartEffect, ShipPartType::ShipHead, true), "0");
    EXPECT_EQ(Call(UnWearShipPart, ShipPartType::ShipHead), "0");
    EXPECT_EQ(Call(UnWearShipPart, ShipPartType::ShipHead), "10 当前没有装备");
}

}  // namespace

/*
 * Upgrades the ship's cabins and moves sailors in and out of them, checking the answer together
 * with what was paid and who stands where. StartUpLevelShipBuild checks the conditions and takes
 * the price, and UpLevelShipBuild then raises the level, except where building takes no time and
 * the start does both. The fixture gives enough gold and wood that only the tests about prices run
 * short.
 */
#include "actions/Cabins.h"

#include "ActionTest.h"

namespace {

using namespace ApiHelper;
using enum ShipBuildType;

struct CabinActionTest : ActionTest {
    CabinActionTest() {
        Give("Gold", 1000);
        Give("Wood", 1000);
    }
    static ShipBuildInfo& Cabin(ShipBuildType type) { return User().mShipBuildInfos.at(type); }
};

TEST_F(CabinActionTest, WhatTakesNoTimeIsDoneAtOnce) {
    EXPECT_EQ(Call(StartUpLevelShipBuild, Rudder), "0");
    EXPECT_EQ(Cabin(Rudder).buildLevel, 1);
    EXPECT_EQ(Call(UpLevelShipBuild, Rudder), "10 设施能量不足");
    // The first level cost 20, and the refused second one took nothing.
    EXPECT_EQ(Props("Gold"), 980);
}

TEST_F(CabinActionTest, BuildingTakesTimeAndIsPaidOnce) {
    for (auto type : {Deck, Rudder}) Cabin(type).buildLevel = 1;
    EXPECT_EQ(Call(StartUpLevelShipBuild, Deck), "0");
    EXPECT_EQ(Cabin(Deck).buildLevel, 1);
    EXPECT_EQ(Call(StartUpLevelShipBuild, Deck), "10 建造队列已满") << "the same one again";
    // The price of 80 is taken at the start, once, although the start was asked for twice.
    EXPECT_EQ(Props("Gold"), 920);
    EXPECT_EQ(Call(UpLevelShipBuild, Deck), "0");
    EXPECT_EQ(Cabin(Deck).buildLevel, 2);
}

TEST_F(CabinActionTest, EveryReasonNotToBuildIsNamed) {
    struct {
        ShipBuildType type;
        int level, stage;
        const char* answer;
    } cases[] = {{Hull, 0, 1, "10 未达到建筑条件"},
                 {Deck, 1000, 1, "10 已达最大等级"},
                 {Deck, 2, 1, "10 升级船规模可解锁更大等级"},
                 {Deck, 6, 3, "10 通过第1章可升级"}};
    for (auto& c : cases) {
        User().mShipStage = c.stage;
        // Cabin() looks up with at(), which throws for a cabin the player has no entry for, so
        // such a type keeps no level.
        if (User().mShipBuildInfos.contains(c.type)) Cabin(c.type).buildLevel = c.level;
        EXPECT_EQ(Call(StartUpLevelShipBuild, c.type), c.answer);
    }
    User().mShipStage = 1;
    Cabin(Deck).buildLevel = 1;
    // One short of the 80 that this level costs. The wood must stay whole, since a price is not
    // taken in part.
    Give("Gold", 79);
    EXPECT_EQ(Call(StartUpLevelShipBuild, Deck), "10 金币不足");
    EXPECT_EQ(Props("Wood"), 1000);
}

TEST_F(CabinActionTest, IdleSailorsGoWhereTheyFit) {
    int64_t onDeck = Cabin(Deck).heroUIDs[0];
    int64_t cook = Own("Hero1002_1", 1), strong = Own("Hero1002_1", 30);
    EXPECT_EQ(Call(ShipBuildOneKeyOnWarHero), "0") << "no cabin is built yet";
    Cabin(AnimalHouse).buildLevel = 1;
    EXPECT_EQ(Call(ShipBuildOneKeyOnWarHero), "0 上阵成功");
    // Both idle sailors are of one kind and there is a single place, so the one of level 30 gets
    // it and the cook stays idle.
    EXPECT_EQ(Cabin(AnimalHouse).heroUIDs, std::vector{strong});
    EXPECT_EQ(Cabin(Deck).heroUIDs, std::vector{onDeck});

    EXPECT_EQ(Call(ShipBuildOnWarHero, Hull, cook), "10 该设施暂未解锁");
    EXPECT_EQ(Call(ShipBuildOnWarHero, Deck, onDeck), "10 该船员已经在该设施上了");
    EXPECT_EQ(Call(ShipBuildOffWarHero, cook), "10 该船员不在阵上");
    EXPECT_EQ(Call(ShipBuildOffWarHero, strong), "0");
    EXPECT_EQ(Call(ShipBuildOffWarHero, int64_t(5)), "10 不存在的英雄UID5");
}

}  // namespace

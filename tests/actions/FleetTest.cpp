/*
 * Runs the ships of the fleet through building, crews, production, voyages, crafting, research,
 * trade, recruiting, alchemy and skins. Most work that takes time follows one path: a start call
 * checks and takes the price, a skip call trades MinTimeProp for the waiting time, and an end call
 * pays out and frees the ship. Calls out of that order are refused with a reason, and many tests
 * walk the path with such a call at each step. All state lies in the player's slots, which the
 * tests also change directly to reach a stage.
 */
#include "actions/Fleet.h"

#include "ActionTest.h"
#include "actions/Cabins.h"
#include "actions/FleetSkins.h"
#include "actions/Tasks.h"

namespace {

using namespace ApiHelper;

// Keys of the player's slots. Slot() reads them with at(), so one that the player doesn't have yet
// throws.
constexpr int kGold = 10101, kCogs = 10104, kScout = 10201, kTransport = 10301, kResearch = 10401, kFactory = 10501,
              kTrade = 10601, kRecruit = 10701, kAlchemy = 10801;

struct FleetActionTest : ActionTest {
    FleetActionTest() {
        // The slots must exist before the loop below can mark them as built. Level 0 stands for a
        // ship not built yet.
        User().UpdateFleetSlot();
        User().InitFleetLevelTask();
        for (auto& [id, slot] : User().mFleetSlotInfos) slot.level = 1;
        Give("Pinion", 1000);
    }
    static FleetSlotInfo& Slot(int id) { return User().mFleetSlotInfos.at(id); }
};

TEST_F(FleetActionTest, AShipIsBuiltPaidOnceAndHurriedByHourglasses) {
    Slot(kGold).level = 0;
    EXPECT_EQ(Call(FleetStartUpLevelSlot, 99), "10 不存在的槽位id:99");
    EXPECT_EQ(Call(FleetStartUpLevelSlot, kFactory), "10 提升舰队等级可以继续升级");
    EXPECT_EQ(Call(FleetQuicklyEndUpLevelSlot, kGold, int64_t(5)), "10 舰船没有建造中");
    EXPECT_EQ(Call(FleetStartUpLevelSlot, kGold), "0");
    EXPECT_EQ(Call(FleetStartUpLevelSlot, kGold), "10 建筑队列已达上限");
    // Only the accepted start was charged, 20 out of 1000.
    EXPECT_EQ(Props("Pinion"), 980);
    EXPECT_EQ(Call(FleetEndUpLevelSlot, kGold), "10 请等待舰船建造完成");

    Give("MinTimeProp", 10);
    Slot(kGold).upLevelDownTime = 61;
    // Offering none is accepted and shortens nothing.
    EXPECT_EQ(Call(FleetQuicklyEndUpLevelSlot, kGold, int64_t(0)), "0");
    EXPECT_EQ(Slot(kGold).upLevelDownTime, 61);
    EXPECT_EQ(Call(FleetQuicklyEndUpLevelSlot, kGold, int64_t(9)), "0");
    // 61 seconds count as two minutes, so 2 of the 9 offered are taken.
    EXPECT_EQ(Props("MinTimeProp"), 8) << "no more than needed";
    EXPECT_EQ(Call(FleetEndUpLevelSlot, kGold), "0");
    EXPECT_EQ(Slot(kGold).level, 1);
    // Not enough for the next level of this ship. The answer points to the cog ship as a source,
    // and still does when she is unbuilt, because 59 would pay for her.
    Give("Pinion", 59);
    EXPECT_EQ(Call(FleetStartUpLevelSlot, kGold), "10 齿轮不足，齿轮船可以打造");
    Slot(kCogs).level = 0;
    EXPECT_EQ(Call(FleetStartUpLevelSlot, kGold), "10 齿轮不足，齿轮船可以打造");
    // Now even the cog ship is out of reach, so pointing to her would be no help and the answer
    // only names the shortage.
    Give("Pinion", 19);
    EXPECT_EQ(Call(FleetStartUpLevelSlot, kCogs), "10 齿轮不足") << "she can't be built either";
}

TEST_F(FleetActionTest, TheFleetRisesWithItsTasks) {
    EXPECT_EQ(Call(FleetUpLevel), "10 请先完成任务");
    EXPECT_EQ(Call(ReceiveChallengeTaskReward, std::string("Fleet1_1")), "10 任务未完成");
    // Writing the records directly completes every task of this level at once; the key is repeated
    // inside the record.
    for (auto& [id, task] : User().mFleetLevelTaskInfos) task = {id, 2, TaskStatus::Completed};
    EXPECT_EQ(Call(ReceiveChallengeTaskReward, std::string("Fleet1_1")), "0 Pinion 60");
    EXPECT_EQ(Call(ReceiveChallengeTaskReward, std::string("Fleet1_1")), "10 任务已领取");
    // Fleet1_1 was already collected, so the rise pays its own reward and the uncollected task
    // together, and no task is lost by rising early.
    EXPECT_EQ(Call(FleetUpLevel), "0 Pinion 210;Diamond 50") << "with what the other task pays";
    EXPECT_EQ(User().mFleetLevel, 2);
    // At level 4 the limit is reported, even though no tasks were completed for it.
    User().mFleetLevel = 4;
    EXPECT_EQ(Call(FleetUpLevel), "10 舰队等级已达上限");
}

TEST_F(FleetActionTest, AHeroWorksInOnePlace) {
    int64_t onDeck = User().mShipBuildInfos.at(ShipBuildType::Deck).heroUIDs[0], idle = Own("Hero1002_1");
    // Cabins and fleet share one crew: a sailor on the deck can't board a ship. Taking off looks
    // only at the ships, so the same sailor isn't found there.
    EXPECT_EQ(Call(FleetSlotOnWarHero, kGold, onDeck), "10 该船员已上阵");
    EXPECT_EQ(Call(FleetSlotOnWarHero, kGold, int64_t(5)), "10 5英雄不存在");
    EXPECT_EQ(Call(FleetSlotOffWarHero, onDeck), "10 该船员不在舰船上");
    EXPECT_EQ(Call(FleetSlotOnWarHero, kGold, idle), "0");
    EXPECT_EQ(Call(FleetSlotOnWarHero, kScout, idle), "10 该船员已上阵");
    EXPECT_EQ(Call(FleetSlotOffWarHero, idle), "0");
    // The sailor is free again by now, which leaves the unbuilt ship as the reason for the
    // refusal.
    Slot(kGold).level = 0;
    EXPECT_EQ(Call(FleetSlotOnWarHero, kGold, idle), "10 请先建造舰船");
}

TEST_F(FleetActionTest, ProductsAreCollectedOnce) {
    Slot(kGold).produceCount = 150;
    EXPECT_EQ(Call(FleetWorkShipReceiveReward, kGold), "0 Gold 150");
    EXPECT_EQ(Slot(kGold).produceCount, 0);
    // Only a harvest counts as one.
    User().mFleetLevelTaskInfos = {{"Fleet1_2", {"Fleet1_2", 0, TaskStatus::Pending}}};
    // The store was emptied above, so this pays 0 and the task's count must stay where it is.
    EXPECT_EQ(Call(FleetWorkShipReceiveReward, kGold), "0 Gold 0");
    EXPECT_EQ(User().mFleetLevelTaskInfos.at("Fleet1_2").times, 0);
    Give("MinTimeProp", 5);
    EXPECT_EQ(Call(FleetSkipWorkShip, kGold, int64_t(2)), "0");
    // The ship makes 150 a minute, and two minutes bought add 300 to the empty store.
    EXPECT_EQ(Slot(kGold).produceCount, 300) << "two minutes' worth";
    EXPECT_EQ(Props("MinTimeProp"), 3);
    // With the store full, skipping is refused.
    Slot(kGold).produceCount = 36000;
    EXPECT_EQ(Call(FleetSkipWorkShip, kGold, int64_t(2)), "10 存储已达最大上限");
}

TEST_F(FleetActionTest, ATransportBringsAnIslandsGoods) {
    // A reference into the slot, so the checks further down see what the actions change in it.
    auto& islands = Slot(kScout).reconnaissanceIslands;
    islands.clear();
    // Island 1101 lies at position 2. Dispatches name the position, which is why 3 doesn't exist.
    islands[2] = 1101;
    EXPECT_EQ(Call(FleetStartDispatch, kTransport, kScout, 3, 0), "10 不存在的岛屿3");
    EXPECT_EQ(Call(FleetStartDispatch, kTransport, kScout, 2, 0), "0");
    EXPECT_EQ(Call(FleetStartDispatch, kTransport, kScout, 2, 0), "10 舰船槽位已经在派遣中:10301");
    // An island takes one ship at a time, whichever ship asks.
    EXPECT_EQ(Call(FleetStartDispatch, kGold, kScout, 2, 0), "10 岛屿已被派遣");
    EXPECT_EQ(Call(FleetEndDispatch, kTransport), "10 请等待派遣结束");
    Give("MinTimeProp", 99);
    EXPECT_EQ(Call(FleetSkipDispatchDownTime, kTransport, int64_t(99)), "0");
    // The trip lasts five minutes, so 5 of the 99 are taken.
    EXPECT_EQ(Props("MinTimeProp"), 94);
    EXPECT_EQ(Call(FleetSkipDispatchDownTime, kTransport, int64_t(99)), "10 舰船不在派遣中");
    // Level 3 adds a fifth: 1500 gold become 1800 and 300 food become 360.
    Slot(kTransport).level = 3;
    EXPECT_EQ(Call(FleetEndDispatch, kTransport), "0 Gold 1800;Food 360") << "a fifth more";
    EXPECT_EQ(Call(FleetEndDispatch, kTransport), "10 不存在的派遣");

    // The first trip used up the island at position 2, so this finished trip has nothing to fetch.
    // It must still be cleared, or the ship could never leave again.
    Slot(kTransport).dispatchInfo = {kScout, 2, 0, 300, FleetShipStatus::Complete};
    EXPECT_EQ(Call(FleetEndDispatch, kTransport), "0") << "the island is gone, and the ship free again";
    EXPECT_FALSE(Slot(kTransport).dispatchInfo);

    EXPECT_EQ(Call(FleetStartReconnaissance, kScout), "0");
    EXPECT_EQ(islands.size(), 2u);
    // The first search used up the only device, and the next one needs another to be made.
    EXPECT_EQ(Call(FleetStartReconnaissance, kScout), "10 请先制作侦察器");
    Slot(kScout).produceDownTime = 60;
    // 60 seconds are one minute, and skipping it finishes a device.
    EXPECT_EQ(Call(FleetSkipReconnaissance, kScout, int64_t(9)), "0");
    EXPECT_EQ(Slot(kScout).produceCount, 1);
}

TEST_F(FleetActionTest, TheFactoryMakesOneOrderAfterAnother) {
    User().mFleetLevel = 2;
    // This ship was refused at the starting level. The level is raised and the slots are brought
    // up to date before she is looked up and marked as built.
    User().UpdateFleetSlot();
    Slot(kFactory).level = 1;
    // Two orders take 600 and leave 50, too little for a third, yet the answer names the full
    // queue, so the queue is checked before the price.
    Give("Wood", 650);
    Give("Food", 1000);
    std::string rope = "FormulaRope";
    EXPECT_EQ(Call(FleetShipStarMake, kFactory, std::string("FormulaLens")), "10 该配方未解锁");
    EXPECT_EQ(Call(FleetShipStarMake, kFactory, rope), "0");
    EXPECT_EQ(Call(FleetShipStarMake, kFactory, rope), "0");
    EXPECT_EQ(Call(FleetShipStarMake, kFactory, rope), "10 制作数量已达上限");
    EXPECT_EQ(Props("Wood"), 50);
    // With two orders, index 2 is the first one past the end.
    EXPECT_EQ(Call(FleetShipReceiveMakeReward, kFactory, 2), "10 不存在的制作数据索引:2");
    EXPECT_EQ(Call(FleetShipReceiveMakeReward, kFactory, 0), "10 请等到制作完成");
    Give("MinTimeProp", 99);
    EXPECT_EQ(Call(FleetMakeSkipDownTime, kFactory, 0, int64_t(99)), "0");
    EXPECT_EQ(Call(FleetMakeSkipDownTime, kFactory, 0, int64_t(99)), "10 配方已完成");
    EXPECT_EQ(Call(FleetShipReceiveMakeReward, kFactory, 0).substr(0, 16), "0 MaterialRope 2");
    // Collecting removes the order from the list, so an index is good only until the next
    // collection.
    EXPECT_EQ(Slot(kFactory).factoryFormulaList.size(), 1u);
}

TEST_F(FleetActionTest, ResearchGoesStepByStep) {
    std::string powder = "TechPowder";
    // Exactly the price of the first level. The second level then finds none left.
    Give("MaterialRope", 1);
    EXPECT_EQ(Call(FleetShipStartUpLevelTechnology, kResearch, std::string("none")).substr(0, 3), "10 ");
    EXPECT_EQ(Call(FleetSkipTecDevelopDownTime, kResearch, powder, int64_t(9)), "10 请先开始研发");
    EXPECT_EQ(Call(FleetShipStartUpLevelTechnology, kResearch, powder), "0");
    EXPECT_EQ(Props("MaterialRope"), 0);
    EXPECT_EQ(Call(FleetShipStartUpLevelTechnology, kResearch, powder), "10 请等待研发完成");
    // Finishing is refused until the time is up or skipped, and the level rises only with this
    // call, not with the skip.
    EXPECT_EQ(Call(FleetShipEndUpLevelTechnology, kResearch, powder), "10 请等待科技研发完成");
    Give("MinTimeProp", 99);
    EXPECT_EQ(Call(FleetSkipTecDevelopDownTime, kResearch, powder, int64_t(99)), "0");
    EXPECT_EQ(Call(FleetShipEndUpLevelTechnology, kResearch, powder), "0");
    EXPECT_EQ(Slot(kResearch).technologyInfos.at(powder).technologyLevel, 1);
    EXPECT_EQ(Call(FleetShipStartUpLevelTechnology, kResearch, powder), "10 研究缆绳不足，工坊船可以制作");
}

TEST_F(FleetActionTest, OrdersRecruitsAndAlchemyTakeTheirTime) {
    std::string tea = "OrderTea";
    Give("MaterialRope", 4);
    // These have to last for five skips that each offer 999, so a skip may take only what the
    // waiting time costs.
    Give("MinTimeProp", 1000);
    EXPECT_EQ(Call(FleetStartTrade, kTrade, std::string("none")), "10 不存在的订单idnone");
    EXPECT_EQ(Call(FleetEndTrade, kTrade), "10 请先配置订单");
    EXPECT_EQ(Call(FleetStartTrade, kTrade, tea), "0");
    EXPECT_EQ(Call(FleetStartTrade, kTrade, tea), "10 请等待订单结束");
    EXPECT_EQ(Call(FleetEndTrade, kTrade), "10 请等待订单结束");
    EXPECT_EQ(Call(FleetSkipTradeTime, kTrade, int64_t(999)), "0");
    EXPECT_EQ(Call(FleetEndTrade, kTrade), "0 Gold 6000");

    EXPECT_EQ(Call(FleetEndRecruit, kRecruit), "10 请先开始招募");
    EXPECT_EQ(Call(FleetStartRecruit, kRecruit), "0");
    EXPECT_EQ(Call(FleetStartRecruit, kRecruit), "10 请等待招募结束");
    EXPECT_EQ(Call(FleetEndRecruit, kRecruit), "10 请等待招募结束");
    EXPECT_EQ(Call(FleetSkipRecruitTime, kRecruit, int64_t(999)), "0");
    // Which sailor comes is left open, so only the kind of goods is compared.
    EXPECT_EQ(Call(FleetEndRecruit, kRecruit).substr(0, 6), "0 Hero");

    // Three rounds are allowed a day. The wait is skipped after each, so that the fourth try meets
    // the daily limit and not the cooldown.
    for (int i = 0; i < 3; ++i) {
        EXPECT_EQ(Call(FleetStartAlchemy, kAlchemy).substr(0, 2), "0 ") << i;
        if (i == 0) {
            EXPECT_EQ(Call(FleetStartAlchemy, kAlchemy), "10 0 炼金冷却中");
        }
        EXPECT_EQ(Call(FleetSkipAlchemyTime, kAlchemy, int64_t(999)), "0");
    }
    EXPECT_EQ(Call(FleetStartAlchemy, kAlchemy), "10 0 今日次数已达上限");
}

TEST_F(FleetActionTest, ASupervisorDoesOneThingAtATime) {
    EXPECT_EQ(Call(StartSupervisor, 99, 1), "10 不存在的舰船槽位99");
    EXPECT_EQ(Call(StartSupervisor, kGold, 1), "0");
    EXPECT_EQ(Call(StartSupervisor, kGold, 1), "10 已经处于激励状态");
}

TEST_F(FleetActionTest, ASkinsLevelLimitsHowManyWearIt) {
    std::string koi = "SkinKoi";
    EXPECT_EQ(Call(WearFleetSkin, koi, kGold), "10 请先解锁该皮肤");
    AddFleetSkin(koi);
    // The skin is checked before the ship: without it the first answer was about the skin, and
    // with it an unknown ship is named.
    EXPECT_EQ(Call(WearFleetSkin, koi, 99), "10 请先解锁该舰船");
    EXPECT_EQ(Call(WearFleetSkin, koi, kGold), "0");
    // A new skin may be worn by one ship. Taking it off the first makes room for the second.
    EXPECT_EQ(Call(WearFleetSkin, koi, kScout), "10 皮肤的穿戴数量已达上限");
    EXPECT_EQ(Call(WearOffFleetSkin, kGold), "0");
    EXPECT_EQ(Call(WearFleetSkin, koi, kScout), "0");
}

}  // namespace

// What time does to the record, second by second or after days away.

#include "StaticData/StaticConfig.h"
#include "StaticData/StaticFleetBuild.h"
#include "StaticData/StaticPayShop.h"
#include "core/GameSettings.h"
#include "engine/store/Archive.h"
#include "model/Countdown.h"
#include "rules/Fleet.h"
#include "rules/RulesTest.h"

namespace {

// Checks CountRounds, which takes seconds off a countdown and tells how many times it ran out, up
// to a given most. In the third case 30 seconds end the first round, 1200 end two more, and the
// last 20 leave 580 of 600. Once the most is reached, the seconds left over are dropped.
TEST(Countdown, RoundsLeaveTheRestOfTheLastOne) {
    struct {
        int64_t left, period, seconds, most, rounds, leftAfter;
    } cases[] = {
        {30, 600, 29, 9, 0, 1},      // not yet
        {30, 600, 30, 9, 1, 600},    // a whole round lies ahead
        {30, 600, 1250, 9, 3, 580},  // 30 + 600 + 600 + 20
        {30, 600, 1250, 3, 3, 600},  // the last that counts: the next waits with its full time
        {30, 600, 1250, 2, 2, 600},      {30, 600, 1250, 0, 0, 30},  // stands still
        {0, 600, 1, 9, 1, 600},                                      // never started
        {30, 0, 1250, 9, 1, 0},                                      // no period in the table
        {30, 600, INT64_MAX, 9, 9, 600},
    };
    for (auto& c : cases) {
        // CountRounds changes this value through a reference, so it works on a copy and the case
        // keeps its start.
        int64_t left = c.left;
        EXPECT_EQ(CountRounds(left, c.period, c.seconds, c.most), c.rounds) << c.seconds << " " << c.most;
        EXPECT_EQ(left, c.leftAfter) << c.seconds << " " << c.most;
    }
}

class UserModelTimersTest : public PlayerTest {
  protected:
    UserModelTimersTest() {
        // Someone who has come far, with everything going on.
        User().mUnlockChapterID = 99;
        User().mUnlcokLevelID = 99'000'000;
        User().mShipStage = 3;
        User().mFleetLevel = 3;
        User().Init();
        // Emptied after Init, so that both have room to grow back.
        User().mShipCompassTimes = User().mTrainEventPointCount = 0;
        // Spreads the ends of the offers 97 seconds apart, beginning at 107, so that different
        // stretches of time end different numbers of them.
        int64_t gift = 10;
        for (auto* row : StaticDataInterface::PayShop->Rows()) {
            User().AddGiftPushInfo(row->ID);
            User().mGiftPushInfos.at(row->ID).limitTime = gift += 97;
        }
        User().OpenShopBox(ShopBoxType::Gold, 1);
        User().ActivateShipBuildBuf(ShipBuildType::Food);
        for (auto& [id, slot] : User().mFleetSlotInfos) {
            slot.level = 1;
            // Gives each slot a hero of its own, since a hero already at work elsewhere would be
            // moved.
            User().FleetSlotOnWarHero(id, User().AddMyHero(User().mMyHeroInfos.begin()->second.heroID));
            // Both run side by side with different ends, whereas the orders below wait for one
            // another.
            slot.technologyInfos["A"] = {id, "A", 0, 40, 40, TaskStatus::Pending};
            slot.technologyInfos["B"] = {id, "B", 0, 90, 90, TaskStatus::Pending};
            slot.factoryFormulaList = {
                {id, "x", 40, 100, TaskStatus::Pending}, {id, "y", 100, 100}, {id, "z", 100, 100}};
            slot.recruitInfo = {TaskStatus::Pending, 0, 130};
            slot.tradeInfo = {"t", 70, 70, TaskStatus::Pending};
            slot.dispatchInfo = {10201, 1, 300, 300, FleetShipStatus::Pending};
            User().FleetStartAlchemy(id);
            User().FleetStartUpLevelSlot(id);
            // Slots with odd ids begin with a pause of 25 seconds, which has to run out before
            // their work goes on.
            if (id % 2) User().FleetShipPauseWork(id, 25);
            // His bonus ends while the others go on.
            if (GameFunction::GetFleetSlotRow(id)->BuildType == int(FleetShipKind::Supervisor))
                User().StartSupervisor(id, 1);
        }
        for (auto& [id, slot] : User().mFleetSlotInfos) slot.fleetShipID = "ship";
    }
    // Without the ids, which are new for each event.
    static std::string State() {
        // Works on a copy, as the events are cleared before saving. Their eventIDs are added as
        // text, so a different choice or order of events still shows.
        UserModel copy = User();
        std::string events;
        for (auto& [uid, event] : copy.mTrainEventInfos) events += fmt::format(" {}", event.eventID);
        copy.mTrainEventInfos.clear();
        return Save(copy) + events;
    }
};

// Plays the same stretch twice from one snapshot, second by second and then in a single step, and
// expects the same record. The stretches include the seconds around the 25 of the pause and the
// 130 of the recruit, where an error of one would show.
TEST_F(UserModelTimersTest, TimeAwayIsWorthAsMuchAsTimeAtPlay) {
    UserModel start = User();
    int ended = 0;
    for (int seconds : {1, 24, 25, 26, 60, 61, 130, 599, 600, 601, 3600, 40'000}) {
        User() = start;
        // Both runs need the same seed, and the single step must also draw its random numbers in
        // the same order as the small ones.
        Random::Instance().Seed(5);
        for (int i = 0; i < seconds; ++i) User().UpdateOffLineData(1);
        std::string played = State();
        User() = start;
        Random::Instance().Seed(5);
        User().UpdateOffLineData(seconds);
        EXPECT_EQ(State(), played) << seconds;
        // Counts the stretches long enough to give back a compass use. Without this, two runs in
        // which nothing moved would pass as equal.
        ended += User().mShipCompassTimes > 0;
    }
    EXPECT_GT(ended, 3) << "the timers have moved at all";
}

TEST_F(UserModelTimersTest, WhatGrowsBackStopsAtItsLimitAndNoMoreIsTaken) {
    auto& user = User();
    user.mShipCompassTimes = 40;
    user.mOffLineRewardTime = 0;
    auto& scout = user.mFleetSlotInfos.at(10201);
    // The fixture paused this slot, as its id is odd, so it is set to work again here.
    scout.heroWorkStatus = FleetShipStatus::Pending;
    scout.produceCount = 12;
    user.UpdateOffLineData(30 * 86400);
    // After 30 days, counts set by hand are neither raised nor cut back to the usual limit.
    EXPECT_EQ(user.mShipCompassTimes, 40);
    EXPECT_EQ(scout.produceCount, 12);
    EXPECT_EQ(user.mTrainEventPointCount, StaticDataInterface::Configs->GetIntDataById("EventPointMax"));
    EXPECT_EQ(int(user.mTrainEventInfos.size()), StaticDataInterface::Configs->GetIntDataById("EventMaxCount"));
    // Time for the reward stops counting at eight hours.
    EXPECT_EQ(user.mOffLineRewardTime, 8 * 3600);
    EXPECT_TRUE(user.mGiftPushInfos.empty());
}

TEST_F(UserModelTimersTest, TheWorkshopMakesOneOrderAfterTheOther) {
    auto& slot = User().mFleetSlotInfos.at(10301);
    slot.heroWorkStatus = FleetShipStatus::Pause;
    slot.heroWorkPauseTime = 50;
    User().UpdateOffLineData(30);
    EXPECT_EQ(slot.heroWorkPauseTime, 20);
    // The order still stands at 40, because the 30 seconds only shortened the pause.
    EXPECT_EQ(slot.factoryFormulaList[0].downTime, 40);
    // The first 20 seconds end the pause. Of the other 130, the first order takes its 40, and 90
    // go into the second, which leaves 10 of its 100. The third hasn't begun.
    User().UpdateOffLineData(20 + 130);
    auto& orders = slot.factoryFormulaList;
    EXPECT_EQ(orders[0].makeStatue, TaskStatus::Completed);
    EXPECT_EQ(orders[1].makeStatue, TaskStatus::Pending);
    EXPECT_EQ(orders[1].downTime, 10);
    EXPECT_EQ(orders[2].makeStatue, TaskStatus::None);
    EXPECT_EQ(orders[2].downTime, 100);
}

TEST_F(UserModelTimersTest, NothingMovesWhileTheTimeIsInDoubt) {
    GameSettings::Instance().NTP_CHECK_ENABLE = true;
    std::string before = State();
    // The clock moves by the same 100 seconds as the update, so the two agree, and the record must
    // still stand still.
    Clock::SetNow(Clock::Now() + 100'000);
    User().UpdateOffLineData(100);
    EXPECT_EQ(State(), before);
}

class LoopingGiftTest : public RulesTest {
  protected:
    // LimitDownTime is in minutes, so 2 gives 120 seconds, while PushCD counts seconds.
    LoopingGiftTest()
        : RulesTest({{"CSV/PayShop.csv", TableText<Static_PayShop_t>({"ID|LimitDownTime|IsLoopTime|PushCD",
                                                                      "loop|2|1|0", "once|2|0|0", "cooling|2|0|500"})}},
                    StaticDataInterface::PayShop) {}
};

TEST_F(LoopingGiftTest, OffersLastForMinutesAndSomeBeginAgain) {
    for (auto* id : {"loop", "once", "cooling", "cooling"}) User().AddGiftPushInfo(id);
    EXPECT_EQ(User().mGiftPushInfos.at("cooling").pushTimes, 2);
    User().UpdateOffLineData(119);
    for (auto& [id, gift] : User().mGiftPushInfos) EXPECT_EQ(gift.limitTime, 1) << id;
    // One second ends the offers and 30 remain: "loop" begins again and falls from 120 to 90,
    // while "once" is removed.
    User().UpdateOffLineData(31);
    EXPECT_EQ(User().mGiftPushInfos.at("loop").limitTime, 90);
    EXPECT_FALSE(User().mGiftPushInfos.contains("once"));
    EXPECT_TRUE(User().mGiftPushInfos.contains("cooling")) << "it may not be offered again yet";
    // This brings the sum to 119 + 31 + 350 = 500, the PushCD of "cooling", so its entry goes too
    // and "loop" is left alone.
    User().UpdateOffLineData(350);
    EXPECT_EQ(User().mGiftPushInfos.size(), 1u);
}

}  // namespace

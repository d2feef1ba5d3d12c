// The compass, chance events and the game of three bowls.

#include "actions/Events.h"

#include "ActionTest.h"
#include "StaticData/StaticConfig.h"
#include "actions/Compass.h"
#include "core/GameSettings.h"
#include "engine/store/Archive.h"

namespace {

using namespace ApiHelper;

// Compass() returns the events that one use of the compass offers. The callback writes into a
// local variable, so it has to run before StartShipCompass returns. The code is ignored here, and
// tests about refusals go through Call instead.
struct EventActionTest : ActionTest {
    static std::vector<int> Compass() {
        std::vector<int> events;
        StartShipCompass(Always([&](int, std::vector<int> found) { events = found; }));
        return events;
    }
};

TEST_F(EventActionTest, TheCompassBeginsWithWrittenEvents) {
    User().mShipCompassTimes = 5;
    // The number of uses so far picks the written triple, so counting must begin at 0 for the
    // three lists below to come in this order.
    User().mShipCompassExecTimes = 0;
    User().mSailExplore = 98;
    EXPECT_EQ(Compass(), (std::vector{10, 6, 3}));
    // Using the compass also moves the voyage on, and from 98 it stops at 100.
    EXPECT_EQ(User().mSailExplore, 100);
    EXPECT_EQ(Compass(), (std::vector{1, 8, 17}));
    RunningManager::Instance().GMNextSailEventID = 77;
    EXPECT_EQ(Compass(), (std::vector{5, 13, 15})) << "players can't choose";
    GameSettings::Instance().GM_TOOL_ENBALE = true;
    // The id set above was ignored but kept, and now takes the last place of the triple. This is
    // the fourth of five uses and the size check below is the fifth, so the next call finds none
    // left.
    EXPECT_EQ(Compass().back(), 77);
    EXPECT_EQ(Compass().size(), 3u);
    EXPECT_EQ(RunningManager::Instance().GMNextSailEventID, 0);
    EXPECT_EQ(Call(StartShipCompass), "10 没有罗盘次数");
}

TEST_F(EventActionTest, AdvertisementsAndTheHelmRefillTheCompass) {
    User().mShipCompassTimes = 0;
    User().mShipCompassRecoveTime = 20;
    // Taking 30 from the remaining 20 finishes the wait and yields one use.
    EXPECT_EQ(Call(ReduceShipCompassCD, int64_t(30)), "0");
    EXPECT_EQ(User().mShipCompassTimes, 1);
    int most = StaticDataInterface::Configs->GetIntDataById("CompassAdCount");
    for (int i = 0; i < most; ++i) EXPECT_EQ(Call(AddShipCompassCountByAd), "0");
    // Each advertisement adds 3 uses to the one gained above.
    EXPECT_EQ(User().mShipCompassTimes, 1 + 3 * most);
    EXPECT_EQ(Call(AddShipCompassCountByAd), "10 今日次数已上限");
    EXPECT_EQ(Call(ReduceShipCompassCD, int64_t(30)), "10") << "it is full";
}

TEST_F(EventActionTest, AnEventIsAnsweredOnce) {
    User().mTrainEventPointCount = 3;
    for (int64_t uid : {1, 2}) User().mTrainEventInfos[uid] = {uid, 5, 1};
    EXPECT_EQ(Call(ExectTrainEvent, int64_t(1), 1), "0");
    EXPECT_EQ(Call(ExectTrainEvent, int64_t(1), 1), "10");
    EXPECT_EQ(Call(ExectTrainEvent, int64_t(2), 2), "0");
    // The second try at event 1 is refused and costs nothing, and answer 2 is free, so 3 points
    // become 2.
    EXPECT_EQ(User().mTrainEventPointCount, 2) << "only agreeing costs a point";
}

TEST_F(EventActionTest, OneBowlIsEmptyAndTheOthersDiffer) {
    auto owned = Save(User().mProps);
    // The rules must hold for every game, so 200 are started, half with each value of the flag.
    for (int i = 0; i < 200; ++i)
        StartPlaySanXianGuiDong(i < 100, Always([&](int code, SanXianGuiDongInfo game) {
                                    ASSERT_EQ(code, 0);
                                    // The later checks rely on three bowls. A failed ASSERT leaves
                                    // only this lambda, and the loop goes on.
                                    ASSERT_EQ(game.goodsList.size(), 3u);
                                    EXPECT_EQ(std::ranges::count(game.goodsList, GoodsType::None, &GoodsInfo::type), 1);
                                    std::vector<std::string> ids;
                                    for (auto& goods : game.goodsList) ids.push_back(goods.ID);
                                    std::ranges::sort(ids);
                                    // After sorting, equal ids would be neighbours. The empty bowl
                                    // takes part with its own ID.
                                    EXPECT_EQ(std::ranges::adjacent_find(ids), ids.end());
                                    EXPECT_EQ(int(game.actionTypes.size()), game.times);
                                    for (int move : game.actionTypes) EXPECT_TRUE(1 <= move && move <= 3) << move;
                                }));
    EXPECT_EQ(Save(User().mProps), owned) << "nothing is won by starting";
}

}  // namespace

/*
 * Drives the advertisement rewards and compares each answer as text: 0 and the goods when it pays,
 * 10 and usually a reason when it refuses.
 */
#include "actions/Ads.h"

#include "ActionTest.h"

namespace {

using namespace ApiHelper;

struct AdsActionTest : ActionTest {
    AdsActionTest() { BuildCabins(); }
};

TEST_F(AdsActionTest, TheLadderPaysRungByRung) {
    EXPECT_EQ(Call(ReceiveAdsAssistanceTimes), "10 继续观看3次广告可领取奖励");
    // Five views cover the first two rungs, which ask for 3 and 5 in all, so both pay in a row and
    // the third still wants 5 more.
    for (int i = 0; i < 5; ++i) AddAdsAssistanceTimes();
    EXPECT_EQ(Call(ReceiveAdsAssistanceTimes), "0 Gold 720");
    EXPECT_EQ(Call(ReceiveAdsAssistanceTimes), "0 U1007 1;Diamond 30");
    EXPECT_EQ(Call(ReceiveAdsAssistanceTimes), "10 继续观看5次广告可领取奖励");
    User().mReceiveAdsAsstanceTimes = 1000;
    EXPECT_EQ(Call(ReceiveAdsAssistanceTimes), "10 不存在的奖励id:1000");
}

TEST_F(AdsActionTest, ResourcesComeSoManyTimesADay) {
    EXPECT_EQ(Call(BuyDailyAdResource, GetPropType::SeaMap), "10");
    for (auto [type, received] : {std::pair(GetPropType::Gold, "0 Gold 720"),
                                  {GetPropType::Wood, "0 Wood 1800"},
                                  {GetPropType::Food, "0 Food 1080"}})
        EXPECT_EQ(Call(BuyDailyAdResource, type), received);
    // Gold was paid once in the loop, and that already uses up its share for the day.
    EXPECT_EQ(Call(BuyDailyAdResource, GetPropType::Gold), "10 今日已达次数上限");
}

}  // namespace

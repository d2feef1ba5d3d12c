// A day of the game ends at midnight in UTC+8, which is 16:00 UTC.

#include "StaticData/StaticPayShop.h"
#include "core/GameSettings.h"
#include "rules/RulesTest.h"

namespace {

// Milliseconds, in 64 bits like the times of Clock.
constexpr int64_t kHour = 3'600'000, kDay = 24 * kHour;
// In UTC this is still Sunday, 16:00. Days counted in UTC would change eight hours after the
// midnight tested here.
constexpr int64_t kMonday = 1'699'804'800'000;  // 2023-11-13 00:00 UTC+8

class UserModelDayTest : public PlayerTest {
  protected:
    UserModelDayTest() {
        // Must come before Init, so that the record's first day is this Monday.
        Clock::SetNow(kMonday);
        User().Init();
    }
    // Asks for the check of the day directly, without a tick.
    static void LookAt(int64_t time) {
        Clock::SetNow(time);
        User().CkeckDayData();
    }
};

TEST_F(UserModelDayTest, BeginsAtItsOwnMidnight) {
    User().SignIn();
    User().AddShipCompassCountByAd(1);
    // One second before and after the first midnight, then the end of Tuesday. The last row turns
    // the clock back to Monday, which must neither add a day nor bring back the sign-in and the
    // counter that the new day cleared.
    struct {
        int64_t time;
        int days;
    } cases[] = {{kMonday + kDay - 1000, 1}, {kMonday + kDay + 1000, 2}, {kMonday + 2 * kDay - 1000, 2}, {kMonday, 2}};
    for (auto& [time, days] : cases) {
        LookAt(time);
        EXPECT_EQ(User().mLoginDayCount, days);
        EXPECT_EQ(User().mIsSignIn, days == 1);
        EXPECT_EQ(User().mShipCompassAdCount, days == 1 ? 1 : 0);
    }
}

// The same moment is looked at twice. While no server has confirmed the time the day is not
// counted, but it isn't lost either: once the check is off it counts.
TEST_F(UserModelDayTest, WaitsForATimeThatCanBeTrusted) {
    GameSettings::Instance().NTP_CHECK_ENABLE = true;
    LookAt(kMonday + kDay);
    EXPECT_EQ(User().mLoginDayCount, 1);
    GameSettings::Instance().NTP_CHECK_ENABLE = false;
    LookAt(kMonday + kDay);
    EXPECT_EQ(User().mLoginDayCount, 2);
}

TEST_F(UserModelDayTest, TheLastDayOfAChallengeLastsUntilAllItsChestsAreTaken) {
    int64_t day = kMonday;
    for (int i = 2; i <= 7; ++i) {
        LookAt(day += kDay);
        EXPECT_EQ(User().mChallengeTaskDayIndex, i);
    }
    // Points to take the chests with. They also show whether the round was reset, since a new one
    // starts at zero.
    User().UpdateProps("ChallengeRewardPoint", 30);
    LookAt(day += kDay);
    EXPECT_EQ(User().mChallengeTaskDayIndex, 7);
    EXPECT_EQ(Props("ChallengeRewardPoint"), 30);
    // A copy, because taking a chest changes the map that the loop would be reading.
    auto chests = User().mChallengeTaskRoundRewards;
    ASSERT_FALSE(chests.empty());
    for (auto& [id, taken] : chests) User().ReceiveChallengeTaskRoundReward(id);
    // With all the chests taken, the next day starts round 2 at day 1.
    LookAt(day += kDay);
    EXPECT_EQ(User().mChallengeTaskRoundIndex, 2);
    EXPECT_EQ(User().mChallengeTaskDayIndex, 1);
    EXPECT_EQ(Props("ChallengeRewardPoint"), 0);
}

TEST_F(UserModelDayTest, TasksThatMeasureKnowWhatWasDoneBeforeTheirDay) {
    // Written straight to the field on day 1, so nothing reports it later. On day 7 the task has
    // to look at the stage itself.
    User().mShipStage = 5;  // day 7 asks for it
    auto& task = User().mAllChallengeTaskInfos.at("Task_1_702");
    for (int day = 1; day <= 6; ++day) {
        // Checked before the clock moves, so this covers days 1 to 6; the last step of the loop
        // leads into day 7.
        EXPECT_EQ(task.taskStatus, TaskStatus::Pending) << day;
        LookAt(kMonday + day * kDay);
    }
    EXPECT_EQ(task.taskStatus, TaskStatus::Completed);
}

class RefreshedOffersTest : public RulesTest {
  protected:
    RefreshedOffersTest()
        : RulesTest({{"CSV/PayShop.csv",
                      TableText<Static_PayShop_t>({"ID|RefreshType", "once|0", "daily|1", "weekly|2", "monthly|3"})}},
                    StaticDataInterface::PayShop) {}
};

TEST_F(RefreshedOffersTest, ComeBackDailyOnMondaysOrOnTheFirst) {
    struct {
        const char* id;
        // The 20th is the next Monday, 6 days on, and December begins after 17. The 40 stands for
        // never, being the limit of the loop.
        int days;  // from Tuesday the 14th until it can be bought again
    } cases[] = {{"once", 40}, {"daily", 1}, {"weekly", 6}, {"monthly", 17}};
    for (auto& [id, days] : cases) {
        // The case before left the clock up to 40 days ahead, so the last login goes back to
        // Monday.
        User().mLashLoginTime = kMonday;
        int passed = 0;
        do {
            Clock::SetNow(kMonday + (passed + 1) * kDay);
            User().CkeckDayData();
            if (passed == 0) User().PurchaseShopGoods(id);
        } while (User().mPurchaseGoodsInfos.at(id).buyTimes > 0 && ++passed < 40);
        EXPECT_EQ(passed, days) << id;
    }
}

TEST_F(RefreshedOffersTest, ComeBackForWhoStaysAwayOnThatDay) {
    struct {
        const char* id;
        int days, buyTimes;  // from Monday the 13th until the player is back
    } cases[] = {{"weekly", 6, 1}, {"weekly", 9, 0}, {"monthly", 17, 1}, {"monthly", 22, 0}, {"monthly", 383, 0}};
    // Nine days lead to a Wednesday, so it is not enough to ask whether today is a Monday. After
    // 383 days it is November again, a year later, so comparing the month without the year would
    // miss the change.
    for (auto& [id, days, buyTimes] : cases) {
        Clock::SetNow(kMonday);
        User().mLashLoginTime = kMonday;
        User().mPurchaseGoodsInfos.clear();
        User().PurchaseShopGoods(id);
        Clock::SetNow(kMonday + days * kDay);
        User().CkeckDayData();
        EXPECT_EQ(User().mPurchaseGoodsInfos.at(id).buyTimes, buyTimes) << id << days;
    }
}

}  // namespace

// Rewards for progress and absence, and the limited activities.

#include "actions/Rewards.h"

#include "ActionTest.h"
#include "StaticData/StaticTask.h"
#include "actions/Activities.h"

namespace {

using namespace ApiHelper;

struct RewardActionTest : ActionTest {
    RewardActionTest() { BuildCabins(); }
    // So many days after the activities began.
    static void GoToDay(int day) {
        // Both flags are set, as the activity actions below answer that the activity has not
        // opened until this has run.
        RunningManager::Instance().FunctionActiveIsOpen = User().mActiveIsStart = true;
        // The start is moved back while the clock stays. The factor is 64 bits wide because 25
        // days are already 2,160,000,000 ms, more than a 32-bit int holds.
        User().mActiveStartTimestampNow = Clock::Now() - day * int64_t(86'400'000);
    }
};

TEST_F(RewardActionTest, ProgressPaysOnce) {
    EXPECT_EQ(Call(ReceiveChapterReward, 1), "0 Diamond 100;Gold 1500");
    // Chapter 1 has been paid and 99 does not exist; both are refused with a bare code and no
    // message.
    for (int id : {1, 99}) EXPECT_EQ(Call(ReceiveChapterReward, id), "10");
    EXPECT_EQ(Call(ReceivePreFunctionReward, 1), "10 请先解锁该功能");
    // Reaching this level is what opens the function, so the same call that was refused now pays.
    User().mUnlcokLevelID = 100104;
    EXPECT_EQ(Call(ReceivePreFunctionReward, 1), "0 Gold 300;Wood 100");
    EXPECT_EQ(Call(ReceivePreFunctionReward, 1), "10 该奖励已领取");
    EXPECT_EQ(Call(ReceivePreFunctionReward, 99), "10 不存在的功能奖励id：99");
}

TEST_F(RewardActionTest, IdleIncomeIsTakenOnce) {
    User().mOffLineRewardTime = 3600;
    int64_t gold = Props("Gold");
    // Only the start of the answer is compared. The amount is measured from the change in gold and
    // serves as the unit for the last check.
    EXPECT_EQ(Call(ReceiveOffLineReward, 1).substr(0, 7), "0 Gold ");
    int64_t once = Props("Gold") - gold;
    // The first claim used up the time away, so this one succeeds with nothing to give.
    EXPECT_EQ(Call(ReceiveOffLineReward, 3), "0");
    User().mOffLineRewardTime = 3600;
    Call(ReceiveOffLineReward, 3);
    // One claim at factor 1 and one at factor 3 make 4 times the single amount; the empty claim
    // between them adds nothing.
    EXPECT_EQ(Props("Gold"), gold + 4 * once);
}

TEST_F(RewardActionTest, TimeOnlineCountsInMinutes) {
    std::string half = "Online3", chest = "OnlineChest1";
    EXPECT_EQ(Call(ReceiveActiveDayOnLineTaskReward, half), "10 请等待活动开启");
    GoToDay(0);
    // Taken as seconds, 1799 is 29 full minutes and 1800 is 30, so the pair shows that the half
    // hour must be complete.
    User().mActiveDayOnLineTime = 1799;
    EXPECT_EQ(Call(ReceiveActiveDayOnLineTaskReward, half), "10 请保持在线即可领取奖励");
    User().mActiveDayOnLineTime = 1800;
    EXPECT_EQ(Call(ReceiveActiveDayOnLineTaskReward, half).substr(0, 18), "0 OnlineTimePoint ");
    EXPECT_EQ(Call(ReceiveActiveDayOnLineTaskReward, half), "10 该奖励已领取");
    EXPECT_EQ(Call(ReceiveActiveDayOnLineTaskReward, std::string("none")), "10 不存在的任务:none");

    // Give sets a count instead of adding to it, so the points that the task has just paid do not
    // disturb the limit of 10.
    Give("OnlineTimePoint", 9);
    EXPECT_EQ(Call(ReceiveActiveDayOnLinePointReward, chest), "10 请保持在线即可领取奖励");
    Give("OnlineTimePoint", 10);
    EXPECT_EQ(Call(ReceiveActiveDayOnLinePointReward, chest), "0 Gold 360");
    EXPECT_EQ(Call(ReceiveActiveDayOnLinePointReward, chest), "10 该奖励已领取");
    EXPECT_EQ(Props("OnlineTimePoint"), 10) << "points are not spent";
}

TEST_F(RewardActionTest, AThrowTakesARodAndBringsAFish) {
    EXPECT_EQ(Call(StartGoFish), "10 鱼竿不足");
    Give("FishingRod", 1);
    EXPECT_EQ(Call(StartGoFish), "0");
    EXPECT_EQ(Props("FishingRod"), 0);
    EXPECT_EQ(Props("GoFishingTaskPoint"), 1);
    EXPECT_EQ(Call(GetGoFishReward, std::string("none")), "10 不存在的钓鱼id:none");
    EXPECT_NE(Call(GetGoFishReward, std::string("1")), "0");
    Give("Diamond", 0);
    // The answer lists all three shares of 5, but only two are added: 2 * 5 = 10.
    EXPECT_EQ(Call(ReceiveFishReward, 3, GoodsList{{GoodsType::Props, "Diamond", 5}}),
              "0 Diamond 5;Diamond 5;Diamond 5");
    EXPECT_EQ(Props("Diamond"), 10) << "the first was granted before";
    // The 12 already contains what the privilege adds, so doubling must hand out 12 again and not
    // a raised amount.
    Give("VipResourceUp", 1);
    EXPECT_EQ(Call(ReceiveFishReward, 2, GoodsList{{GoodsType::Props, "Gold", 12}}), "0 Gold 12;Gold 12")
        << "a privilege adds to a fish once";
}

TEST_F(RewardActionTest, FishingTasksOutliveTheirDaysButTheChestsDoNot) {
    std::string daily = "FishDaily1", chest = "FishChest1", goal = "FishGoal1";
    User().mGoFishingTaskInfos[daily] = {daily, 2, TaskStatus::Pending};
    EXPECT_EQ(Call(ReceiveActiveGoFishingTaskReward, daily), "10 完成任务可领取奖励");
    User().mGoFishingTaskInfos[daily].taskStatus = TaskStatus::Completed;
    EXPECT_EQ(Call(ReceiveActiveGoFishingTaskReward, daily).substr(0, 2), "0 ");
    // Once paid, the task is no longer in the completed state, so a second claim gets the same
    // answer as an unfinished one.
    EXPECT_EQ(Call(ReceiveActiveGoFishingTaskReward, daily), "10 完成任务可领取奖励");
    EXPECT_EQ(Call(ReceiveActiveGoFishingTaskReward, std::string("none")), "10 不存在的任务");

    Give("GoFishingTaskPoint", 10);
    User().mActiveGoFishingAchievementTaskInfos[goal] = {goal, 20, TaskStatus::Completed};
    // The daily task above was paid while the activity was closed; these two are not. The chest's
    // id is no achievement, yet that action also answers that the activity is closed, so the
    // opening is checked before the id.
    for (auto* action : {ReceiveActiveGoFishingPointReward, ReceiveActiveGoFishingAchievement})
        EXPECT_EQ(Call(action, chest), "10 请等待活动开启");
    GoToDay(4);
    EXPECT_EQ(Call(ReceiveActiveGoFishingPointReward, chest), "0 Food 1080");
    EXPECT_EQ(Call(ReceiveActiveGoFishingPointReward, chest), "10 该奖励已领取");
    // The 10 points that opened the first chest are too few for the second.
    EXPECT_EQ(Call(ReceiveActiveGoFishingPointReward, std::string("FishChest2")), "10 继续完成任务既可以领取奖励");
    EXPECT_EQ(Call(ReceiveActiveGoFishingAchievement, goal).substr(0, 10), "0 Diamond ");
    EXPECT_EQ(Call(ReceiveActiveGoFishingAchievement, goal), "10 请先完成任务");
}

TEST_F(RewardActionTest, VouchersBuySailors) {
    EXPECT_EQ(Call(ActiveHeroBuy, 99), "10 不存在的商品id:99");
    Give("OrangeHeroVoucher", 19);
    EXPECT_EQ(Call(ActiveHeroBuy, 1), "0 Hero:Hero1005 1");
    EXPECT_EQ(Props("OrangeHeroVoucher"), 9);
    // One purchase took 10 of the 19 vouchers. The 9 that remain are too few, and a refused
    // purchase must not touch them.
    EXPECT_EQ(Call(ActiveHeroBuy, 1).substr(0, 3), "10 ");
    EXPECT_EQ(Props("OrangeHeroVoucher"), 9);
    Give("OrangeHeroVoucher", 10);
    // A hero who already has the highest star has no use for a copy, so the purchase pays badges
    // instead.
    Own("Hero1006_3");
    EXPECT_EQ(Call(ActiveHeroBuy, 2), "0 HeroBadge 10") << "he has all stars";
}

TEST_F(RewardActionTest, TheCallForSailorsPaysWhatItsPointsHaveReached) {
    auto task = StaticDataInterface::Task->GetActiveTaskByRound(1).at(0);
    EXPECT_EQ(Call(ReceiveActiveHeroTaskReward, task->ID), "10 请等待活动开启");
    GoToDay(2);
    // One point below the number in the table, so the test keeps working when that number changes.
    Give("GachaPoints", task->CompleteNumber - 1);
    User().InitActiveHeroTaskInfo();
    EXPECT_EQ(Call(ReceiveActiveHeroTaskReward, task->ID), "10 完成任务即可领取奖励");
    // The point alone is not relied on: the task states are updated after it and before the claim.
    User().AddActiveHeroTaskPoint(1);
    User().UpdateActiveHeroTaskInfo();
    EXPECT_EQ(Call(ReceiveActiveHeroTaskReward, task->ID).substr(0, 2), "0 ");
    EXPECT_EQ(Call(ReceiveActiveHeroTaskReward, task->ID).substr(0, 3), "10 ");
}

}  // namespace

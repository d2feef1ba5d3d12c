/*
 * Checks signing in, the main task and the challenge tasks, with the chests that their points
 * open. A claim is tried too early, then when it is due, and again after it was paid, with the
 * task's state written into User() in between. The challenge test reads the first recorded task
 * instead of naming one, so it checks only what holds whatever that task pays.
 */
#include "actions/Tasks.h"

#include "ActionTest.h"

namespace {

using namespace ApiHelper;

struct TaskActionTest : ActionTest {};

TEST_F(TaskActionTest, ThePlayerSignsInOnceADay) {
    User().mSignInDayIndex = 2;
    EXPECT_EQ(Call(SignIn), "0 Diamond 30");
    EXPECT_EQ(Call(SignIn), "10 今日已签到");
    EXPECT_EQ(Props("Diamond"), 330);
}

TEST_F(TaskActionTest, TheMainTaskPaysOnceItIsDone) {
    EXPECT_EQ(Call(ReceiveGuideTaskReward), "10 请完成任务后领取奖励");
    User().mMainTaskStatus = TaskStatus::Completed;
    EXPECT_EQ(Call(ReceiveGuideTaskReward), "0 Gold 60;Food 60");
    // Payment moves the player on to the next task, which is unfinished, so a second claim is
    // refused for that reason.
    EXPECT_EQ(User().mMainTaskID, "MainTask2");
    EXPECT_EQ(Call(ReceiveGuideTaskReward), "10 请完成任务后领取奖励");
    User().mMainTaskID = "none";
    EXPECT_EQ(Call(ReceiveGuideTaskReward), "10 当前任务不存在");
}

TEST_F(TaskActionTest, TheChallengePaysPointsAndThePointsPayChests) {
    // Refers to the record in the map, so setting times below changes the player's real progress.
    auto& [id, task] = *User().mAllChallengeTaskInfos.begin();
    task.times = 0;
    EXPECT_EQ(Call(ReceiveChallengeTaskReward, std::string("none")), "10 任务不存在:none");
    // A known task that is not among the player's challenges gets a different answer from an
    // unknown id.
    EXPECT_EQ(Call(ReceiveChallengeTaskReward, std::string("MainTask1")), "10 挑战任务没有记录:MainTask1");
    EXPECT_EQ(Call(ReceiveChallengeTaskReward, id), "10 任务未完成");
    task.times = 1'000'000;
    std::string answer = Call(ReceiveChallengeTaskReward, id);
    EXPECT_EQ(answer.substr(0, 2), "0 ");
    // The points are added to the player's goods but left out of the answer.
    EXPECT_EQ(answer.find("ChallengeRewardPoint"), std::string::npos) << answer;
    EXPECT_GT(Props("ChallengeRewardPoint"), 0);
    EXPECT_EQ(Call(ReceiveChallengeTaskReward, id), "10 任务已领取");

    // Replaces the points just earned, to stand one below the 20 that the chest needs.
    Give("ChallengeRewardPoint", 19);
    EXPECT_EQ(Call(ReceiveChallengeTaskRoundReward, std::string("none")), "10 不存在的任务奖励none");
    EXPECT_EQ(Call(ReceiveChallengeTaskRoundReward, std::string("SevenDay1")), "10 完成足够多的任务即可领取");
    Give("ChallengeRewardPoint", 20);
    EXPECT_EQ(Call(ReceiveChallengeTaskRoundReward, std::string("SevenDay1")), "0 Diamond 30");
    EXPECT_TRUE(User().mChallengeTaskRoundRewards.at("SevenDay1"));
    EXPECT_EQ(Call(ReceiveChallengeTaskRoundReward, std::string("SevenDay1")), "10 该奖励已领取");
    // A missing record is treated like an unknown reward, not like one that is still unclaimed.
    User().mChallengeTaskRoundRewards.erase("SevenDay1");
    EXPECT_EQ(Call(ReceiveChallengeTaskRoundReward, std::string("SevenDay1")), "10 不存在的任务奖励SevenDay1");
}

}  // namespace

/*
 * Checks how events and passing days move the player's tasks: the main task, the challenges, the
 * fishing event and the call for sailors. The fixture replaces the task and activity tables with
 * small ones, so the expected numbers can be read off its rows. Progress comes either from update
 * calls or from GoToDay, which moves the clock and lets the record catch up with one UpdateSecond.
 * Each test walks forward in time or through its cases, and later steps need the state left by
 * earlier ones.
 */
#include "StaticData/StaticLimitActive.h"
#include "StaticData/StaticTask.h"
#include "core/Routes.h"
#include "rules/RulesTest.h"
#include "rules/Tasks.h"

namespace {

class UserModelTasksTest : public RulesTest, public IMessageHandler {
  protected:
    // Both activities wait one day, run for two and rest for two. They are therefore open from day
    // 1 to 3, from day 6 to 8, and again from day 11.
    UserModelTasksTest()
        : RulesTest(
              {{"CSV/Task.csv",
                TableText<Static_Task_t>({"ID|TaskNext|TaskKind|TaskType|CompleteCondition|CompleteNumber|UnlockType",
                                          "first|second|1|5|Gold|10|0", "second||1|15|-1|2|0", "day_1_101||9|4|-1|3|1",
                                          "day_1_305||9|4|-1|3|1", "day_1_306||9|4|-1|3|0", "fish||10|4|-1|3|0",
                                          "login||10|6|-1|3|0", "goal||13|6|-1|3|0", "crew1|1|14|11|-1|100|0",
                                          "crew2|1|14|11|-1|200|0", "crew3|2|14|11|-1|300|0"})},
               {"CSV/LimitActive.csv",
                TableText<Static_LimitActive_t>({"ID|StartCD|KeepTime|EndCD", "GoFishing|1|2|2", "HeroScore|1|2|2"})}},
              StaticDataInterface::Task, StaticDataInterface::LimitActive) {
        MessageManager::Instance().AddListener(Constant::MSG_NOTIFY_REFRESH_MAIN_TASK, this);
        User().mLashLoginTime = User().mLastReflashTime = Clock::Now();
        User().mIsLoadFinish = true;
        User().InitActiveInfo();
        RunningManager::Instance().FunctionActiveIsOpen = true;
    }
    // Counts the messages about the main task, whatever they carry.
    void MessageCallbackHandler(const std::string&, const Value&) override { ++news; }
    static void GoToDay(float day) {
        // A day is given in milliseconds. The days between are not played through, so a single
        // update has to deal with the whole jump.
        Clock::SetNow(kStart + int64_t(day * 86'400'000));
        User().UpdateSecond();
    }

    int news = 0;
};

TEST_F(UserModelTasksTest, TheMainTaskTakesWhatItAsksForAndNoMore) {
    User().mMainTaskID = "first";
    struct {
        int type;
        const char* condition;
        int number, progress, news;
    } cases[] = {
        {4, "Gold", 1, 0, 0}, {5, "Wood", 1, 0, 0}, {5, "Gold", 4, 4, 1}, {5, "Gold", 9, 10, 2}, {5, "Gold", 1, 10, 2}};
    // Progress carries over from case to case. A wrong type or condition adds nothing, 4 + 9 stops
    // at the 10 asked for, and a completed task takes no more and sends no message.
    for (auto& [type, condition, number, progress, expectedNews] : cases) {
        User().UpdateMainTaskByTimes(type, condition, number);
        EXPECT_EQ(User().mMainTaskTimes, progress);
        EXPECT_EQ(news, expectedNews);
    }
    EXPECT_EQ(User().mMainTaskStatus, TaskStatus::Completed);
    // The next one measures what is there already.
    User().mShipStage = 2;
    // The task "second" asks for 2, which mShipStage already has, so it is completed as soon as it
    // becomes the main task.
    User().ReceiveMainTaskReward();
    EXPECT_EQ(User().mMainTaskID, "second");
    EXPECT_EQ(User().mMainTaskStatus, TaskStatus::Completed);
}

TEST_F(UserModelTasksTest, ChallengesCountFromTheirDayOn) {
    User().mChallengeTaskDayIndex = 2;
    for (auto* id : {"day_1_101", "day_1_305", "day_1_306"})
        User().mAllChallengeTaskInfos[id] = {id, 0, TaskStatus::Pending};
    // Twice 2 stops at the 3 asked for. On day 2 "day_1_305" doesn't count yet, while "day_1_306"
    // does, as its UnlockType is 0.
    User().UpdateChallengeTaskInfoByTimes(4, "-1", 2);
    User().UpdateChallengeTaskInfoByTimes(4, "-1", 2);
    EXPECT_EQ(User().mAllChallengeTaskInfos.at("day_1_101").times, 3);
    EXPECT_EQ(User().mAllChallengeTaskInfos.at("day_1_305").times, 0);
    EXPECT_EQ(User().mAllChallengeTaskInfos.at("day_1_306").taskStatus, TaskStatus::Completed);
    User().mChallengeTaskDayIndex = 3;
    User().UpdateChallengeTaskInfoByCount(4, "-1", 7);
    EXPECT_EQ(User().mAllChallengeTaskInfos.at("day_1_305").times, 7) << "what was measured is shown in full";
}

TEST_F(UserModelTasksTest, FishingCountsEachDayOnce) {
    auto& daily = User().mGoFishingTaskInfos;
    auto& goals = User().mActiveGoFishingAchievementTaskInfos;
    GoToDay(0.5f);
    User().UpdateProps("FishingRod", 3);
    GoToDay(0.6f);
    // Rods don't outlast an update while the event is closed.
    EXPECT_EQ(Props("FishingRod"), 0);
    EXPECT_TRUE(goals.empty());
    for (int round : {0, 1}) {
        // Round 1 falls on days 6.1 and 7.1, where the goal must start at 1 again instead of going
        // on from 2.
        GoToDay(5 * round + 1.1f);
        EXPECT_EQ(daily.at("login").times, 1);
        EXPECT_EQ(goals.at("goal").times, 1);
        GameFunction::ExecTaskEvent(TaskType::BattleOnce, 5);
        EXPECT_EQ(daily.at("fish").times, 1) << "one step for each event";
        GoToDay(5 * round + 2.1f);
        // Daily tasks start over, so login is 1 again and fish is 0, but the goal adds up over the
        // days of one event.
        EXPECT_EQ(daily.at("login").times, 1);
        EXPECT_EQ(daily.at("fish").times, 0);
        EXPECT_EQ(goals.at("goal").times, 2);
    }
}

TEST_F(UserModelTasksTest, TheCallForSailorsGoesRoundByRound) {
    auto& tasks = User().mActiveHeroTaskInfos;
    GoToDay(1.1f);
    // Leaves a record that has points but no tasks, so the next update has to build the tasks and
    // measure them against the 150: enough for 100, not for 200.
    User().mActiveHeroTaskInfos.clear();
    User().mActiveHeroTaskRound = 0;
    User().mProps["GachaPoints"] = 150;
    GoToDay(1.2f);
    EXPECT_EQ(tasks.at("crew1").taskStatus, TaskStatus::Completed);
    EXPECT_EQ(tasks.at("crew2").taskStatus, TaskStatus::Pending);
    User().AddActiveHeroTaskPoint(50);
    EXPECT_EQ(tasks.at("crew2").taskStatus, TaskStatus::Completed);
    for (auto* id : {"crew1", "crew2"}) User().ReceiveActiveHeroTaskReward(id);
    // Both tasks of round 1 are received, which opens round 2 with "crew3".
    EXPECT_EQ(User().mActiveHeroTaskRound, 2);
    User().ReceiveActiveHeroTaskReward("crew3");
    GoToDay(1.3f);
    EXPECT_EQ(User().mActiveHeroTaskRound, 2) << "there is no third round";
    EXPECT_EQ(tasks.at("crew3").taskStatus, TaskStatus::Received);
    GoToDay(3.5f);
    EXPECT_TRUE(tasks.empty());
    EXPECT_FALSE(User().mProps.contains("GachaPoints"));
    // Whoever is away while it rests finds a new one, too.
    GoToDay(6.1f);
    User().AddActiveHeroTaskPoint(200);
    for (auto* id : {"crew1", "crew2"}) User().ReceiveActiveHeroTaskReward(id);
    // Jumps from one open period straight into the next without an update during the rest, so the
    // old round, tasks and points must be cleared on arrival.
    GoToDay(11.1f);
    EXPECT_EQ(User().mActiveHeroTaskRound, 1);
    EXPECT_EQ(tasks.at("crew1").taskStatus, TaskStatus::Pending);
    EXPECT_FALSE(User().mProps.contains("GachaPoints"));
}

}  // namespace

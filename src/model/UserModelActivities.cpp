// The limited activities: fishing, time online and the call for sailors. The session knows which of them runs, and in
// which round.

#include "StaticData/StaticTask.h"
#include "core/Constant.h"
#include "core/GameSettings.h"
#include "core/Goods.h"
#include "core/WorldTimeManager.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"

// Negative while it doesn't run.
static int64_t RoundOf(const char* activity) { return RunningManager::Instance().IsDuringLimitActive(activity); }

// One call to Change marks the whole record, so the timestamp on the following line is saved with
// it.
void UserModel::InitActiveInfo() {
    Change(mActiveIsStart) = true;
    mActiveStartTimestampNow = WorldTimeManager::TimestampNow();
}

// --- Fishing

void UserModel::InitActiveGoFishingTask() {
    // Safe to call repeatedly within a round: the flag and the stored number must both match for
    // it to stop early. After a stop the flag is false, so even the same number starts afresh.
    int64_t round = RoundOf(Constant::Active_GoFishing);
    if (round < 0) return ClearActiveGoFishingData();
    if (mIsActiveDuringTime && round == mActiveGoFishingRound) return;
    // The achievements are filled only when their list is empty, so the old round's must go before
    // the login is counted at the end.
    mActiveGoFishingAchievementTaskInfos.clear();
    // This puts out the day's tasks anew and takes back points and rods. It also sets the flag to
    // false, which is why the flag is raised after it.
    ClearActiveGoFishingData();
    mActiveGoFishingRound = round;
    mIsActiveDuringTime = true;
    UpdateActiveGoFishingAchievementTask(int(TaskType::LoginDayCount));
}

// Serves both the end of the activity and the start of a round. The achievements stay here:
// InitGoFishingAchievementTaskInfo drops them once the activity is over.
void UserModel::ClearActiveGoFishingData() {
    mIsActiveDuringTime = false;
    InitGoFishingDayTask();
    mReceiveActiveGoFishingPointReward.clear();
    ClearProps(Constant::GoFishingTaskPoint);
    ClearProps(Constant::FishingRod);
}

// Being here today counts for the new tasks. For the achievements, which last longer, the day's login has counted.
void UserModel::InitGoFishingDayTask() {
    // Sets the day's flag here as well, because a round can begin in the middle of a day. Without
    // it the next ClearDayData would put out the tasks a second time.
    AddDayData(Constant::KEY_LIMIT_ACTIVE_GOFISHING);
    AddTasks(mGoFishingTaskInfos, StaticDataInterface::Task->GetTasksByKind(TaskKind::GoFishing));
    UpdateActioveGoFishingTask(int(TaskType::LoginDayCount));
}

void UserModel::CountFishingEvent(TaskInfos& tasks, int taskType) {
    for (auto& [id, task] : Change(tasks)) {
        // A task whose row is gone from the table stays in the record but no longer counts.
        auto* row = StaticDataInterface::Task->GetTask(id);
        if (task.taskStatus != TaskStatus::Pending || !row || row->TaskType != taskType) continue;
        // With a CompleteNumber of 3, the third event takes times from 2 to 3 and completes the
        // task. Later events skip it, since it is no longer Pending, so times stops at 3.
        if (++task.times >= row->CompleteNumber) task.taskStatus = TaskStatus::Completed;
    }
}

void UserModel::UpdateActioveGoFishingTask(int taskType) {
    if (RoundOf(Constant::Active_GoFishing) >= 0) CountFishingEvent(mGoFishingTaskInfos, taskType);
}

void UserModel::UpdateActiveGoFishingAchievementTask(int taskType) {
    // Fills the list before counting, so the first event of a round isn't lost. While the activity
    // doesn't run, the list is emptied instead and the count below finds nothing.
    InitGoFishingAchievementTaskInfo();
    CountFishingEvent(mActiveGoFishingAchievementTaskInfos, taskType);
}

void UserModel::InitGoFishingAchievementTaskInfo() {
    if (RoundOf(Constant::Active_GoFishing) < 0)
        mActiveGoFishingAchievementTaskInfos.clear();
    else if (mActiveGoFishingAchievementTaskInfos.empty())
        AddTasks(mActiveGoFishingAchievementTaskInfos,
                 StaticDataInterface::Task->GetTasksByKind(TaskKind::ActiveGoFishAchievement));
}

void UserModel::ReceiveActioveGoFishingTaskReward(const std::string& taskID) {
    ReceiveTask(mGoFishingTaskInfos, taskID);
}
void UserModel::ReceiveActiveGoFishingAchievementTask(const std::string& taskID) {
    ReceiveTask(mActiveGoFishingAchievementTaskInfos, taskID);
}
// The list holds the ids already taken. Taking one again adds nothing and doesn't mark the record.
void UserModel::ReceiveActiveGoFishPointReward(const std::string& pointID) {
    AddOnce(mReceiveActiveGoFishingPointReward, pointID);
}

// --- Time online

void UserModel::UpdateActiveOnLineTime() {
    int64_t round = RoundOf(Constant::Active_Online);
    if (round < 0) return ClearActiveOnLineData();
    if (round != mActiveOnLineRound) {
        // A new round empties the time before the current step is added, so the first call of a
        // round leaves the time at 1.
        mActiveOnLineRound = round;
        ClearActiveOnLineData();
    }
    Add(mActiveDayOnLineTime, 1);
}

// Goes further than the daily reset, which takes only the time and the task rewards. Points and
// the rewards for them last for the whole round.
void UserModel::ClearActiveOnLineData() {
    ClearActiveDayOnLineTime();
    mReceiveActiveDayOnLinePointReward.clear();
    ClearProps(Constant::OnlineTimePoint);
}

void UserModel::UpdateActiveOnLineTimeByGM(int64_t offTime) {
    if (GameSettings::Instance().GM_TOOL_ENBALE) Add(mActiveDayOnLineTime, offTime);
}

void UserModel::ReceiveActioveDayOnLineTaskReward(const std::string& taskID) {
    AddOnce(mReceiveActiveDayOnLineTaskReward, taskID);
}
void UserModel::ReceiveActioveDayOnLinePointReward(const std::string& pointID) {
    AddOnce(mReceiveActiveDayOnLinePointReward, pointID);
}

// --- The call for sailors. Its tasks ask for points, which every draw brings; one round of tasks follows the other.

void UserModel::InitActiveHeroTaskInfo() {
    // Gets the tasks in place for the festival's current round and leaves them alone if they are
    // there. Another festival, or none, first takes away tasks, points and round.
    int64_t festival = RoundOf(Constant::Active_HeroScore);
    if (festival < 0 || festival != mActiveHeroFestival) {
        mActiveHeroTaskInfos.clear();
        mProps.erase(Constant::GachaPoints);
        mActiveHeroTaskRound = 0;
    }
    if (festival < 0) return;
    mActiveHeroFestival = festival;
    if (!mActiveHeroTaskInfos.empty()) return;
    // The stored round is the one in play, and 0 means none yet, so a new festival asks for round
    // 1. If the table has no such round, the number stays as it is.
    auto tasks = StaticDataInterface::Task->GetActiveTaskByRound(mActiveHeroTaskRound + 1);
    if (tasks.empty()) return;
    Add(mActiveHeroTaskRound, 1);
    AddTasks(mActiveHeroTaskInfos, tasks);
    // Points carry over from one round to the next, so a new task may be complete at once: with
    // 120 points, one that asks for 100 is.
    UpdateActiveHeroTaskInfo();
}

// Kept one higher than the round: round 0 is stored as 1, and -1 as 0. Whoever compares it must
// add the same 1.
void UserModel::SeeHeroFestival() { Change(mSeenHeroFestival) = RoundOf(Constant::Active_HeroScore) + 1; }

void UserModel::UpdateActiveHeroTaskInfo() {
    auto* points = mProps.Find(Constant::GachaPoints);
    for (auto& [id, task] : mActiveHeroTaskInfos) {
        auto* row = StaticDataInterface::Task->GetTask(id);
        // Points are compared as a running total and aren't spent. Without an entry for them no
        // task completes.
        if (!points || task.taskStatus != TaskStatus::Pending || !row || *points < row->CompleteNumber) continue;
        // The task shows exactly what it asked for, even if the player has more points. This
        // Change also covers the status set next.
        Change(task.times) = row->CompleteNumber;
        task.taskStatus = TaskStatus::Completed;
    }
}

void UserModel::AddActiveHeroTaskPoint(int64_t point) { UpdateProps(Constant::GachaPoints, point); }

void UserModel::ReceiveActiveHeroTaskReward(const std::string& taskID) {
    if (RoundOf(Constant::Active_HeroScore) < 0) return;
    ReceiveTask(mActiveHeroTaskInfos, taskID);
    // Any task not yet received holds the round back.
    bool isDone = std::ranges::all_of(mActiveHeroTaskInfos,
                                      [](auto& task) { return task.second.taskStatus == TaskStatus::Received; });
    // After the last round the received tasks stay in the list, because there is nothing to put in
    // their place.
    if (!isDone || StaticDataInterface::Task->GetActiveTaskByRound(mActiveHeroTaskRound + 1).empty()) return;
    // InitActiveHeroTaskInfo adds the next round only to an empty list.
    mActiveHeroTaskInfos.clear();
    InitActiveHeroTaskInfo();
}

// Lessons and tasks. GameFunction::ExecTaskEvent knows what an event means for each type of task; here the lists of the
// record advance.

#include "StaticData/StaticFleetLevel.h"
#include "StaticData/StaticTask.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Routes.h"
#include "core/Utils/Parse.h"
#include "core/helpers/Counts.h"
#include "model/UserModel.h"
#include "platform/DataAnalyticsManager.h"
#include "rules/Tasks.h"
#include "ui/ShowFinishedEffectComponent.h"

namespace {

// The row of a task that counts such an event, or null. Without a condition every one will do.
const Static_Task_t* FindTask(std::string_view id, int taskType, const std::string* condition = nullptr) {
    // A row with "-1" accepts whatever condition the event brings. Callers that pass no condition
    // read CompleteCondition themselves, as a level, a chapter or a type of cabin.
    auto* row = StaticDataInterface::Task->GetTask(id);
    if (!row || row->TaskType != taskType) return nullptr;
    return !condition || row->CompleteCondition == "-1" || row->CompleteCondition == *condition ? row : nullptr;
}

// Takes the new total, not an increment. With a goal of 10, a total of 7 is stored and the task
// stays pending; 12 is stored as 10 and completes it.
void Advance(TaskInfo& task, const Static_Task_t& row, int64_t times) {
    task.times = std::min<int64_t>(times, row.CompleteNumber);
    if (times >= row.CompleteNumber) task.taskStatus = TaskStatus::Completed;
}

// Calls step(task, row) for those that are still to be done and count such an event.
template <class F>
void ForPending(OrderedMap<std::string, TaskInfo>& tasks, int taskType, const std::string* condition, F step) {
    // Completed and received tasks are passed over, so a later and lower count can't take back
    // what was reached. Ids without a row are skipped too.
    for (auto& [id, task] : tasks)
        if (auto* row = task.taskStatus == TaskStatus::Pending ? FindTask(id, taskType, condition) : nullptr)
            step(task, *row);
}

// What a task measures may be good enough when it begins.
void MeasureAll(const std::vector<const Static_Task_t*>& rows) {
    for (auto* row : rows) GameFunction::ExecTaskEvent(TaskType(row->TaskType), 0, row->CompleteCondition);
}

}  // namespace

void UserModel::UpdateGuide(int groupID, int guideIndx) {
    Change(mGuideGroupID) = groupID;
    mGuideIndexID = guideIndx;
}

void UserModel::AddFinishedGuideGroupID(int groupID) { AddOnce(mFinishedGuideGroupList, groupID); }

// --- Any list

void UserModel::AddTasks(TaskInfos& tasks, const std::vector<const Static_Task_t*>& rows) {
    // Replaces the list: earlier tasks go together with their progress, and the new ones start at
    // 0.
    Change(tasks).clear();
    for (auto* row : rows) tasks.Add(row->ID, {row->ID, 0, TaskStatus::Pending});
}

// An id that isn't in the list changes nothing. Once received, a task is out of reach for
// ForPending, which takes pending ones.
void UserModel::ReceiveTask(TaskInfos& tasks, const std::string& taskID) {
    if (auto* task = Change(tasks.Find(taskID))) task->taskStatus = TaskStatus::Received;
}

// --- The main task

void UserModel::UpdateMainTaskByTimes(int taskType, const std::string& condition, int64_t addNumber) {
    // Turns the increment into a total: with 3 counted and 2 added, 5 is passed on. The checks of
    // the task and its condition are left to UpdateMainTaskByCount, which stores nothing if they
    // fail.
    UpdateMainTaskByCount(taskType, condition, Counts::Plus(mMainTaskTimes, addNumber));
}

void UserModel::UpdateMainTaskByCount(int taskType, const std::string& condition, int64_t number) {
    auto* row = FindTask(mMainTaskID, taskType, &condition);
    // A completed task waits for ReceiveMainTaskReward; without this check further events would
    // repeat the effect and the report to the analytics.
    if (!row || mMainTaskStatus == TaskStatus::Completed) return;
    // FinishMainTask stores the goal as the count and sends the refresh message itself.
    if (number >= row->CompleteNumber) return FinishMainTask(*row);
    Change(mMainTaskTimes) = number;
    MessageManager::Instance().EmitMessage(Constant::MSG_NOTIFY_REFRESH_MAIN_TASK);
}

void UserModel::UpdateMainTaskByGamelevel(int taskType, int gameLevel) {
    auto* row = FindTask(mMainTaskID, taskType);
    if (!row || mMainTaskStatus == TaskStatus::Completed) return;
    // The level has to be passed, not just reached: with a condition of "5", level 5 isn't enough
    // and level 6 finishes the task.
    if (Utils::IntParseByString(row->CompleteCondition) < gameLevel) FinishMainTask(*row);
}

void UserModel::FinishMainTask(const Static_Task_t& task) {
    Change(mMainTaskTimes) = task.CompleteNumber;
    mMainTaskStatus = TaskStatus::Completed;
    std::string description = StaticDataInterface::Task->GetDiscription(task.ID);
    if (ShowFinishedEffectComponent::Exists())
        ShowFinishedEffectComponent::Instance().ShowEffect(Translated("完成主线:") + description);
    DataAnalyticsManager::TaskMainThread(task.ID, description);
    MessageManager::Instance().EmitMessage(Constant::MSG_NOTIFY_REFRESH_MAIN_TASK);
}

void UserModel::ReceiveMainTaskReward() {
    auto* row = StaticDataInterface::Task->GetTask(mMainTaskID);
    if (!row) return;
    // Id, count and status have to be renewed before the next task is measured: while the status
    // is Completed, the updates of the main task return at once, and a goal that is met already
    // would go unnoticed.
    Change(mMainTaskID) = row->TaskNext;
    mMainTaskTimes = 0;
    mMainTaskStatus = TaskStatus::Pending;
    // After the last task the new id has no row. Nothing is measured then, and FindTask turns down
    // all later events.
    if (auto* next = StaticDataInterface::Task->GetTask(mMainTaskID)) MeasureAll({next});
    MessageManager::Instance().EmitMessage(Constant::MSG_NOTIFY_REFRESH_MAIN_TASK);
}

// --- The seven-day challenge

// Some tasks count only from their day on.
static bool IsOpenOnDay(const Static_Task_t& row, int day) {
    // With UnlockType 1, a task of day 3 is closed while the day index is 2 and open from 3 on.
    // Other types are open from the start.
    return row.UnlockType != 1 || StaticTask::GetChallengeDay(row.ID) <= day;
}

void UserModel::MeasureChallengeTasks() {
    std::vector<const Static_Task_t*> open;
    for (auto& [id, task] : mAllChallengeTaskInfos) {
        auto* row = StaticDataInterface::Task->GetTask(id);
        // The rows are collected first and measured after the loop, so that no event runs while
        // the list is being walked.
        if (row && task.taskStatus == TaskStatus::Pending && IsOpenOnDay(*row, mChallengeTaskDayIndex))
            open.push_back(row);
    }
    MeasureAll(open);
}

void UserModel::UpdateChallengeTaskInfoByTimes(int taskType, const std::string& condition, int64_t number) {
    ForPending(Change(mAllChallengeTaskInfos), taskType, &condition, [&](TaskInfo& task, auto& row) {
        // What happens before a task's day isn't counted and isn't made up for later.
        if (IsOpenOnDay(row, mChallengeTaskDayIndex)) Advance(task, row, Counts::Plus(task.times, number));
    });
}

void UserModel::UpdateChallengeTaskInfoByCount(int taskType, const std::string& condition, int64_t count) {
    ForPending(Change(mAllChallengeTaskInfos), taskType, &condition, [&](TaskInfo& task, auto& row) {
        if (!IsOpenOnDay(row, mChallengeTaskDayIndex)) return;
        Advance(task, row, count);
        // With a goal of 10 and a count of 15, Advance completes the task with 10 and this line
        // puts 15 back. The number then stays, as completed tasks get no more updates.
        task.times = count;  // shown as it is, also beyond the goal
    });
}

void UserModel::ReceiveChallengeTaskReward(const std::string& taskID) {
    // Serves two lists: an id that the challenge doesn't have is looked for among the tasks of the
    // fleet's level.
    ReceiveTask(mAllChallengeTaskInfos.contains(taskID) ? mAllChallengeTaskInfos : mFleetLevelTaskInfos, taskID);
}

void UserModel::ReceiveChallengeTaskRoundReward(const std::string& taskRewardID) {
    if (bool* taken = Change(mChallengeTaskRoundRewards.Find(taskRewardID))) *taken = true;
}

// --- The ship's next stage

void UserModel::UpdateShipStageTaskByGamelevel(int taskType) {
    ForPending(Change(mShipUpStageTaskInfo), taskType, nullptr, [&](TaskInfo& task, auto& row) {
        // The condition is a chapter that has to be unlocked, not passed: "5" is met as soon as
        // mUnlockChapterID is 5. The task's count isn't touched.
        if (Utils::IntParseByString(row.CompleteCondition) <= mUnlockChapterID) task.taskStatus = TaskStatus::Completed;
    });
}

void UserModel::UpdateShipStageTaskByShipBuild(int taskType) {
    ForPending(Change(mShipUpStageTaskInfo), taskType, nullptr, [&](TaskInfo& task, auto& row) {
        // Here the condition names the type of cabin and CompleteNumber the level it needs. A
        // cabin that isn't in the record leaves the task pending.
        auto* cabin = mShipBuildInfos.Find(ShipBuildType(Utils::IntParseByString(row.CompleteCondition)));
        if (cabin && cabin->buildLevel >= row.CompleteNumber) task.taskStatus = TaskStatus::Completed;
    });
}

// --- The fleet's level

void UserModel::InitFleetLevelTask() {
    // Cleared before the level is looked up, so a level without data leaves no tasks of the one
    // before.
    Change(mFleetLevelTaskInfos).clear();
    auto* level = StaticDataInterface::FleetLevel->GetFleetLevelData(mFleetLevel);
    if (!level) return;
    std::vector<const Static_Task_t*> rows;
    for (auto& id : Utils::ParseStrings(level->Task, ';'))
        if (auto* row = StaticDataInterface::Task->GetTask(id)) rows.push_back(row);
    // The list has to be filled before measuring, because the updates look for their tasks in it.
    AddTasks(mFleetLevelTaskInfos, rows);
    MeasureAll(rows);
}

// Adds to what each task has counted, while UpdateFleetTaskByCount replaces it with the given
// total.
void UserModel::UpdateFleetTaskByTimes(int taskType, const std::string& condition, int64_t number) {
    ForPending(Change(mFleetLevelTaskInfos), taskType, &condition,
               [&](TaskInfo& task, auto& row) { Advance(task, row, Counts::Plus(task.times, number)); });
}

void UserModel::UpdateFleetTaskByCount(int taskType, const std::string& condition, int64_t count) {
    ForPending(Change(mFleetLevelTaskInfos), taskType, &condition,
               [&](TaskInfo& task, auto& row) { Advance(task, row, count); });
}

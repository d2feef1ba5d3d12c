// While this activity runs, time spent aboard pays.

#include "StaticData/StaticOnlinePointTaskReward.h"
#include "StaticData/StaticTask.h"
#include "actions/Activities.h"
#include "core/Goods.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "core/Utils/Time.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Gifts.h"
#include "rules/Goods.h"
#include "ui/BaseDialog.h"
#include "ui/PointRewards.h"
#include "ui/RowList.h"
#include "ui/TaskRow.h"

// Pays for minutes spent online in two ways, through tasks with a minute threshold and through
// chests opened by points. Started lists the tasks with Sort and then runs ShowTime once a second,
// which rewrites both clocks but calls Refresh only when the whole minutes or the points differ
// from what was last shown. Refresh rebuilds rows and chests from UserModel in the order Sort left
// in mOnlineTaskDatas, so Sort has to run first. A claim goes out through ApiHelper and comes back
// to Refresh, never to Sort, so a claimed row stays where it is.
class OnlineRewardDialog : public BaseDialog {
  public:
    void Started() override;

    FIELDS(mActiveDownTime, mOnlineTime, mTasks, mPoints)

  private:
    // Integer division drops the remainder: 119 gives 1 and 120 gives 2, so a task that asks for 2
    // completes at 120.
    static int64_t Minutes() { return UserModel::Instance().mActiveDayOnLineTime / 60; }
    static int64_t Points() { return UserModel::Instance().PropCount(Constant::OnlineTimePoint); }
    static TaskStatus StatusOf(const Static_Task_t& task);
    void ShowTime();
    void Sort();
    void Refresh();

    Ref<Text> mActiveDownTime, mOnlineTime;
    RowList<TaskRow> mTasks;
    Ref<PointRewards> mPoints;
    std::vector<const Static_Task_t*> mOnlineTaskDatas;  // as they are listed
    int64_t mShownMinutes = 0, mShownPoints = 0;         // both go with the activity
};
COMPONENT(OnlineRewardDialog)

void OnlineRewardDialog::Started() {
    MessageManager::Hear(this, {Constant::MSG_NOTIFY_NEW_DAY}, [this] { Sort(); });
    mPoints->Init(On(this, [this](int chest) {
        // The chest number is an index into GetAllDatas, the same table from which Refresh builds
        // the chests, so neither place may filter or reorder it alone.
        ApiHelper::ReceiveActiveDayOnLinePointReward(
            StaticDataInterface::OnlinePointTaskReward->GetAllDatas().at(chest)->Id,
            GameFunction::ShowReceived(On(this, [this] { Refresh(); })));
    }));
    Sort();
    ShowTime();
    Every(1, [this] { ShowTime(); });
}

TaskStatus OnlineRewardDialog::StatusOf(const Static_Task_t& task) {
    // This has to come first, because a claimed task still meets its threshold and would otherwise
    // show as claimable again.
    if (std::ranges::count(UserModel::Instance().mReceiveActiveDayOnLineTaskReward, task.ID) > 0)
        return TaskStatus::Received;
    return Minutes() >= task.CompleteNumber ? TaskStatus::Completed : TaskStatus::Pending;
}

void OnlineRewardDialog::ShowTime() {
    mOnlineTime->SetText(Utils::GetTimeHMS(UserModel::Instance().mActiveDayOnLineTime));
    mActiveDownTime->SetText(GameFunction::GetActiveLeftText(Constant::Active_Online));
    if (Minutes() != mShownMinutes || Points() != mShownPoints) Refresh();
}

// What can be claimed comes first. A row keeps its place while the window is open.
void OnlineRewardDialog::Sort() {
    mOnlineTaskDatas.clear();
    auto tasks = StaticDataInterface::Task->GetTasksByKind(TaskKind::OnLine);
    // One pass per status keeps the table's order within each group.
    for (auto status : {TaskStatus::Completed, TaskStatus::Pending, TaskStatus::Received})
        for (auto* task : tasks)
            if (StatusOf(*task) == status) mOnlineTaskDatas.push_back(task);
    Refresh();
}

void OnlineRewardDialog::Refresh() {
    auto& player = UserModel::Instance();
    // Both figures are stored on each redraw, so the next tick of ShowTime compares with what is
    // really on screen.
    mShownMinutes = Minutes();
    mShownPoints = Points();
    std::vector<ListedTask> tasks;
    for (auto* task : mOnlineTaskDatas)
        tasks.push_back({task, mShownMinutes, StatusOf(*task), On(this, [this, task] {
                             ApiHelper::ReceiveActiveDayOnLineTaskReward(
                                 task->ID, GameFunction::ShowReceived(On(this, [this] { Refresh(); })));
                         })});
    mTasks.Show(std::move(tasks));

    std::vector<PointReward> chests;
    for (auto* row : StaticDataInterface::OnlinePointTaskReward->GetAllDatas())
        chests.push_back(ChestOf(*row, std::ranges::count(player.mReceiveActiveDayOnLinePointReward, row->Id) > 0));
    mPoints->Show(mShownPoints, chests);
}

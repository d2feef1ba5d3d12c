// The seven-day challenge: each day opens more tasks, their points open chests, and once all chests are taken a new
// week begins.

#include "DayTabItem.h"
#include "StaticData/StaticSevenDayTaskReward.h"
#include "StaticData/StaticTask.h"
#include "actions/Tasks.h"
#include "core/Goods.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/object/Register.h"
#include "engine/store/Archive.h"
#include "model/UserModel.h"
#include "rules/Goods.h"
#include "ui/BaseDialog.h"
#include "ui/PointRewards.h"
#include "ui/RowList.h"
#include "ui/TaskRow.h"

// Shows the tasks of one chosen day and the chests of the whole round. ShowDay fixes which task
// ids are listed and in what order, and Refresh then redraws them with current progress without
// reordering. Claims, the red dot message and a one-second check lead to Refresh, while a new day
// or a tap on another tab leads to ShowDay. mShownTasks and mShownChests hold the ids behind the
// rows and chests on screen, and TakeChest depends on the latter to turn a position into an id.
class SevenDayTaskDialog : public BaseDialog {
  public:
    void Started() override;

    FIELDS(mDayTabItems, mTasks, mPoints)

  private:
    void ShowDay(int day);
    void Refresh();
    void TakeChest(int chest);

    std::vector<Ref<DayTabItem>> mDayTabItems;  // seven
    RowList<TaskRow> mTasks;
    Ref<PointRewards> mPoints;
    int mCurChooseDay = 0;
    std::vector<std::string> mShownTasks, mShownChests;
    std::string mShownProgress;  // of all days' tasks
};
COMPONENT(SevenDayTaskDialog)

void SevenDayTaskDialog::Started() {
    auto showToday = [this] { ShowDay(UserModel::Instance().mChallengeTaskDayIndex); };
    MessageManager::Hear(this, {Constant::MSG_NOTIFY_NEW_DAY}, showToday);
    MessageManager::Hear(this, {Constant::MSG_NOTIFY_REFRESH_TABREDOBJ_SEVENTASK}, [this] { Refresh(); });
    // The counter is raised before use, so the first tab gets day 1 and the seventh day 7.
    int day = 0;
    for (auto& tab : mDayTabItems)
        tab->Init(++day, On(this, [this](int chosen) {
            // A tap on the day already shown is ignored, since ShowDay would sort the rows again
            // under the player's finger.
            if (chosen != mCurChooseDay) ShowDay(chosen);
        }));
    mPoints->Init(On(this, [this](int chest) { TakeChest(chest); }));
    showToday();
    // The crew gets tasks done meanwhile.
    Every(1, [this] {
        // Comparing the saved form of all tasks catches a change in any of them, also on days not
        // shown, whose tabs may need a red dot.
        if (mShownProgress != engine::Save(UserModel::Instance().mAllChallengeTaskInfos)) Refresh();
    });
}

// What can be claimed comes first. A row keeps its place as long as the day is shown.
void SevenDayTaskDialog::ShowDay(int day) {
    // The exchange stores the new day and hands back the old one. Going from 2 to 3 scrolls to the
    // top, while showing 3 again keeps the scroll position.
    bool isOther = day != std::exchange(mCurChooseDay, day);
    mShownTasks.clear();
    for (auto status : {TaskStatus::Completed, TaskStatus::Pending, TaskStatus::Received})
        for (auto& [id, task] : UserModel::Instance().mAllChallengeTaskInfos)
            if (task.taskStatus == status && StaticTask::GetChallengeDay(id) == day &&
                StaticDataInterface::Task->GetTask(id))
                mShownTasks.push_back(id);
    Refresh();
    if (isOther) mTasks.ScrollTo(0);
}

void SevenDayTaskDialog::Refresh() {
    auto& player = UserModel::Instance();
    mShownProgress = engine::Save(player.mAllChallengeTaskInfos);
    for (auto& tab : mDayTabItems) tab->Refresh(mCurChooseDay);

    std::vector<ListedTask> tasks;
    for (auto& id : mShownTasks) {
        auto& task = player.mAllChallengeTaskInfos.at(id);
        tasks.push_back({StaticDataInterface::Task->GetTask(id), task.times, task.taskStatus, On(this, [this, id] {
                             ApiHelper::ReceiveChallengeTaskReward(
                                 id, GameFunction::ShowReceived(On(this, [this] { Refresh(); })));
                         })});
    }
    mTasks.Show(std::move(tasks));

    std::vector<PointReward> chests;
    mShownChests.clear();
    for (auto& [id, isTaken] : player.mChallengeTaskRoundRewards)
        if (auto* row = StaticDataInterface::SevenDayTaskReward->GetSevenTaskReward(id)) {
            // Chest and id are added together, so position n means the same in both lists even
            // when a reward without a table row is left out.
            chests.push_back(ChestOf(*row, isTaken));
            mShownChests.push_back(id);
        }
    // Points beyond the last chest are cut off: with the last chest at 100, a player who has 130
    // is shown 100. This counts on the last chest being the dearest.
    int64_t most = chests.empty() ? 0 : chests.back().points;
    mPoints->Show(std::min(player.PropCount(Constant::ChallengeTaskRewardPoint), most), chests);
}

void SevenDayTaskDialog::TakeChest(int chest) {
    ApiHelper::ReceiveChallengeTaskRoundReward(mShownChests.at(chest),
                                               GameFunction::ShowReceived(On(this, [this] { Refresh(); })));
}

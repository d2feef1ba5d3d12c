// The festival's tasks, one round after the other.

#include "RecruitPage.h"
#include "StaticData/StaticTask.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Activities.h"
#include "core/Goods.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Goods.h"
#include "ui/RowList.h"
#include "ui/TaskRow.h"

// Keeps no copy of the tasks: each Refresh builds the rows anew from the player's record.
class RecruitActivityTaskDialog : public RecruitPage {
  public:
    void Refresh() override;
    FIELDS(mRound, mTasks)

  private:
    Ref<Text> mRound;
    RowList<TaskRow> mTasks;
};
COMPONENT(RecruitActivityTaskDialog)

// What can be collected comes first.
void RecruitActivityTaskDialog::Refresh() {
    auto& player = UserModel::Instance();
    auto& table = StaticDataInterface::Task;
    mRound->SetText(Translated("当前轮数：{round}/{rounds}",
                               {{"round", player.mActiveHeroTaskRound}, {"rounds", table->GetActiveTaskMaxRound()}}));
    std::vector<ListedTask> tasks;
    // One pass through the record for each status, which groups the tasks and keeps the record's
    // order within a group. If A is pending, B completed, C received and D completed, the list
    // reads B, D, A, C. Tasks without a row in the table are left out. The same points are given
    // to every row as its progress.
    for (auto status : {TaskStatus::Completed, TaskStatus::Pending, TaskStatus::Received})
        for (auto& [id, task] : player.mActiveHeroTaskInfos)
            if (auto* row = task.taskStatus == status ? table->GetTask(id) : nullptr)
                tasks.push_back({row, player.PropCount(Constant::GachaPoints), status, On(this, [this, id = id] {
                                     // The id is captured as a copy, because the answer comes long
                                     // after the loop. The Refresh that follows sorts the task
                                     // into its new group.
                                     ApiHelper::ReceiveActiveHeroTaskReward(
                                         id, GameFunction::ShowReceived(On(this, [this] { Refresh(); })));
                                 })});
    mTasks.Show(std::move(tasks));
}

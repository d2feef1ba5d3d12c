// The main task with its rewards, and the way to where it is done.

#include "MainTaskPanel.h"
#include "StaticData/StaticProp.h"
#include "actions/Tasks.h"
#include "core/GameSettings.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Goods.h"
#include "rules/TaskJump.h"
#include "rules/Tasks.h"
#include "ui/DialogManager.h"
#include "ui/GoodsItem.h"

// Init sets mTaskData, and Go and GMButtonClick read it without a check, so Started has to run
// Init first. When no task is left, Init closes the dialog.
class MainTaskDialog : public MainTaskPanel {
  public:
    void Started() override;
    void Go();
    void Receive();
    void GMButtonClick();  // for developers

    FIELDS(mGoObj, mReceiveObj, mGoodsItems)
    HANDLERS(Go, Receive, GMButtonClick)

  private:
    void Init();

    Ref<Object> mGoObj, mReceiveObj;
    std::vector<Ref<GoodsItem>> mGoodsItems;
    const Static_Task_t* mTaskData = nullptr;
};
COMPONENT(MainTaskDialog)

namespace {
// Goods other than props are shown without a lookup. A prop needs a row in the table, and its
// IsShowReward decides: 0 lets it through, 1 keeps it out.
bool IsShownAsReward(const GoodsInfo& goods) {
    if (goods.type != GoodsType::Props) return true;
    auto* prop = StaticDataInterface::Props->GetProps(goods.ID);
    return prop && prop->IsShowReward <= 0;
}
}  // namespace

void MainTaskDialog::Started() {
    MessageManager::Hear(this, {Constant::MSG_NOTIFY_REFRESH_MAIN_TASK}, [this] {
        if (!GetDestroy()) Init();
    });
    Init();
}

void MainTaskDialog::Init() {
    mTaskData = ShowMainTask();
    if (!mTaskData) {
        DialogManager::Instance().DestroyDialog(this);
        return;
    }
    bool isCompleted = UserModel::Instance().mMainTaskStatus == TaskStatus::Completed;
    mReceiveObj->SetActive(isCompleted);
    mGoObj->SetActive(!isCompleted);
    auto rewards = GameFunction::PreviewGoods(
        ApiHelper::GoodsOf(mTaskData->RewardTypes, mTaskData->RewardIDs, mTaskData->RewardCounts));
    // Slot and reward share the index, so a hidden reward leaves its slot empty: of three rewards
    // with the second hidden, slots 0 and 2 show. Rewards beyond the last slot are not drawn.
    for (size_t i = 0; i < mGoodsItems.size(); ++i) {
        bool isShown = i < rewards.size() && IsShownAsReward(rewards[i]);
        mGoodsItems[i]->object->Parent()->SetActive(isShown);
        if (isShown) mGoodsItems[i]->Init(rewards[i], true);
    }
}

void MainTaskDialog::Go() {
    if (GetDestroy()) return;
    // The dialog is closed by the callback given to TaskJump, not by this method itself.
    GameFunction::TaskJump(mTaskData->ID, On(this, [this] { DialogManager::Instance().DestroyDialog(this); }));
}

void MainTaskDialog::Receive() {
    if (GetDestroy()) return;
    ApiHelper::ReceiveGuideTaskReward(On(this, [](int error, const GoodsList& received) {
        // After an error nothing is announced and no reward dialog opens; this dialog stays as it
        // is.
        if (error) return;
        ApiHelper::Announce(Constant::MSG_NOTIFY_FINISH_MAINTASK);
        GameFunction::OpenRewardDialog(received);
    }));
}

void MainTaskDialog::GMButtonClick() {
    if (!GameSettings::Instance().GM_TOOL_ENBALE) return;
    // Reports the full CompleteNumber in a single event instead of playing the task through.
    GameFunction::ExecTaskEvent(TaskType(mTaskData->TaskType), mTaskData->CompleteNumber, mTaskData->CompleteCondition);
    ApiHelper::Tip("完成一次任务，仅GM版本有");
    Init();
}

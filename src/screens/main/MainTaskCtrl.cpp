// The main task on the home screen. A tap opens it.

#include "MainTaskPanel.h"
#include "StaticData/StaticProp.h"
#include "actions/Goods.h"
#include "core/Dialogs.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Goods.h"
#include "rules/Numbers.h"
#include "ui/DialogManager.h"
#include "ui/UnityHelper.h"

// MainTaskPanel fills in description, count, bar and icon; this class adds the completion mark and
// a preview of the first reward. Init redraws it all, at the start and on either message.
class MainTaskCtrl : public MainTaskPanel {
  public:
    void Started() override {
        // The language counts too, because the description is text set from code and has to be
        // fetched again.
        MessageManager::Hear(this, {Constant::MSG_NOTIFY_REFRESH_MAIN_TASK, Constant::MSG_CHANGE_LANGUAGE},
                             [this] { Init(); });
        Init();
    }
    void ButtonClick() { DialogManager::Instance().CreateDialog(Constant::MainTaskDialog); }
    FIELDS(mCompleteObj, mRewardIcon, mRewardCount)
    HANDLERS(ButtonClick)

  private:
    void Init();

    Ref<Object> mCompleteObj;
    Ref<Image> mRewardIcon;  // the first of them
    Ref<Text> mRewardCount;
};
COMPONENT(MainTaskCtrl)

void MainTaskCtrl::Init() {
    auto* task = ShowMainTask();
    // Hides the whole component; the rest needs a task row to read.
    if (!task) return SetActive(false);
    mCompleteObj->SetActive(UserModel::Instance().mMainTaskStatus == TaskStatus::Completed);
    auto rewards =
        GameFunction::PreviewGoods(ApiHelper::GoodsOf(task->RewardTypes, task->RewardIDs, task->RewardCounts));
    // An empty list and an ID that the props table does not know both give null, which hides icon
    // and count together.
    auto* prop = rewards.empty() ? nullptr : StaticDataInterface::Props->GetProps(rewards[0].ID);
    mRewardIcon->SetActive(prop);
    mRewardCount->SetActive(prop);
    if (!prop) return;
    UnityHelper::UpdateSprite("Common/ImageRes/PropIcons/" + prop->SmallIcon + ".png", mRewardIcon);
    mRewardCount->SetText(GameFunction::GetScienceNumber(rewards[0].count));
}

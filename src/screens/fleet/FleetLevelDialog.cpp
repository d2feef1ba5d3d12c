// What the fleet may do at its level, and what has to be done for the next one.

#include "StaticData/StaticFleetLevel.h"
#include "StaticData/StaticTask.h"
#include "actions/Fleet.h"
#include "actions/Tasks.h"
#include "core/Dialogs.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/controls/Button.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Fleet.h"
#include "rules/Goods.h"
#include "scene/BattleScene.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/GoodsItem.h"
#include "ui/RowList.h"
#include "ui/TaskRow.h"

// One task of the current fleet level. Show joins the static task with the player's progress and
// runs again once the reward has been received, so the row then shows the new status.
class FleetLevelTaskItem : public Component {
  public:
    void Show(const Static_Task_t* task);
    FIELDS(mRow)

  private:
    Ref<TaskRow> mRow;
};
COMPONENT(FleetLevelTaskItem)

class FleetLevelDialog : public BaseDialog {
  public:
    void Started() override {
        // Either message runs Init again, which rebuilds the whole window from the model.
        MessageManager::Hear(
            this, {Constant::MSG_NOTIFY_REFRESH_TABREDOBJ_SEVENTASK, Constant::MSG_NOTFY_REFRESH_BUILD_FLEET_COUNT},
            [this] { Init(); });
        Init();
    }
    void LevelUp();
    void HandBook() { DialogManager::Instance().CreateDialog(Constant::FleetHandBookDialog); }
    FIELDS(mTextFleetLevel, mTextNextLevel, mTextSorce, mTextSlotCount, mTextNextSlotCount, mTextMaxLevel,
           mTextNextMaxLevel, mGoodsItemList, mTasks, mLevelUp, mNextObjs, mMaxLevelObj)
    HANDLERS(LevelUp, HandBook)

  private:
    void Init();

    Ref<Text> mTextFleetLevel, mTextSlotCount, mTextMaxLevel;
    Ref<Text> mTextNextLevel, mTextNextSlotCount, mTextNextMaxLevel;  // each in a row that shows if it differs
    Ref<Text> mTextSorce;
    std::vector<Ref<GoodsItem>> mGoodsItemList;
    RowList<FleetLevelTaskItem> mTasks;
    Ref<Button> mLevelUp;
    std::vector<Ref<Object>> mNextObjs;  // what only makes sense below the highest level
    Ref<Object> mMaxLevelObj;
};
COMPONENT(FleetLevelDialog)

// --- A task

void FleetLevelTaskItem::Show(const Static_Task_t* task) {
    object->name = task->ID;
    auto* progress = UserModel::Instance().mFleetLevelTaskInfos.Find(task->ID);
    // The list is built from the progress records, but a reward can be answered after they have
    // been replaced. The row then stays as it was.
    if (!progress) return;  // the level has risen meanwhile
    mRow->Show({task, progress->times, progress->taskStatus, On(this, [this, task] {
                    ApiHelper::ReceiveChallengeTaskReward(
                        task->ID, GameFunction::ShowReceived(On(this, [this, task] { Show(task); })));
                })});
}

// --- The window

static void ShowNext(const Ref<Text>& text, const Ref<Text>& now, const std::string& next) {
    text->SetText(next);
    text->object->Parent()->SetActive(next != now->GetText());
}

void FleetLevelDialog::Init() {
    auto& player = UserModel::Instance();
    auto& levels = *StaticDataInterface::FleetLevel;
    int level = player.mFleetLevel;
    auto* row = levels.GetFleetLevelData(level);
    if (!row) return LogError(fmt::format("不存在的舰船等级{}", level));
    bool isMax = levels.FleetLevelIsMax(level);
    // At the highest level the current row stands in for the next, so each comparison comes out
    // equal and all three rows of the next level are hidden.
    auto* next = isMax ? row : levels.GetFleetLevelData(level + 1);
    mTextFleetLevel->SetText(std::to_string(level));
    ShowNext(mTextNextLevel, mTextFleetLevel, std::to_string(next->Level));
    mTextSlotCount->SetText(std::to_string(row->SlotCount));
    ShowNext(mTextNextSlotCount, mTextSlotCount, std::to_string(next->SlotCount));
    mTextMaxLevel->SetText(fmt::format("Lv.{}", row->MaxLevel));
    ShowNext(mTextNextMaxLevel, mTextMaxLevel, fmt::format("Lv.{}", next->MaxLevel));
    int64_t score = GameFunction::GetFleetShipTotalScore();
    mTextSorce->SetText(std::to_string(score));
    // A fleet without a score hides the whole row instead of showing 0.
    mTextSorce->object->Parent()->SetActive(score > 0);

    for (auto& part : mNextObjs) part->SetActive(!isMax);
    mMaxLevelObj->SetActive(isMax);
    // Rewards, tasks and the button belong to the way to the next level; at the highest one they
    // are hidden above and need no filling.
    if (isMax) return;
    // The rewards come from the row of the current level, not from that of the next.
    ShowGoods(mGoodsItemList, GameFunction::GetGoodsInfo(row->RewardTypes, row->RewardIDs, row->RewardCounts));
    std::vector<const Static_Task_t*> tasks;
    for (auto& [id, task] : player.mFleetLevelTaskInfos) {
        // A task in the player's record without a static row is logged and left out, and the
        // others still appear.
        if (auto* found = StaticDataInterface::Task->GetTask(id))
            tasks.push_back(found);
        else
            LogError("不存在的" + id);
    }
    mTasks.highest = 700;
    mTasks.Show(std::move(tasks));
    // The colour only tells whether the tasks are done; LevelUp does not test them itself and goes
    // by the error in the answer.
    mLevelUp->SetStyle(GameFunction::FleetLevelTaskIsComplete() ? "green" : "grey");
}

// Nothing here changes before the answer arrives, and an error leaves the window as it is. After a
// success the discoveries open with the goods received, this window is filled again for the new
// level, and then the other screens are told.
void FleetLevelDialog::LevelUp() {
    ApiHelper::FleetUpLevel(On(this, [this](int error, const GoodsList& received) {
        if (error) return;
        DialogManager::Instance().CreateDialog("Dialog/NewDiscoveriesDialog/FleetNewDiscoveriesDialog.prefab",
                                               {{"FleetNewDiscoveriesDialog", received}});
        ApiHelper::Tip("升级成功");
        Init();
        ApiHelper::Announce(Constant::MSG_NOTIFY_REFRESH_FLEET, Parameters{});
        ApiHelper::Announce(Constant::MSG_NOTIFY_CHANGE_FLEET_LEVEL, Parameters{});
        // The window can also be open without a battle scene, so its existence is tested before
        // the instance is used.
        if (BattleScene::Exists()) BattleScene::Instance().SetShipFleetCameraMsg();
    }));
}

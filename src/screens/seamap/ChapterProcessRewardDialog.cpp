// The chests for getting as far as a chapter, all in a list.

#include "StaticData/StaticChapter.h"
#include "StaticData/StaticChapterProgressReward.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Rewards.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Goods.h"
#include "ui/BaseDialog.h"
#include "ui/RowList.h"
#include "ui/TaskRow.h"

// Lists the rewards for chapter progress and lets the player claim them from their rows. A row's
// status isn't stored but worked out from the player's model: with chapter 5 unlocked, a reward
// for chapter 6 is Pending, and one for chapter 5 is Completed until its Id is among the received
// ones, then Received. The dialog uses it to choose where the list starts, and each row to draw
// itself, again after a claim.
static TaskStatus StatusOf(const Static_ChapterProgressReward_t& reward) {
    auto& player = UserModel::Instance();
    if (player.mUnlockChapterID < reward.ChapterID) return TaskStatus::Pending;
    bool isReceived = std::ranges::count(player.mChapterProcessRewardIDs, reward.Id) > 0;
    return isReceived ? TaskStatus::Received : TaskStatus::Completed;
}

class ChapterProcessRewardItem : public Component {
  public:
    void Show(const Static_ChapterProgressReward_t* reward);
    FIELDS(mRow)

  private:
    Ref<TaskRow> mRow;
};
COMPONENT(ChapterProcessRewardItem)

class ChapterProcessRewardDialog : public BaseDialog {
  public:
    void Started() override {
        mRewards.Show(StaticDataInterface::ChapterProgressReward->GetAllData());
        // Pending counts as not received, so once all reached rewards are claimed the list starts
        // at the next one to come.
        mRewards.ScrollToFirst([](auto* reward) { return StatusOf(*reward) != TaskStatus::Received; });
    }
    FIELDS(mRewards)

  private:
    RowList<ChapterProcessRewardItem> mRewards;
};
COMPONENT(ChapterProcessRewardDialog)

void ChapterProcessRewardItem::Show(const Static_ChapterProgressReward_t* reward) {
    auto* chapter = StaticDataInterface::Chapter->Find(reward->ChapterID);
    // The callbacks keep the bare pointer, so the reward must outlive the row.
    mRow->Init({}, On(this, [this, reward] {
                   ApiHelper::ReceiveChapterReward(
                       reward->Id, GameFunction::ShowReceived(On(this, [this, reward] { Show(reward); })));
               }));
    mRow->Show(chapter
                   ? Translated("第{chapter}章-{name}", {{"chapter", chapter->Id}, {"name", Translated(chapter->Name)}})
                   : Translated("所有海域都已肃清"),  // beyond the last one
               GameFunction::GetGoodsInfo(reward->RewardTypes, reward->RewardIDs, reward->RewardCounts),
               UserModel::Instance().mUnlockChapterID, reward->ChapterID, StatusOf(*reward));
}

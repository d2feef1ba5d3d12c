// The chests for getting as far as a chapter, all in a list.

#include "StaticData/StaticChapter.h"
#include "StaticData/StaticChapterProgressReward.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Rewards.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Goods.h"
#include "ui/BaseDialog.h"
#include "ui/GoodsItem.h"
#include "ui/RowList.h"

class ChapterProcessRewardItem : public Component {
  public:
    void Show(const Static_ChapterProgressReward_t* reward);
    void Receive();

    FIELDS(mTitleText, mNoFinishedObj, mCanGetRewardObj, mHaveGetRewardObj, mGoodItems)
    HANDLERS(Receive)

  private:
    void RefreshState();

    Ref<Text> mTitleText;
    Ref<Object> mNoFinishedObj, mCanGetRewardObj, mHaveGetRewardObj;  // one of them shows
    std::vector<Ref<GoodsItem>> mGoodItems;
    const Static_ChapterProgressReward_t* mReward = nullptr;
};
COMPONENT(ChapterProcessRewardItem)

class ChapterProcessRewardDialog : public BaseDialog {
  public:
    void Started() override { mRewards.Show(StaticDataInterface::ChapterProgressReward->GetAllData()); }
    FIELDS(mRewards)

  private:
    RowList<ChapterProcessRewardItem> mRewards;
};
COMPONENT(ChapterProcessRewardDialog)

void ChapterProcessRewardItem::Show(const Static_ChapterProgressReward_t* reward) {
    mReward = reward;
    auto* chapter = StaticDataInterface::Chapter->Find(reward->ChapterID);
    mTitleText->SetText(
        chapter ? Translated("第{chapter}章-{name}", {{"chapter", chapter->Id}, {"name", Translated(chapter->Name)}})
                : Translated("所有海域都已肃清"));  // beyond the last one
    ShowGoods(mGoodItems, GameFunction::GetGoodsInfo(reward->RewardTypes, reward->RewardIDs, reward->RewardCounts));
    RefreshState();
}

void ChapterProcessRewardItem::RefreshState() {
    auto& player = UserModel::Instance();
    bool isReached = player.mUnlockChapterID >= mReward->ChapterID;
    bool isReceived = std::ranges::count(player.mChapterProcessRewardIDs, mReward->Id) > 0;
    mNoFinishedObj->SetActive(!isReached);
    mCanGetRewardObj->SetActive(isReached && !isReceived);
    mHaveGetRewardObj->SetActive(isReached && isReceived);
}

void ChapterProcessRewardItem::Receive() {
    ApiHelper::ReceiveChapterReward(mReward->Id, GameFunction::ShowReceived(On(this, [this] { RefreshState(); })));
}

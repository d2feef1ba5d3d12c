// Gifts for all advertisements that the player has ever watched: the next one, and those after it.

#include "StaticData/StaticAdsAssistance.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Ads.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "core/Utils/Parse.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Gifts.h"
#include "rules/Goods.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/GoodsItem.h"

using StaticDataInterface::AdsAssistance;

// The step keeps its reward as three strings split at ';', and only the first entry of each is
// shown: a RewardsCount of "5;10" puts 5 in the cell. If one of the three yields no entry, the
// cell is left as it was.
static void ShowStep(const Static_AdsAssistance_t& step, const Ref<GoodsItem>& cell) {
    auto types = Utils::ParseIntStrings(step.RewardTypes, ';');
    auto ids = Utils::ParseStrings(step.RewardIDs, ';');
    auto counts = Utils::ParseLongStrings(step.RewardsCount, ';');
    if (types.empty() || ids.empty() || counts.empty()) return;
    ShowGoods({cell}, GameFunction::PreviewGoods({{GoodsType(types[0]), ids[0], counts[0]}}));
}

// The next gift.
class GetPropsDialog : public Component {
  public:
    void Init();
    // Nothing is redrawn here. The row changes when AdsAssistanceDialog hears its message and runs
    // Init again.
    void IssueReward() { ApiHelper::ReceiveAdsAssistanceTimes(GameFunction::ShowReceived()); }
    FIELDS(mGoods, mTimes, mGetProps)
    HANDLERS(IssueReward)

  private:
    Ref<GoodsItem> mGoods;
    Ref<Text> mTimes;       // advertisements that are missing
    Ref<Object> mGetProps;  // it can be taken
};
COMPONENT(GetPropsDialog)

void GetPropsDialog::Init() {
    auto& player = UserModel::Instance();
    // Two counters are at work: the one for rewards received picks the step, while the one for
    // advertisements watched, read below, tells how far away it is.
    auto* next = AdsAssistance->GetNextTimesReward(player.mReceiveAdsAsstanceTimes);
    // A null step hides the whole row, which is how it looks once no further reward is found.
    SetActive(next);
    if (!next) return;
    ShowStep(*next, mGoods);
    // AdsID doubles as the number of advertisements that the step asks for. With AdsID 20 and 17
    // watched, 3 are missing and mGetProps stays hidden. With 23 watched the result is -3, so
    // mGetProps shows and the text reads "20/20", not "23/20".
    int missing = next->AdsID - player.mAdsAsstanceTimes;
    mGetProps->SetActive(missing <= 0);
    mTimes->SetText(missing > 0 ? Translated("还差{count}段视频", {{"count", missing}})
                                : fmt::format("{0}/{0}", next->AdsID));
}

class AdsAssistanceItem : public Component {
  public:
    void Show(const Static_AdsAssistance_t& step) {
        ShowStep(step, mGoods);
        mTimes->SetText(std::to_string(step.AdsID));
    }
    FIELDS(mGoods, mTimes)

  private:
    Ref<GoodsItem> mGoods;
    Ref<Text> mTimes;
};
COMPONENT(AdsAssistanceItem)

class AdsAssistanceDialog : public BaseDialog {
  public:
    void Started() override {
        // The message only brings later changes, so the first picture needs the direct call to
        // Refresh that follows.
        MessageManager::Hear(this, {Constant::MSG_NOTIFY_CHECK_ADS_ASSISTANCE_RED}, [this] { Refresh(); });
        Refresh();
    }
    void GoToPrivilege() { GameFunction::OpenPrivileges(); }
    FIELDS(mGetProps, mAhead, mGoodsItems)
    HANDLERS(GoToPrivilege)

  private:
    void Refresh();

    Ref<GetPropsDialog> mGetProps;
    Ref<Object> mAhead;
    std::vector<Ref<AdsAssistanceItem>> mGoodsItems;
};
COMPONENT(AdsAssistanceDialog)

void AdsAssistanceDialog::Refresh() {
    mGetProps->Init();
    // The number of cells laid out in the dialog is the most steps that are asked for, and fewer
    // may come back.
    auto ahead =
        AdsAssistance->GetNextTimesShowReward(UserModel::Instance().mReceiveAdsAsstanceTimes, int(mGoodsItems.size()));
    mAhead->SetActive(!ahead.empty());
    for (size_t i = 0; i < mGoodsItems.size(); ++i) {
        // Cells without a step are hidden, and the second test keeps ahead[i] within its range:
        // with 4 cells and 2 steps, cells 2 and 3 disappear.
        mGoodsItems[i]->SetActive(i < ahead.size());
        if (i < ahead.size()) mGoodsItems[i]->Show(*ahead[i]);
    }
}

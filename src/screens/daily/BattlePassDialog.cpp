// The captain's pass: every chapter that is won pays, and pays more to who holds the pass.

#include "BattlePassItem.h"
#include "StaticData/StaticBattlePass.h"
#include "StaticData/StaticPayShop.h"
#include "actions/Gifts.h"
#include "actions/Shop.h"
#include "core/Goods.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/controls/Button.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Gifts.h"
#include "rules/Goods.h"
#include "screens/shop/OfferLook.h"
#include "ui/BaseDialog.h"
#include "ui/GoodsItem.h"
#include "ui/RowList.h"

// Started fills what stays the same; Refresh redraws what a reward or the purchase changes. A
// reward taken from a single cell redraws its own row, so here only the button for taking
// everything has to follow.
class BattlePassDialog : public BaseDialog {
  public:
    void Started() override;
    void ButtonClick(std::string parameter);

    FIELDS(mOffer, mShowGoodsItemCtrl, mChapters, mScrollRectComponent, mCollectAll)
    HANDLERS(ButtonClick)

  private:
    void Refresh();
    void ShowCollectAll();
    void ScrollToReward();

    Ref<OfferLook> mOffer;  // gone once the pass is bought
    Ref<GoodsItem> mShowGoodsItemCtrl;
    RowList<BattlePassItem> mChapters;
    Ref<ScrollView> mScrollRectComponent;
    Ref<Button> mCollectAll;
};
COMPONENT(BattlePassDialog)

void BattlePassDialog::Started() {
    // The offer may be missing from the shop table; it is then left unfilled.
    if (auto* offer = StaticDataInterface::PayShop->GetPayShop(Constant::BattlePassVIP)) mOffer->Show(*offer);
    mShowGoodsItemCtrl->InitProp("SkipBattle", 1, true);
    mShowGoodsItemCtrl->PropHideCount();
    mShowGoodsItemCtrl->Light(true);
    // A gap would break the line that the rows draw from chapter to chapter.
    mChapters.gap = 0;
    Refresh();
    // Each reward can also be taken by itself.
    MessageManager::Hear(this, {Constant::MSG_UPDATE_PROPS}, [this] { ShowCollectAll(); });
    // The list has its size a frame later.
    After(0, [this] { ScrollToReward(); });
}

void BattlePassDialog::Refresh() {
    mOffer->SetActive(!GameFunction::IsBuyBattlePassReward());
    mChapters.Show(StaticDataInterface::BattlePass->Rows());
    ShowCollectAll();
}

void BattlePassDialog::ShowCollectAll() {
    mCollectAll->SetStyle(GameFunction::IsHaveAvailableForCollection() ? "green" : "grey");
}

void BattlePassDialog::ScrollToReward() {
    // With nothing to collect (-1) the list goes to the chapter the player has reached.
    int chapter = GameFunction::FindAvailableForCollectionIndex();
    if (chapter == -1) chapter = UserModel::Instance().mUnlockChapterID;
    float all = mScrollRectComponent->content->AsPanel()->Size().y;
    float hidden = all - mScrollRectComponent->ViewSize().y;
    // Takes rows of equal height and chapters counted from 1. With 20 rows, 2000 high in a view of
    // 500, 1500 are hidden; chapter 7 has 600 above it, so the position is 1 - 600 / 1500 = 0.6,
    // where 1 is the top. Chapter 20 would fall below 0 and is held at the bottom. A list that
    // fits stays at the top, which also avoids dividing by zero.
    float above = all * float(chapter - 1) / float(StaticDataInterface::BattlePass->Rows().size());
    mScrollRectComponent->SetNormalisedPosition({0, hidden > 0 ? std::max(0.f, 1 - above / hidden) : 1});
}

void BattlePassDialog::ButtonClick(std::string parameter) {
    // Both actions end in Refresh, since buying the pass changes the offer and the cells alike.
    auto received = GameFunction::ShowReceived(On(this, [this] { Refresh(); }));
    if (parameter == "rewardAll") ApiHelper::ReceiveBattlePassReward(received);
    if (parameter == "buyVip") ApiHelper::PurchaseShopGoods(Constant::BattlePassVIP, received);
}

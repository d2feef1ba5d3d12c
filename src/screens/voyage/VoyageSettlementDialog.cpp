// The hold is unloaded: each find is opened and shows what was in it.

#include <algorithm>

#include "SailEventDialog.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Salvage.h"
#include "core/Routes.h"
#include "engine/animation/Rig.h"
#include "engine/controls/ScrollView.h"
#include "engine/object/Object.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/SailRoute.h"
#include "ui/DialogManager.h"
#include "ui/GoodsItem.h"

// Shows the salvaged finds as closed cells and opens them one after another once the goods arrive.
// Started creates a cell for each find, ReceiveGoods asks for the contents, and the Reveal task
// pairs answer and cells by index while ShowRow scrolls along. Skip shortens the pauses of a task
// already running through the shared mWaitTime.
class VoyageItem : public Component {
  public:
    void Reveal(const GoodsInfo& goods) {
        mVoyageSk->SetActive(true);
        // The animation plays once and then hides itself. The goods are set right away, so they
        // are already in place when it ends.
        mVoyageSk->Play(0, "animation", false, On(this, [this] { mVoyageSk->SetActive(false); }));
        mGoodsItem->Init(goods, true);
    }
    FIELDS(mGoodsItem, mVoyageSk)

    Ref<GoodsItem> mGoodsItem;

  private:
    Ref<Rig> mVoyageSk;
};
COMPONENT(VoyageItem)

class VoyageSettlementDialog : public SailEventDialog {
  public:
    void Started() override;
    void GetRewardBtn();
    void Skip();
    void ButtonClick();

    FIELDS(mDistanceTxt, mVoyageItemPrb, mParent, mScrollView, mNoHaveSalvage, mOpenBtn, mEndBtn, mSkipBtn, mWaitTime)
    HANDLERS(GetRewardBtn, Skip, ButtonClick)

  private:
    void ReceiveGoods();
    Task<> Reveal(GoodsList received);
    void ShowRow(size_t item);

    Ref<Text> mDistanceTxt;
    std::shared_ptr<const Prefab> mVoyageItemPrb;
    Ref<Object> mParent;
    Ref<ScrollView> mScrollView;
    Ref<Object> mNoHaveSalvage;
    Ref<Object> mOpenBtn, mEndBtn, mSkipBtn;
    float mWaitTime = 0.2f;  // between two finds
    std::vector<Ref<VoyageItem>> mVoyageItems;
};
COMPONENT(VoyageSettlementDialog)

void VoyageSettlementDialog::Started() {
    // The base class does its own start first; the lines below add to it.
    SailEventDialog::Started();
    mDistanceTxt->SetText(fmt::format("{}{}", ToInt(GameFunction::GetSailDistance()), Translated("海里")));
    for (auto& find : UserModel::Instance().mSalvageGoodsIDs) {
        // Cells stand in the order of mSalvageGoodsIDs, and Reveal matches the received goods to
        // them by that position.
        mVoyageItems.push_back(Instantiate(mVoyageItemPrb, mParent.get())->Get<VoyageItem>());
        mVoyageItems.back()->mGoodsItem->InitSalvage(find, true);
    }
    // With nothing to open, the end button is offered at once in place of the open button.
    bool isEmpty = mVoyageItems.empty();
    mNoHaveSalvage->SetActive(isEmpty);
    mOpenBtn->SetActive(!isEmpty);
    mEndBtn->SetActive(isEmpty);
    mSkipBtn->SetActive(false);
}

void VoyageSettlementDialog::GetRewardBtn() {
    mOpenBtn->SetActive(false);
    mEndBtn->SetActive(true);
    ReceiveGoods();
}

void VoyageSettlementDialog::ReceiveGoods() {
    ApiHelper::ReceiveSalvageGoods(On(this, [this](int error, const GoodsList& received) {
        // On an error or an empty answer the cells stay closed.
        if (error == 0 && !received.empty()) Reveal(received);
    }));
}

// Finds that nobody knows any more stay as they are.
Task<> VoyageSettlementDialog::Reveal(GoodsList received) {
    mSkipBtn->SetActive(true);
    // The shorter of both lists sets the end, so a surplus on either side is left alone.
    for (size_t i = 0; i < std::min(received.size(), mVoyageItems.size()); ++i) {
        mVoyageItems[i]->Reveal(received[i]);
        ShowRow(i);
        // Read anew for every find, so a Skip in between takes effect from the next wait on.
        co_await Seconds(mWaitTime);
    }
    mSkipBtn->SetActive(false);
}

void VoyageSettlementDialog::ShowRow(size_t item) {
    constexpr size_t kInRow = 5, kRowsInView = 3;
    // Rows are rounded up: 23 cells make (23 + 4) / 5 = 5 rows.
    size_t rows = (mVoyageItems.size() + kInRow - 1) / kInRow, row = item / kInRow;
    // Nothing to scroll when all rows fit or the cell is in the first two rows. This also keeps
    // the unsigned subtraction below from wrapping and its divisor from being zero.
    if (rows <= kRowsInView || row < kRowsInView - 1) return;
    // The opened row becomes the lowest one in view. With 5 rows, row 2 gives 0, row 3 gives 0.5
    // and row 4 gives 1, so the position goes from 1 at the top to 0 at the bottom.
    float share = float(row - (kRowsInView - 1)) / float(rows - kRowsInView);
    mScrollView->SetNormalisedPosition({0, 1 - std::min(share, 1.f)});
}

void VoyageSettlementDialog::Skip() {
    mSkipBtn->SetActive(false);
    mWaitTime = 0;
}

void VoyageSettlementDialog::ButtonClick() {
    if (GetDestroy()) return;
    ReceiveGoods();
    ApiHelper::Announce(Constant::MSG_NOTIFY_REFRESH_SAIL_ROUTE_EVENT_POINT);
    DialogManager::Instance().DestroyDialog(this);
}

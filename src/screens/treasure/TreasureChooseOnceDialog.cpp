// The machine has found three treasures. The player keeps the shards of one.

#include "StaticData/StaticTranslationText.h"
#include "StaticData/StaticTreasure.h"
#include "TreasureProgress.h"
#include "actions/Treasures.h"
#include "engine/controls/Button.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Goods.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/GoodsItem.h"

// Shows the treasures in UserModel's mTreasureOffer, one item for each, and sends the position of
// the chosen one to TakeTreasure. The items don't know each other: Started gives each a callback
// that stores its position in mChosen, turns the button green and moves the light. When the goods
// have been received, Choose runs the callback of whoever opened the dialog and closes it.
class TreasureChooseItem : public Component {
  public:
    void Init(const GoodsInfo& offer, Action<> clicked);
    void SetLightState(bool isLit) { mLightObj->SetActive(isLit); }
    void ButtonClick();
    FIELDS(mGoodsItem, mTreasureNameTxt, mRewardSuiPianTxt, mCurSuiPianTxt, mSuiPianBar, mDesTxt, mLightObj)
    HANDLERS(ButtonClick)

  private:
    Ref<GoodsItem> mGoodsItem;
    Ref<Text> mTreasureNameTxt, mRewardSuiPianTxt, mCurSuiPianTxt;
    Ref<Slider> mSuiPianBar;
    Ref<Text> mDesTxt;
    Ref<Object> mLightObj;
    Action<> mClickCallBack;
};
COMPONENT(TreasureChooseItem)

class TreasureChooseOnceDialog : public BaseDialog {
  public:
    void Started() override;
    void Choose();
    FIELDS(mTreasureChooseItems, mChoose)
    HANDLERS(Choose)

  private:
    std::vector<Ref<TreasureChooseItem>> mTreasureChooseItems;
    Ref<Button> mChoose;  // grey until one is chosen
    // As a size_t, -1 wraps to the largest value, which is no position in the list: nothing is
    // chosen yet.
    size_t mChosen = -1;
};
COMPONENT(TreasureChooseOnceDialog)

void TreasureChooseItem::Init(const GoodsInfo& offer, Action<> clicked) {
    // Stored before the treasure is looked up, so ButtonClick has something to call even if the
    // row is missing.
    mClickCallBack = std::move(clicked);
    SetLightState(false);
    auto* row = StaticDataInterface::Treasure->GetTreasure(offer.ID);
    if (!row) return;
    TreasureProgress progress(offer.ID);
    int level = std::max(progress.level, 1);  // what unlocking gives
    mGoodsItem->InitTreasureByIDAndLv(offer.ID, level, false);
    mTreasureNameTxt->SetText(Translated(row->Name));
    mRewardSuiPianTxt->SetText(fmt::format("+{}", offer.count));
    // What the player has now. The shards on offer are not counted in this text or in the bar.
    mCurSuiPianTxt->SetText(progress.Text());
    mSuiPianBar->SetValue(progress.Share());
    mDesTxt->SetText(StaticDataInterface::Treasure->GetTreasureDes(offer.ID, level));
}

void TreasureChooseItem::ButtonClick() { mClickCallBack(); }

void TreasureChooseOnceDialog::Started() {
    auto offers = UserModel::Instance().mTreasureOffer;
    for (size_t i = 0; i < mTreasureChooseItems.size(); ++i) {
        auto& item = mTreasureChooseItems[i];
        item->SetActive(i < offers.size());
        // With two offers the third item stays hidden and is never filled.
        if (i >= offers.size()) continue;
        // The item and its position are captured by value, because the click comes long after the
        // loop has ended.
        item->Init(offers[i], On(this, [this, item, i] {
                       mChosen = i;
                       mChoose->SetStyle("green");
                       for (auto& other : mTreasureChooseItems) other->SetLightState(other == item);
                   }));
    }
}

void TreasureChooseOnceDialog::Choose() {
    if (GetDestroy()) return;
    auto received = GameFunction::ShowReceived(On(this, [this] {
        // Runs before the dialog is destroyed, since the callback is one of its parameters.
        GetParameter("callback").Get<Action<>>({})();
        DialogManager::Instance().DestroyDialog(this);
    }));
    ApiHelper::TakeTreasure(mChosen, received);
}

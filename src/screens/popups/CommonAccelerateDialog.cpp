// How many hourglasses the player wants to spend to shorten something. Its opener spends them, and tells when that is
// over: then there is nothing to ask any more.

#include "StaticData/StaticProp.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Goods.h"
#include "core/GameSettings.h"
#include "core/Goods.h"
#include "core/Utils/Parse.h"
#include "engine/controls/Button.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/GoodsItem.h"

// The opener passes the number needed, a callback that receives the chosen number, and optionally
// isOver. SliderChanged turns the slider's value into mCurCost and the texts, and the skip button
// hands mCurCost to the callback. Nothing is spent here.
class CommonAccelerateDialog : public BaseDialog {
  public:
    void Started() override;
    void Update() override;
    void ButtonClick(std::string click);
    void SliderChanged(float value);

    FIELDS(mGoodsItem, mCostCount, mSkipTime, mTimeUnit, mSlider, mSliderCostCount, mNoProps, mSkip, mOneWillDo, mGM)
    HANDLERS(ButtonClick, SliderChanged)

  private:
    Ref<GoodsItem> mGoodsItem;
    Ref<Text> mCostCount, mSkipTime, mTimeUnit, mSliderCostCount;
    Ref<Slider> mSlider;
    Ref<Object> mNoProps;  // lies over the slider while there is nothing to choose
    Ref<Button> mSkip;
    Ref<Object> mOneWillDo;  // so the lesson says that points at it
    Ref<Object> mGM;
    // The most that can be chosen, and what is chosen now; SliderChanged keeps the second from
    // exceeding the first.
    int64_t mMaxCost = 0, mCurCost = 0;
    int64_t mPTime = 0;  // minutes that one of them saves
    std::function<bool()> mIsOver;
};
COMPONENT(CommonAccelerateDialog)

using StaticDataInterface::Props;

void CommonAccelerateDialog::Started() {
    auto needed = GetParameter("CommonAccelerateDialogMaxCost");
    if (needed.Empty()) {
        ApiHelper::Tip("缺少参数：CommonAccelerateDialogMaxCost");
        return void(DialogManager::Instance().DestroyDialog(this));
    }
    mIsOver = GetParameter("isOver").Get<std::function<bool()>>({});
    int64_t owned = UserModel::Instance().PropCount(Constant::MinTimeProp_ID);
    // Neither more than needed nor more than owned: with 12 needed and 5 owned, the slider ends at
    // 5.
    mMaxCost = std::min(needed.Get<int64_t>(), owned);
    // The table holds seconds, and the division drops the rest: 300 becomes 5 minutes. Without a
    // row it stays 0.
    if (auto* prop = Props->GetProps(Constant::MinTimeProp_ID)) mPTime = Utils::LongParseByString(prop->Parameter) / 60;
    mGoodsItem->InitProp(Constant::MinTimeProp_ID, owned, true);
    mNoProps->SetActive(mMaxCost == 0);
    // Only when a single one is needed. Owning one while several are needed does not count.
    mOneWillDo->SetActive(mMaxCost == 1 && needed.Get<int64_t>() == 1);
    mGM->SetActive(GameSettings::Instance().GM_TOOL_ENBALE);
    // With nothing to choose the range would be 0 to 0, so it is kept at least 1 wide.
    // SliderChanged still limits the choice to mMaxCost, here 0.
    mSlider->SetRange(0, std::max(float(mMaxCost), 1.f));
    mSlider->SetValue(float(mMaxCost));
    if (mMaxCost == 0) mSkip->SetStyle("grey");
    // Fills mCurCost and the texts for the first time.
    SliderChanged(mSlider->Value());
}

// Asks isOver each frame, because the thing being shortened may finish while the player is still
// choosing. A dialog already on its way out is not destroyed a second time.
void CommonAccelerateDialog::Update() {
    if (!GetDestroy() && mIsOver && mIsOver()) DialogManager::Instance().DestroyDialog(this);
}

void CommonAccelerateDialog::SliderChanged(float value) {
    mCurCost = std::min(ToLong(value), mMaxCost);
    // From 60 hourglasses on, whatever each of them saves.
    bool inHours = mCurCost >= 60;
    mTimeUnit->SetText(Translated(inHours ? "小时" : "分钟"));
    // If each saves 5 minutes, 59 of them read "295" in minutes and 60 read "5.00" in hours. The
    // division is done in float so that parts of an hour survive.
    mSkipTime->SetText(inHours ? fmt::format("{:.2f}", float(mPTime) / 60 * float(mCurCost))
                               : std::to_string(mPTime * mCurCost));
    mCostCount->SetText(std::to_string(mCurCost));
    mSliderCostCount->SetText(std::to_string(mCurCost));
}

// "add" and "sub" only move the slider and leave the dialog open, as do the refusals. "close", a
// finished "skip" and the test button "skipgm" run on to the end and close it.
void CommonAccelerateDialog::ButtonClick(std::string click) {
    if (click == "skipgm") {
        if (!GameSettings::Instance().GM_TOOL_ENBALE) return;
        ApiHelper::UpdateProps(Constant::MinTimeProp_ID, 1000);
        ApiHelper::Tip("加速道具+1000");
    } else if (click != "close") {
        if (mMaxCost == 0) return ApiHelper::Tip("没有加速道具");
        if (click == "add") return mSlider->SetValue(float(mCurCost + 1));
        if (click == "sub") return mSlider->SetValue(float(mCurCost - 1));
        if (click != "skip") return;
        // The slider begins at 0, so the callback may be given 0.
        GetParameter("callback").Get<Action<int64_t>>({})(mCurCost);
    }
    DialogManager::Instance().DestroyDialog(this);
}

// A stone that gives something for an offering, a few times, and once more for an advertisement.

#include "SailEventDialog.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticTranslationText.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/RunningManager.h"
#include "platform/DataConstant.h"
#include "rules/Ads.h"
#include "rules/SailRoute.h"
#include "ui/PropCosts.h"

// Draws the altar from two sources, the player's altarInfo for what has been used and the event's
// row for the limits and texts. ButtonClick sends an offering straight away or after an
// advertisement, and both ways end in BuySailRouteAltar, with a flag to tell them apart. The other
// two keys only explain why nothing is left.
class AltarDialog : public SailEventDialog {
  public:
    void ButtonClick(std::string key);

    FIELDS(mSelectDes1Text, mSelectDes2Text, mAdsTip, mAdsObj1, mNoBuyObj2, mBuyObj1, mBuyOverObj2, mCost, mTimesTxt)
    HANDLERS(ButtonClick)

  private:
    void Refresh() override;

    Ref<Text> mSelectDes1Text, mSelectDes2Text, mAdsTip;
    Ref<Object> mAdsObj1, mNoBuyObj2;    // before and after the advertisement
    Ref<Object> mBuyObj1, mBuyOverObj2;  // as long as offerings are taken, and after that
    Ref<PropCosts> mCost;
    Ref<Text> mTimesTxt;
};
COMPONENT(AltarDialog)

void AltarDialog::Refresh() {
    auto* altar = GameFunction::GetSailOffer(&SailRouteEventInfo::altarInfo);
    auto* event = Event();
    if (!altar || !event) return;
    mSelectDes1Text->SetText(Translated(event->Select1));
    mSelectDes2Text->SetText(Translated(event->Select2));
    mAdsTip->SetText(
        Translated("*再获得一次{times}倍奖励*",
                   {{"times", StaticDataInterface::Configs->GetIntDataById("SailEventAltarAdsMultiple")}}));
    // One advertisement is allowed: from the first on, the other object takes its place.
    mAdsObj1->SetActive(altar->adsTimes <= 0);
    mNoBuyObj2->SetActive(altar->adsTimes > 0);
    // With 3 allowed and 1 used, 2 are left and the text is "2/3". If more were used than the row
    // allows, left is negative and the text stops at "0/3".
    int left = event->BuyTimes - altar->buyTimes;
    mBuyObj1->SetActive(left > 0);
    mBuyOverObj2->SetActive(left <= 0);
    mTimesTxt->SetText(fmt::format("{}/{}", std::max(left, 0), event->BuyTimes));
    mCost->Show({altar->costPropsID}, {altar->costPropsCount});
}

void AltarDialog::ButtonClick(std::string key) {
    // The callback is stored in the lambda by value, so a copy of it can wait for the end of the
    // advertisement after this method has returned.
    auto offer = [received = ShowReceived()](bool isAds) {
        RunningManager::Instance().BuySailRouteAltar(isAds, received);
    };
    if (key == "goldBuy") offer(false);
    if (key == "goldBuyEnd") ApiHelper::Tip("购买次数已用尽");
    if (key == "adsBuy")
        GameFunction::StartPlayFunctionDayAds(FunctionDayAdsType::Event_Altar,
                                              DataConstant::AdPosition_Event_Altar_Ads_Buy,
                                              Always([offer] { offer(true); }));
    if (key == "noBuy") ApiHelper::Tip("广告次数已用完");
}

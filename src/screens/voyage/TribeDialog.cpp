// Friendly islanders with a gift, and with two for an advertisement.

#include "SailEventDialog.h"
#include "StaticData/StaticTranslationText.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/RunningManager.h"
#include "platform/DataConstant.h"
#include "rules/Ads.h"
#include "rules/SailRoute.h"
#include "ui/GoodsItem.h"

// Shows the gift of the current tribe offer and lets the player take it once, or doubled after an
// advertisement. Refresh fills the texts and goods and switches between the choices and the state
// afterwards by receiveTimes. ButtonClick sends the chosen multiple to RunningManager, with the
// handler from ShowReceived taking the answer.
class TribeDialog : public SailEventDialog {
  public:
    void ButtonClick(std::string key);

    FIELDS(mAltarGoodsItems, mSelectDes1TxtMeshPro, mSelectDes2TxtMeshPro, mReceiveObj1, mReceiveObj2)
    HANDLERS(ButtonClick)

  private:
    void Refresh() override;

    std::vector<Ref<GoodsItem>> mAltarGoodsItems;
    Ref<Text> mSelectDes1TxtMeshPro, mSelectDes2TxtMeshPro;
    Ref<Object> mReceiveObj1, mReceiveObj2;  // both ways to take the gift, and what is there afterwards
};
COMPONENT(TribeDialog)

void TribeDialog::Refresh() {
    auto* tribe = GameFunction::GetSailOffer(&SailRouteEventInfo::tribeInfo);
    auto* event = Event();
    // Without an offer or an event row the dialog keeps what it shows.
    if (!tribe || !event) return;
    mSelectDes1TxtMeshPro->SetText(Translated(event->Select1));
    mSelectDes2TxtMeshPro->SetText(Translated(event->Select2));
    ShowGoods(mAltarGoodsItems, tribe->rewardInfos);
    // Exactly one of the two is active: the first at 0 times received, the second from 1 on.
    mReceiveObj1->SetActive(tribe->receiveTimes <= 0);
    mReceiveObj2->SetActive(tribe->receiveTimes > 0);
}

void TribeDialog::ButtonClick(std::string key) {
    // Holds its own copy of the handler, so the advertisement's callback can keep it until later.
    auto receive = [received = ShowReceived()](int times) {
        RunningManager::Instance().BuySailRouteTriber(times, received);
    };
    if (key == "goldBuy") receive(1);
    // The request for two goes into the callback and isn't sent by the click itself.
    if (key == "adsBuy")
        GameFunction::StartPlayFunctionDayAds(FunctionDayAdsType::Event_Tribe,
                                              DataConstant::AdPosition_Event_Tribe_Ads_Buy,
                                              Always([receive] { receive(2); }));
    if (key == "noBuy") ApiHelper::Tip("奖励已领取");
}

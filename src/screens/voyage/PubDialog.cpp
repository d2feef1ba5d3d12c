// The pub: sailors who look for a ship.

#include "SailShop.h"
#include "StaticData/StaticHero.h"
#include "engine/object/Register.h"
#include "model/RunningManager.h"
#include "platform/DataConstant.h"
#include "rules/Ads.h"
#include "rules/SailRoute.h"
#include "ui/GoodsItem.h"

class PubDialog : public SailShopDialog {
    void Refresh() override;
    void Change() override;
    void ShowOffer(SailGoodsItem& item, const PubHeroInfo& offer);
};
COMPONENT(PubDialog)

void PubDialog::Refresh() {
    auto* pub = GameFunction::GetSailOffer(&SailRouteEventInfo::pubInfo);
    if (pub)
        mShop->Show(pub->heroInfos, pub->refreshTimes, [this](auto& item, auto& offer) { ShowOffer(item, offer); });
}

void PubDialog::ShowOffer(SailGoodsItem& item, const PubHeroInfo& offer) {
    auto* hero = StaticDataInterface::Hero->GetDataByTypeID(offer.heroTypeID);
    item.mGoodsItem->InitRole(offer.heroTypeID, true);
    item.Init(hero ? hero->Name : "", offer.costPropsID, offer.costPropsCount, offer.isBuy, On(this, [this, offer] {
                  if (offer.isBuy) return ApiHelper::Tip("已雇佣该船员");
                  RunningManager::Instance().BuySailRoutePubHero(offer.heroTypeID, ShowReceived());
              }));
}

void PubDialog::Change() {
    Callback changed = On(this, [this](int error) {
        if (error) return;
        Refresh();
        ApiHelper::Tip("刷新成功");
    });
    GameFunction::StartPlayFunctionDayAds(
        FunctionDayAdsType::Event_Pub, DataConstant::AdPosition_Event_Pub_Refresh,
        Always([changed] { RunningManager::Instance().RefreshSailRoutePubInfo(changed); }));
}

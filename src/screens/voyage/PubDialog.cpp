// The pub: sailors who look for a ship.

#include "SailEventDialog.h"
#include "SailShop.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticTranslationText.h"
#include "engine/object/Register.h"
#include "model/RunningManager.h"
#include "rules/Ads.h"
#include "rules/SailRoute.h"
#include "ui/GoodsItem.h"

class PubDialog : public SailEventDialog {
  public:
    void Started() override {
        SailEventDialog::Started();
        mShop->Register(On(this, [this] { Change(); }));
    }
    FIELDS(mShop)

  private:
    void Change();
    void Refresh() override;
    void InitItem(SailGoodsItem& item, const PubHeroInfo& offer);

    Ref<SailShop> mShop;
};
COMPONENT(PubDialog)

void PubDialog::Refresh() {
    auto* pub = GameFunction::GetSailOffer(&SailRouteEventInfo::pubInfo);
    auto offers = pub ? pub->heroInfos : std::vector<PubHeroInfo>();
    mShop->ShowItems(offers.size(), pub ? pub->refreshTimes : 0);
    for (size_t i = 0; i < std::min(offers.size(), mShop->mGoodsItems.size()); ++i)
        InitItem(*mShop->mGoodsItems[i], offers[i]);
}

void PubDialog::InitItem(SailGoodsItem& item, const PubHeroInfo& offer) {
    auto* hero = StaticDataInterface::Hero->GetDataByTypeID(offer.heroTypeID);
    item.mGoodsItem->InitRole(offer.heroTypeID, true);
    item.Init(hero ? hero->Name : "", offer.costPropsID, offer.costPropsCount, offer.isBuy, On(this, [this, offer] {
                  if (offer.isBuy) return ApiHelper::Tip(Translated("已雇佣该英雄"));
                  RunningManager::Instance().BuySailRoutePubHero(offer.heroTypeID, ShowReceived());
              }));
}

void PubDialog::Change() {
    GameFunction::StartPlayFunctionDayAds(
        FunctionDayAdsType::Event_Pub, "酒馆刷新英雄", On(this, [this] {
            RunningManager::Instance().RefreshSailRoutePubInfo(On(this, [this](int error) {
                if (error) return;
                Refresh();
                ApiHelper::Tip(Translated("刷新成功"));
            }));
        }));
}

// The black market: goods that are sold nowhere else, or not so cheaply.

#include "SailShop.h"
#include "StaticData/StaticMarket.h"
#include "StaticData/StaticProp.h"
#include "engine/object/Register.h"
#include "model/RunningManager.h"
#include "platform/DataConstant.h"
#include "rules/Goods.h"
#include "rules/RewardAds.h"
#include "rules/SailRoute.h"
#include "ui/GoodsItem.h"

// Refresh draws the offers of the current event, and ShowOffer fills one place. Both ways to
// change them, buying and the advertisement, lead back to Refresh, so what is on screen follows
// the route's data.
class MarketDialog : public SailShopDialog {
    void Refresh() override;
    void Change() override;
    void ShowOffer(SailGoodsItem& item, const MarketGoodsInfo& offer);
};
COMPONENT(MarketDialog)

void MarketDialog::Refresh() {
    // Without a market offer the shop is left as it is.
    auto* market = GameFunction::GetSailOffer(&SailRouteEventInfo::marketInfo);
    if (market)
        mShop->Show(market->marketGoodsInfos, market->refreshTimes,
                    [this](auto& item, auto& offer) { ShowOffer(item, offer); });
}

void MarketDialog::ShowOffer(SailGoodsItem& item, const MarketGoodsInfo& offer) {
    auto* row = StaticDataInterface::Market->GetMarket(offer.marketGoodsID);
    // A missing row gives an empty list, so it ends in the same branch as a reward that yields no
    // goods: the place is logged and hidden. Past that branch row is set.
    auto goods = row ? GameFunction::GetGoodsInfo(GoodsType(row->RewardType), row->RewardID, row->RewardCount)
                     : std::vector<GoodsInfo>();
    if (goods.empty()) {
        LogError("不存在购入物品" + offer.marketGoodsID);
        return item.SetActive(false);
    }
    auto* prop = StaticDataInterface::Props->GetProps(row->RewardID);
    item.mGoodsItem->Init(goods[0], true);
    // The offer is captured by value because the click comes long after this call. Its isBuy is
    // the state at drawing time; a purchase shows once Refresh has filled the item again.
    item.Init(prop ? prop->Name : "", row->CostID, row->CostCount, offer.isBuy, On(this, [this, offer] {
                  if (offer.isBuy) return ApiHelper::Tip("商品已售罄");
                  RunningManager::Instance().BuySailRouteMarketGoods(offer.marketGoodsID, ShowReceived());
              }));
}

void MarketDialog::Change() {
    // On an error the old offers stay on screen.
    Callback changed = On(this, [this](int error) {
        if (error == 0) Refresh();
    });
    GameFunction::ShowRewardAd(DataConstant::AdPosition_Event_Market_Refresh,
                               Always([changed] { RunningManager::Instance().RefreshSailRouteMarketInfo(changed); }));
}

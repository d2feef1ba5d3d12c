// The pub: sailors who look for a ship.

#include "SailShop.h"
#include "engine/object/Register.h"
#include "model/RunningManager.h"
#include "platform/DataConstant.h"
#include "rules/Ads.h"
#include "rules/SailRoute.h"

// Works as a list of sailors on the common shop: Refresh draws the offers of the current event,
// and a hire leads back to it through ShowReceived. Change replaces the offers after an
// advertisement.
class PubDialog : public SailShopDialog {
    void Refresh() override;
    void Change() override;
    void ShowOffer(SailGoodsItem& item, const PubHeroInfo& offer);
};
COMPONENT(PubDialog)

void PubDialog::Refresh() {
    // With no pub offer the shop keeps what it shows.
    auto* pub = GameFunction::GetSailOffer(&SailRouteEventInfo::pubInfo);
    if (pub)
        mShop->Show(pub->heroInfos, pub->refreshTimes, [this](auto& item, auto& offer) { ShowOffer(item, offer); });
}

void PubDialog::ShowOffer(SailGoodsItem& item, const PubHeroInfo& offer) {
    // Only the sailor's id goes into the click; ShowSailor itself answers a click on one who is
    // already hired.
    item.ShowSailor(offer.heroTypeID, offer.costPropsID, offer.costPropsCount, offer.isBuy,
                    On(this, [this, id = offer.heroTypeID] {
                        RunningManager::Instance().BuySailRoutePubHero(id, ShowReceived());
                    }));
}

void PubDialog::Change() {
    Callback changed = On(this, [this](int error) {
        // After an error the old sailors stay and no success is announced.
        if (error) return;
        Refresh();
        ApiHelper::Tip("刷新成功");
    });
    GameFunction::StartPlayFunctionDayAds(
        FunctionDayAdsType::Event_Pub, DataConstant::AdPosition_Event_Pub_Refresh,
        Always([changed] { RunningManager::Instance().RefreshSailRoutePubInfo(changed); }));
}

// The exchange, where badges buy sailors: a few of them every day, and others for an advertisement.

#include "StaticData/StaticHero.h"
#include "actions/ShopBoxes.h"
#include "core/Dialogs.h"
#include "core/Goods.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "platform/DataConstant.h"
#include "rules/Goods.h"
#include "rules/RewardAds.h"
#include "screens/voyage/SailShop.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"

class ExChangeHeroDialog : public BaseDialog {
  public:
    void Started() override {
        MessageManager::Hear(this, {Constant::MSG_NOTIFY_NEW_DAY}, [this] { Refresh(); });
        // No callback is passed, so the Refresh below draws the offers that the model holds at
        // that moment.
        ApiHelper::StartEntryHeroBadgeShop();
        Refresh();
    }
    void AdRefreshBtnClick();
    void MsgBtnClick();

    FIELDS(mExChangeHeroItems)
    HANDLERS(AdRefreshBtnClick, MsgBtnClick)

  private:
    void Refresh();
    void ShowOffer(SailGoodsItem& item, const HeroBadgeShopInfo& offer, const Static_Hero_t& hero);

    std::vector<Ref<SailGoodsItem>> mExChangeHeroItems;
};
COMPONENT(ExChangeHeroDialog)

void ExChangeHeroDialog::Refresh() {
    // The pairs point into the model and the static table and are used only within this call;
    // nothing keeps them for later.
    std::vector<std::pair<const HeroBadgeShopInfo*, const Static_Hero_t*>> offers;
    for (auto& [index, offer] : UserModel::Instance().mHeroBadgeShopInfos)
        if (auto* hero = StaticDataInterface::Hero->GetData(offer.heroID)) offers.emplace_back(&offer, hero);
    // Ascending, so the smallest Quality comes first, and equal ones keep the model's order: 2, 1,
    // 2 becomes 1, 2, 2.
    std::ranges::stable_sort(offers, {}, [](auto& one) { return one.second->Quality; });  // the best first

    // Offers whose sailor has no row were left out above, so no gap appears. With five cells and
    // three offers the last two cells are hidden; offers beyond the last cell aren't shown.
    for (size_t i = 0; i < mExChangeHeroItems.size(); ++i) {
        mExChangeHeroItems[i]->SetActive(i < offers.size());
        if (i < offers.size()) ShowOffer(*mExChangeHeroItems[i], *offers[i].first, *offers[i].second);
    }
}

void ExChangeHeroDialog::ShowOffer(SailGoodsItem& item, const HeroBadgeShopInfo& offer, const Static_Hero_t& hero) {
    item.ShowSailor(hero.HeroTypeID, Constant::HeroBadge_ID, offer.price, offer.isBuy,
                    On(this, [this, slot = offer.slotIndex] {
                        // The slot is copied into the callback instead of the offer, whose entry
                        // in the model may have changed by the time of the tap. The redraw after
                        // the reward picks up the new isBuy.
                        ApiHelper::BuyHeroBadgeShop(slot, GameFunction::ShowReceived(On(this, [this] { Refresh(); })));
                    }));
}

void ExChangeHeroDialog::AdRefreshBtnClick() {
    auto show = On(this, [this](int error) {
        if (error == 0) Refresh();
    });
    // The advertisement comes first and the request for new offers is sent from its callback. Only
    // the redraw in show touches the dialog, and an error leaves the old offers in view.
    GameFunction::ShowRewardAd(DataConstant::AdPosition_RefreshHero_OnShop,
                               Always([show] { ApiHelper::RefreshHeroBadgeShop(show); }));
}

void ExChangeHeroDialog::MsgBtnClick() { DialogManager::Instance().CreateDialog(Constant::ExChangeHeroMsgDialog); }

// What the exchange is.
class ExChangeHeroMsgDialog : public BaseDialog {};
// Adds nothing to BaseDialog, as it has no fields to fill and no handlers of its own.
COMPONENT(ExChangeHeroMsgDialog)

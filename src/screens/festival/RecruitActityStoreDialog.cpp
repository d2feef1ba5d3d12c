// The festival's offers: for money, for diamonds, and one for an advertisement.

#include "RecruitPage.h"
#include "StaticData/StaticPayShop.h"
#include "engine/controls/Button.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "screens/shop/GiftItems.h"
#include "screens/shop/OfferLook.h"

// Adds to the common gift row how often the offer can still be bought, the sign of its currency
// and the colour of its button.
class RucruitActivityStoreItem : public GiftItem {
  public:
    FIELDS(mTimesTxt, mBuy, mDiamond, mAD)

  private:
    void Show(const Static_PayShop_t& offer) override;

    Ref<Text> mTimesTxt;
    Ref<Button> mBuy;
    // Both stay hidden for an offer in any other currency.
    Ref<Object> mDiamond, mAD;  // on the button: what it costs
};
COMPONENT(RucruitActivityStoreItem)

class RecruitActityStoreDialog : public RecruitPage {
  public:
    void Refresh() override;
    FIELDS(mOffers, mOffer)

  private:
    Ref<Object> mOffers;
    std::shared_ptr<const Prefab> mOffer;
    std::vector<Ref<GiftItem>> mItems;
};
COMPONENT(RecruitActityStoreDialog)

void RecruitActityStoreDialog::Refresh() {
    constexpr int festival = 11;
    auto offers = StaticDataInterface::PayShop->GetPayShopByGiftType(festival);
    for (size_t i = 0; i < offers.size(); ++i) {
        // Rows are made once and used again, so another Refresh does not pile up copies. As i
        // grows by one and a missing row is added at once, i is never beyond the size of mItems,
        // and the two lines below can index it.
        if (i == mItems.size()) mItems.push_back(Instantiate(mOffer, mOffers.get())->Get<GiftItem>());
        mItems[i]->object->name = offers[i]->ID;
        mItems[i]->Init(offers[i]->ID);
    }
}

void RucruitActivityStoreItem::Show(const Static_PayShop_t& offer) {
    // The base fills its own part of the row first; the rest is added to it.
    GiftItem::Show(offer);
    int left = TimesLeft(offer);
    // What is left comes first, then the limit: two of three reads "2/3".
    mTimesTxt->SetText(fmt::format("{}/{}", left, offer.SellTimes));
    auto currency = Currency(offer.CurrencyType);
    mDiamond->SetActive(currency == Currency::Diamond);
    mAD->SetActive(currency == Currency::Advertisement);
    // The order of the cases matters: being sold out beats the currency, so a diamond offer with
    // none left is grey and not gold. What is neither for diamonds nor for an advertisement ends
    // up green.
    mBuy->SetStyle(left <= 0                             ? "grey"
                   : currency == Currency::Diamond       ? "gold"
                   : currency == Currency::Advertisement ? "blue"
                                                         : "green");
}

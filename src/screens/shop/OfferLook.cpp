/*
 * Turns a row of the pay shop into what the player sees of an offer. Show fills the bound controls
 * and passes the offer through GoodsOf, which picks the rewards that get a cell. Controls that a
 * template may lack are tested first, while the two price texts have to be bound.
 */
#include "OfferLook.h"

#include "StaticData/StaticPayShop.h"
#include "StaticData/StaticTranslationText.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "rules/Goods.h"
#include "ui/GoodsItem.h"
#include "ui/UnityHelper.h"

COMPONENT(OfferLook)

std::string OfferLook::Dollars(int cents) { return fmt::format("${}", float(cents) / 100); }

void OfferLook::Show(const Static_PayShop_t& offer, size_t firstReward) {
    if (mImageIcon) UnityHelper::UpdateSprite("Common/ImageRes/Shop/" + offer.RewardIcon + ".png", mImageIcon);
    if (mTextName) mTextName->SetText(Translated(offer.Name));
    if (mDiscount) mDiscount->SetActive(offer.Favorable > 0);
    if (mTextRatio) mTextRatio->SetText(fmt::format("{}%", offer.Favorable));
    // Money is counted in cents, so 499 reads "$4.99"; in another currency it stays "499".
    auto price = [&](int amount) {
        return Currency(offer.CurrencyType) == Currency::Money ? Dollars(amount) : std::to_string(amount);
    };
    mTextBuy->SetText(offer.SellPrice > 0 ? price(offer.SellPrice) : Translated("免费"));
    mTextOriginalPrice->SetText(offer.FakePrice > 0 ? Translated("原价:") + price(offer.FakePrice) : "");
    ShowGoods(mGoodsItemList, GoodsOf(offer, firstReward));
}

std::vector<GoodsInfo> OfferLook::GoodsOf(const Static_PayShop_t& offer, size_t firstReward) {
    constexpr int anotherOffer = 4, unseen = 99;
    std::vector<GoodsInfo> goods;
    for (size_t i = firstReward; i < offer.RewardTypes.size(); ++i) {
        int type = offer.RewardTypes[i];
        // IsHide may be shorter than the rewards; those beyond its end count as visible.
        bool isHidden = i < offer.IsHide.size() && offer.IsHide[i] > 0;
        if (type != anotherOffer && type != unseen && !isHidden)
            goods.push_back({GoodsType(type), offer.RewardIds.at(i), offer.RewardCounts.at(i)});
    }
    return GameFunction::PreviewGoods(goods);
}

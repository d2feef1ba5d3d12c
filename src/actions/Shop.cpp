/*
 * Sells the offers of PayShop and hands out what they hold. PurchaseShopGoods settles which offer
 * is meant, checks it, and lets the currency decide how it is paid. Whatever the way, the goods
 * come from ReceiveShopGoodsReward, which has HandOut unpack the offer and the offers inside it.
 * HandOut also changes the record, so calling it twice gives the goods twice.
 */
#include "Shop.h"

#include "Goods.h"
#include "core/Goods.h"
#include "core/Routes.h"
#include "core/WorldTimeManager.h"
#include "core/helpers/Counts.h"
#include "model/UserModel.h"
#include "platform/DataConstant.h"
#include "rules/Gifts.h"
#include "rules/RewardAds.h"

using StaticDataInterface::PayShop;

namespace ApiHelper {

namespace {

constexpr int kPrivilege = 1;  // a GiftType

// Some offers hold others. One that holds itself, by whatever way, is left out.
GoodsList HandOut(const std::string& offerID, std::vector<std::string> within = {}) {
    auto* offer = PayShop->GetPayShop(offerID);
    if (!offer || std::ranges::count(within, offerID) > 0) return {};
    // within is a copy for each call and holds just the way down to this offer. If A holds B and B
    // holds A, the inner A gives nothing; if A holds B and C and both hold D, D is given twice.
    within.push_back(offerID);

    auto& player = UserModel::Writable();
    auto rewards = GoodsOf(offer->RewardTypes, offer->RewardIds, offer->RewardCounts);
    // The first purchase adds to the counts by position: 100 and 50 with a bonus list of 20 become
    // 120 and 50. This must be read before FirstBuyShopGoods below.
    if (std::ranges::count(player.mShopFirtstBuyGoodsIDs, offerID) == 0)
        for (size_t i = 0; i < std::min(rewards.size(), offer->FirstGiveCounts.size()); ++i)
            rewards[i].count = Counts::Plus(rewards[i].count, offer->FirstGiveCounts[i]);
    // Appended after the bonus, so that the bonus touches the offer's own rewards alone.
    if (auto* push = player.mGiftPushInfos.Find(offerID)) Append(rewards, push->rewardInfos);

    constexpr auto anotherOffer = GoodsType(4);
    GoodsList received;
    for (auto& reward : rewards)
        Append(received,
               reward.type == anotherOffer ? HandOut(reward.ID, within) : UpdateGoods(reward, PropChannelType::None));
    player.PurchaseShopGoods(offerID);
    player.FirstBuyShopGoods(offerID);
    constexpr int threeDays = 2;
    if (offer->GiftType == threeDays) Announce(Constant::MSG_NOTIFY_REFRESH_THREEDAY_GIFT_RED);
    if (offer->GiftType == kPrivilege)
        GameFunction::NotifyGiftPush(GiftPushType::Gift_Unlock, {{UnlockFunticonType::Vip, offerID}});
    return received;
}

}  // namespace

GoodsList ReceiveShopGoodsReward(const std::string& shopGoodsID) {
    auto received = HandOut(shopGoodsID);
    GameFunction::DataAnalyticsByDiamond(received, DataConstant::DiamondChange_Shop);
    return received;
}

void PurchaseShopGoods(const std::string& shopGoodsID, const GoodsCallback& callBack) {
    if (!WorldTimeManager::IsWorldTimeSafe()) return Refuse(callBack, "请检查当前网络");
    // The player may have chosen one variant of a pack: they get both.
    auto* chosen = PayShop->GetPayShop(shopGoodsID);
    // offer is the pack that is checked and paid for, chosen the variant that comes with it at no
    // further price. Without an OptionalGift both are the same row.
    auto* offer = chosen && !chosen->OptionalGift.empty() ? PayShop->GetPayShop(chosen->OptionalGift) : chosen;
    if (!offer) return Refuse(callBack, "不存在的内购商品");
    if (GameFunction::IsSoldOut(*offer)) return Refuse(callBack, "该商品已售罄");
    if (offer->GiftType == kPrivilege ? GameFunction::IsPartOwned(*offer) : GameFunction::HasOwnedContent(*offer))
        return Refuse(callBack, "已拥有");

    // callBack and the row pointers are captured by value, because for an advertisement this runs
    // later, when the method may have returned.
    auto handOut = [=] {
        auto received = ReceiveShopGoodsReward(offer->ID);
        if (chosen != offer) Append(received, ReceiveShopGoodsReward(chosen->ID));
        return received;
    };
    auto deliver = [=] {
        auto received = handOut();
        Announce(Constant::MSG_UPDATE_PROPS);
        callBack(0, received);
    };
    switch (Currency(offer->CurrencyType)) {
        case Currency::Money: {
            auto received = handOut();
            callBack(0, received);
            GameFunction::DataAnalyticsByDiamond(received, DataConstant::DiamondChange_Purchase);
            Announce(Constant::MSG_NOTIFY_UPLOAD_REMOTE_DATA);
            return Announce(Constant::MSG_NOTIFY_PAY_VIP);
        }
        case Currency::Diamond:
            if (!CostProps(Constant::Diamond_ID, offer->SellPrice, PropChannelType::None)) return Refuse(callBack);
            GameFunction::DataAnalyyticDiamondChange(DataConstant::DiamondChange_Shop, -offer->SellPrice);
            return deliver();
        case Currency::Gold:
            if (!CostProps(Constant::Gold_ID, offer->SellPrice, PropChannelType::None)) return Refuse(callBack);
            return deliver();
        case Currency::Advertisement:
            return GameFunction::ShowRewardAd(DataConstant::OffLine_Finish_gift_Ads, Always(deliver));
    }
}

}  // namespace ApiHelper

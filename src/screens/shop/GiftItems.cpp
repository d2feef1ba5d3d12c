/*
 * Fills the gift page of the shop and sells from it. ShopGifts hands an offer ID to Init, which
 * looks the offer up, hides the item when there is none and otherwise calls the virtual Show. The
 * kinds of gift let GiftItem::Show fill the common look first and then add or overwrite their own
 * parts. Buy and the message of a new day both go back through Init with NextGift, so counts and
 * locks are read afresh from the player's data.
 */
#include "GiftItems.h"

#include "OfferLook.h"
#include "StaticData/StaticPayShop.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Shop.h"
#include "core/Goods.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Gifts.h"
#include "rules/Goods.h"
#include "rules/Unlock.h"

COMPONENT(GiftItem)
COMPONENT(ShopGifts)

using StaticDataInterface::PayShop;

class ChapterGiftItem : public GiftItem {
  public:
    FIELDS(mTextLock, mObjectBuy, mObjectCanNotBuy)

  private:
    void Show(const Static_PayShop_t& offer) override;
    std::string NextGift() const override { return GameFunction::GetCurChapterGiftId(); }

    Ref<Text> mTextLock;
    Ref<Object> mObjectBuy, mObjectCanNotBuy;
};
COMPONENT(ChapterGiftItem)

class SuperValueGiftItem : public GiftItem {
  public:
    FIELDS(mTextLimit, mObjectBuy, mObjectAlreadyBuy)

  private:
    void Show(const Static_PayShop_t& offer) override;

    Ref<Text> mTextLimit;
    Ref<Object> mObjectBuy, mObjectAlreadyBuy;
};
COMPONENT(SuperValueGiftItem)

class DiamondGiftItem : public GiftItem {
    void Show(const Static_PayShop_t& offer) override;
};
COMPONENT(DiamondGiftItem)

// --- Any gift

void GiftItem::Started() {
    MessageManager::Hear(this, {Constant::MSG_NOTIFY_NEW_DAY}, [this] { Init(NextGift()); });
}

// The ID is kept even when no offer is found, so a hidden item can try again on a new day. Show
// may rely on an offer that exists.
void GiftItem::Init(const std::string& giftID) {
    mGiftId = giftID;
    auto* offer = PayShop->GetPayShop(giftID);
    SetActive(offer);
    if (offer) Show(*offer);
}

void GiftItem::Show(const Static_PayShop_t& offer) { mLook->Show(offer); }

// With SellTimes 3 and one purchase 2 are left; without a record it is the full 3. An offer with
// SellTimes 0 gives 0 or less, so ask first whether it is limited.
int GiftItem::TimesLeft(const Static_PayShop_t& offer) {
    auto* bought = UserModel::Instance().mPurchaseGoodsInfos.Find(offer.ID);
    return offer.SellTimes - (bought ? bought->buyTimes : 0);
}

void GiftItem::Buy() {
    // The item turns to its next gift before the message goes out. ShopDialog hears that message
    // and works out its red mark for gifts again.
    ApiHelper::PurchaseShopGoods(mGiftId, GameFunction::ShowReceived(On(this, [this] {
                                     Init(NextGift());
                                     ApiHelper::Announce(Constant::MSG_NOTIFY_REFRESH_SHOP);
                                 })));
}

// --- The three kinds

void ChapterGiftItem::Show(const Static_PayShop_t& offer) {
    GiftItem::Show(offer);
    bool isOpen = GameFunction::IsUnlockFunction(offer.UnlockKey, false);
    mObjectBuy->SetActive(isOpen);
    mObjectCanNotBuy->SetActive(!isOpen);
    mTextLock->SetText(GameFunction::UnlockCondition(offer.UnlockKey));
}

void SuperValueGiftItem::Show(const Static_PayShop_t& offer) {
    GiftItem::Show(offer);
    // SellTimes 0 means no limit. Such an offer stays on sale although TimesLeft gives 0 for it,
    // while a limited one of 3 bought 3 times reads "0/3" and counts as sold out.
    bool isLimited = offer.SellTimes > 0;
    int left = TimesLeft(offer);
    mObjectBuy->SetActive(!isLimited || left > 0);
    mObjectAlreadyBuy->SetActive(isLimited && left <= 0);
    mTextLimit->SetText(isLimited ? fmt::format("{}/{}", left, offer.SellTimes) : "");
}

void DiamondGiftItem::Show(const Static_PayShop_t& offer) {
    GiftItem::Show(offer);
    // OfferLook has just written the offer's name and discount here. Both are replaced, so this
    // has to come after GiftItem::Show.
    mLook->mTextName->SetText(std::to_string(offer.RewardCounts.at(0)));
    // The first time there is more.
    bool isFirst = std::ranges::count(UserModel::Instance().mShopFirtstBuyGoodsIDs, offer.ID) == 0 &&
                   !offer.FirstGiveCounts.empty();
    mLook->mTextRatio->SetText(isFirst ? Translated("首充送") + std::to_string(offer.FirstGiveCounts[0]) : "");
}

// --- The page

void ShopGifts::Started() {
    mChapterGiftItem->Init(GameFunction::GetCurChapterGiftId());
    auto add = [](const std::shared_ptr<const Prefab>& item, const Ref<Object>& group, const std::string& giftID) {
        Instantiate(item, group.get())->Get<GiftItem>()->Init(giftID);
    };
    constexpr int goodValue = 3, diamonds = 5;
    // Added before the loop so that the free gift stands in front.
    add(mSuperValueGiftItem, mSuperValueGiftGroup, Constant::FreeGift);
    for (auto* offer : PayShop->GetPayShopByGiftType(goodValue))
        add(mSuperValueGiftItem, mSuperValueGiftGroup, offer->ID);
    for (auto* offer : PayShop->GetPayShopByGiftType(diamonds)) add(mDiamondGiftItem, mDiamondGiftGroup, offer->ID);
}

/*
 * Draws one privilege from its row in the shop table, together with the small cells for its
 * effects and goods. Init stores the gift id and must come first, because Refresh, Buy and Get all
 * work from it. Refresh reads ownership and the daily reward anew and redraws everything, both at
 * the start and after a purchase or a new day. EffectsOf and ShowEffects stand apart from the
 * classes so that dialogs can list effects in the same way.
 */
#include "PrivilegeItem.h"

#include "StaticData/StaticPayShop.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Gifts.h"
#include "actions/Shop.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "core/Utils/Parse.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "rules/Gifts.h"
#include "rules/Goods.h"
#include "screens/shop/OfferLook.h"
#include "ui/GoodsItem.h"

COMPONENT(PrivilegeEffectItem)
COMPONENT(VipGoodsItem)
COMPONENT(PrivilegeItem)

using StaticDataInterface::PayShop;

void PrivilegeEffectItem::Init(const std::string& text) {
    // An empty text hides the line, which ShowEffects relies on to clear those it does not need.
    SetActive(!text.empty());
    mTextString->SetText(text);
}

std::vector<std::string> EffectsOf(const Static_PayShop_t& privilege) {
    // The text is translated before it is split, so every translation must carry its own ';'
    // between effects.
    return Utils::ParseStrings(Translated(privilege.Describe), ';');
}

void ShowEffects(const std::vector<Ref<PrivilegeEffectItem>>& lines, const std::vector<std::string>& texts) {
    // Lines left over get an empty text. Texts beyond the last line are dropped: 5 effects on 3
    // lines show the first 3.
    for (size_t i = 0; i < lines.size(); ++i) lines[i]->Init(i < texts.size() ? texts[i] : "");
}

void VipGoodsItem::Init(const GoodsInfo& goods, bool isLit, bool isReceived) {
    mGoodsItemCtrl->Init(goods, true);
    mGoodsItemCtrl->Light(isLit);
    mReceived->SetActive(isReceived);
}

void PrivilegeItem::Init(const std::string& giftID) {
    mGiftId = giftID;
    MessageManager::Hear(this, {Constant::MSG_NOTIFY_PAY_VIP, Constant::MSG_NOTIFY_NEW_DAY}, [this] { Refresh(); });
    Refresh();
}

void PrivilegeItem::Refresh() {
    auto* offer = PayShop->GetPayShop(mGiftId);
    if (!offer) return LogError("不存在的特权" + mGiftId);
    // May be null, for not every privilege has a reward for each day.
    auto* daily = PayShop->GetPayShop(offer->DayRewardGiftID);
    bool isOwned = GameFunction::IsBuyVip(mGiftId), isTaken = GameFunction::IsGetDayVipGift(mGiftId);
    bool canTake = GameFunction::IsVipDayRewardDue(mGiftId);
    SetActive(GameFunction::IsOfferShown(*offer));
    mLook->Show(*offer);
    ShowEffects(mPrivilegeEffectItemList, EffectsOf(*offer));
    mObjectBuy->SetActive(!isOwned);
    mObjectGet->SetActive(canTake);
    // Owned with nothing to take now. Together with the two lines above, this makes the buttons
    // follow ownership first and the daily reward second.
    mObjectAlreadyGet->SetActive(isOwned && !canTake);

    // A pair has no goods of its own, only those of each day.
    std::vector<GoodsInfo> goods;
    // Before the purchase the offer's own goods are shown. Once it is owned they are skipped in
    // favour of the daily ones, unless there are no daily ones to show.
    if (!isOwned || !daily) goods = OfferLook::GoodsOf(*offer);
    // Empty goods mean one of two things here: the privilege is owned, or it has no goods itself.
    // Either way the daily gift steps in and the title changes with it.
    bool isDaily = daily && goods.empty();
    if (isDaily) goods = OfferLook::GoodsOf(*daily);
    mRewardTittle->SetText(Translated(isDaily ? "每日奖励" : "立即获得"));
    for (size_t i = 0; i < mVipGoodsItems.size(); ++i) {
        mVipGoodsItems[i]->SetActive(i < goods.size());
        // The received mark needs all three: the goods are the daily ones, the privilege is owned,
        // and today's gift is taken. Goods of the purchase itself never get it.
        if (i < goods.size()) mVipGoodsItems[i]->Init(goods[i], canTake, isOwned && isDaily && isTaken);
    }
}

void PrivilegeItem::Buy() { ApiHelper::PurchaseShopGoods(mGiftId, GameFunction::ShowReceived()); }

void PrivilegeItem::Get() {
    // Refresh is handed to ShowReceived as a callback, so that the button and the received marks
    // follow the new state.
    ApiHelper::ReceiveVipDayReward(mGiftId, GameFunction::ShowReceived(On(this, [this] { Refresh(); })));
}

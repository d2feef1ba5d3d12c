/*
 * Opens the shop's boxes and runs the exchange of badges for sailors. Sailor draws go through
 * PayForDraws when they need paying, then are drawn one at a time, with CountDraw shifting the
 * chances between them. The resource boxes share OpenResourceBox and differ in box type, prop and
 * price column. Counters, boxes and slots live in the player's record; a box or slot is checked,
 * and paid for where it has a price, before it is changed there, and the goods are given last.
 */
#include "ShopBoxes.h"

#include "Goods.h"
#include "Heroes.h"
#include "StaticData/QualityType.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticDrawCard.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticShop.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Goods.h"
#include "core/helpers/Counts.h"
#include "model/UserModel.h"
#include "platform/DataAnalyticsManager.h"
#include "rules/Gifts.h"
#include "rules/Heroes.h"
#include "rules/Tasks.h"

using namespace StaticDataInterface;
using GameFunction::ShopDrowBoxType;

namespace ApiHelper {

namespace {

// The first ten draws in one go are free. Every draw for diamonds gives points in the crew's festival.
bool PayForDraws(int times, int64_t price) {
    auto& player = UserModel::Writable();
    // mTenDrawCardTimes tells whether the free ten are still to be had, and TenDrawCardTimes()
    // then takes the place of a payment. Otherwise a price of 0 or less is refused, so no other
    // draw passes here unpaid.
    if (times == 10 && player.mTenDrawCardTimes <= 0)
        player.TenDrawCardTimes();
    else if (price <= 0 || !CostProps(Constant::Diamond_ID, price, PropChannelType::Shop))
        return false;
    player.AddActiveHeroTaskPoint(times * Configs->GetLongDataById("DrawCardScorePoint"));
    return true;
}

// What has just been drawn makes every other quality more likely.
void CountDraw(int drawnQuality) {
    auto& player = UserModel::Writable();
    // With qualities 1, 2 and 3 and a 2 drawn, the counters of 1 and 3 move on by one and that of
    // 2 is cleared.
    for (int quality : Hero->GetAllHeroQualitys())
        if (quality != drawnQuality) player.DrawCardHeroMantisOnce(quality);
    player.ClearDrawCardHeroMantisTimes(drawnQuality);
}

bool IsWaiting(ShopBoxType type) {
    auto* box = UserModel::Instance().mShopBoxInfos.Find(type);
    return box && box->downTime > 0;
}

// Resources for diamonds, so many times a day. The count is a column of the chapter's prices.
void OpenResourceBox(ShopBoxType type, const char* propsID, int64_t Static_Shop_t::* count,
                     const GoodsCallback& callBack) {
    auto& player = UserModel::Writable();
    auto* prices = Shop->GetShopData(player.mUnlockChapterID);
    if (!prices) return Refuse(callBack);
    auto* box = player.mShopBoxInfos.Find(type);
    // No entry yet means no opening so far. With MaxTimes 3 the fourth opening is refused.
    if (box && box->times >= prices->MaxTimes) return Refuse(callBack, "今日已达次数上限");
    // UseGoldCount is charged in diamonds, whatever its name says.
    if (!CostProps(Constant::Diamond_ID, prices->UseGoldCount, PropChannelType::Shop)) return Refuse(callBack);
    player.OpenShopBox(type, 1);
    // prices->*count reads the column that the caller picked, such as WoodCount.
    callBack(0, UpdateProps(propsID, prices->*count, PropChannelType::Shop));
}

}  // namespace

// --- Sailors

void OpenShopHeroBoxByGold(int times, ShopDrowBoxType drawType, const Action<int, GoodsList, int64_t>& callBack) {
    auto& player = UserModel::Writable();
    int64_t price = Configs->GetLongDataById(fmt::format("ShopHeroBoxGold{}", times));
    // Only None is paid for here; Share and Fleet draws skip the payment and its points.
    if (drawType == ShopDrowBoxType::None && !PayForDraws(times, price)) return Refuse(callBack);
    if (drawType == ShopDrowBoxType::Share) player.AddShopHeroShareTimes(1);

    bool isCounted = drawType != ShopDrowBoxType::Fleet;
    GoodsList received;
    int64_t badges = 0;
    for (int i = 0; i < times; ++i) {
        if (isCounted) player.DrawCardHeroOnce();
        GoodsInfo drawn = GameFunction::GetDrawCardHeroID(drawType);
        Append(received, UpdateGoods(drawn, PropChannelType::Shop));

        auto* hero = drawn.type == GoodsType::Hero ? Hero->GetDataByTypeID(drawn.ID) : nullptr;
        if (auto* row = DrawCard->GetDrawDataByType(hero ? hero->Quality : StaticDrawCard::kGoods)) {
            // The badges go to the record here but are left out of received; their sum is answered
            // as the third value.
            UpdateProps(Constant::HeroBadge_ID, row->HeroBadgeCount, PropChannelType::Shop);
            badges = Counts::Plus(badges, row->HeroBadgeCount);
        }
        // Goods have no hero, so they are counted under Q107.
        if (isCounted) CountDraw(hero ? hero->Quality : int(QualityType::Q107));
        GameFunction::ExecTaskEvent(TaskType::HeroRecruitOnce);
    }
    callBack(0, received, badges);
    // With a price of 300 and 250 diamonds left, another go of the same size is out of reach, and
    // the gift push follows.
    if (!PropsIsEnough(Constant::Diamond_ID, -price, false))
        GameFunction::NotifyGiftPush(GiftPushType::DrawHeroCard_Not_Enough);
    DataAnalyticsManager::DrawCard(times);
}

// --- Boxes for advertisements

void OpenShopSeaMapBoxByAds(const GoodsCallback& callBack) {
    if (IsWaiting(ShopBoxType::SeaMap)) return Refuse(callBack, "宝箱收集中");
    auto& player = UserModel::Writable();
    // The first time there is no box yet: it begins to fill.
    GoodsInfo reward;
    // The contents are copied before OpenShopBox works on the same box, so the player gets what it
    // held until now.
    if (auto* box = player.mShopBoxInfos.Find(ShopBoxType::SeaMap))
        reward = {box->rewardType, box->rewardID, box->rewardCount};
    player.OpenShopBox(ShopBoxType::SeaMap, 1);
    callBack(0, UpdateGoods(reward, PropChannelType::OpenShopSeaMapBoxByAds));
}

void OpenShopGoldBoxByAds(const GoodsCallback& callBack) {
    if (IsWaiting(ShopBoxType::Gold)) return Refuse(callBack, "宝箱收集中");
    UserModel::Writable().OpenShopBox(ShopBoxType::Gold, 1);
    callBack(
        0, UpdateProps(Constant::Diamond_ID, Configs->GetLongDataById("ShopGoldAdsBoxReward"), PropChannelType::Shop));
}

// --- Boxes for diamonds

void OpenShopWoodBoxByGold(const GoodsCallback& callBack) {
    OpenResourceBox(ShopBoxType::Wood, Constant::Wood_ID, &Static_Shop_t::WoodCount, callBack);
}
void OpenShopSliverBoxByGold(const GoodsCallback& callBack) {
    OpenResourceBox(ShopBoxType::Sliver, Constant::Gold_ID, &Static_Shop_t::SliverCount, callBack);
}
void OpenShopFoodBoxByGold(const GoodsCallback& callBack) {
    OpenResourceBox(ShopBoxType::Food, Constant::Food_ID, &Static_Shop_t::FoodCount, callBack);
}

// --- The exchange for badges

void StartEntryHeroBadgeShop() { UserModel::Writable().StartEntryHeroBadgeShop(); }

void BuyHeroBadgeShop(int slotIndex, const GoodsCallback& callBack) {
    auto& player = UserModel::Writable();
    auto* offer = player.mHeroBadgeShopInfos.Find(slotIndex);
    if (!offer) return Refuse(callBack, Translated("不存在的槽位id:{0}", {{"0", slotIndex}}));
    if (offer->isBuy) return Refuse(callBack, "该商品已售罄");
    auto* hero = Hero->GetData(offer->heroID);
    // Checked before paying, so that badges are not spent on a sailor who is already complete.
    if (hero && GameFunction::IsHeroComplete(hero->HeroTypeID)) return Refuse(callBack, "已达最大星级");
    if (!CostProps(Constant::HeroBadge_ID, offer->price, PropChannelType::Shop)) return Refuse(callBack);
    // offer points into the record and its heroID is read once more below, so this call must leave
    // the slot's entry in place.
    player.BuyHeroBadgeShop(slotIndex);
    callBack(0, AddMyHero(HeroBaseInfo{0, offer->heroID, 1}));
}

void RefreshHeroBadgeShop(const Callback& callBack) {
    UserModel::Writable().RefreshHeroBadgeShop();
    callBack(0);
}

}  // namespace ApiHelper

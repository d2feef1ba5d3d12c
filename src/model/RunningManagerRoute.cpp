/*
 * Moves the ship along its route and settles what the player buys, sells or receives at the event
 * it has reached. UpdteSailRouteDistance adds distance until the event at eventIndex is reached
 * and isArrived stops the ship; EndSailRouteEvent releases it towards the next one.
 * AddSailRoutEvent appends events with their offers already drawn up. The handlers in between
 * change the offer inside the route and the goods in the player's record, and they mark an offer
 * as used before they hand anything out.
 */
#include <cmath>

#include "RunningManager.h"
#include "StaticData/StaticChapter.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticMarket.h"
#include "StaticData/StaticSailEvent.h"
#include "StaticData/StaticSailEventLevel.h"
#include "StaticData/StaticTrade.h"
#include "UserModel.h"
#include "actions/Goods.h"
#include "actions/Heroes.h"
#include "core/Constant.h"
#include "core/Goods.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "core/helpers/Counts.h"
#include "core/helpers/RandomHelper.h"
#include "rules/Goods.h"
#include "rules/SailRoute.h"
#include "rules/Ship.h"
#include "rules/Tasks.h"

using namespace ApiHelper;

namespace {

// Points into the list itself, so that callers can mark the offer they found. The pointer holds
// only as long as the list isn't changed.
template <class T>
T* Find(std::vector<T>& list, std::string T::* key, std::string_view id) {
    auto found = std::ranges::find(list, id, key);
    return found == list.end() ? nullptr : &*found;
}

int64_t Held(const std::string& goodsId) {
    auto* count = UserModel::Instance().mDealGoodsIDs.Find(goodsId);
    return count ? *count : 0;
}

}  // namespace

void RunningManager::UpdteSailRouteDistance(float distance) {
    auto& route = mSailRouteInfo;
    // Distance that comes in while the ship lies at an event is ignored, until EndSailRouteEvent
    // clears the flag.
    if (route.isArrived) return;
    route.distance += distance;
    auto& player = UserModel::Writable();
    // With an AddProgress of 0.5, a distance of 10 adds 5. Without a chapter row only this
    // progress is skipped; the ship still moves.
    if (auto* chapter = StaticDataInterface::Chapter->GetChapter(player.mUnlockChapterID))
        player.AddSaileExplore(chapter->AddProgress * distance);
    // The index is checked first because it may stand at the end of the list; then the ship sails
    // on without arriving. The distance isn't cut back to the event's mark.
    route.isArrived = route.eventIndex < int(route.eventInfos.size()) &&
                      route.distance >= route.eventInfos[route.eventIndex].distance;
}

void RunningManager::AddSailRoutEvent(int sailEventID) {
    using Kind = SailRouteEventType;
    using namespace GameFunction;
    auto* row = StaticDataInterface::SailEvent->GetSailEvent(sailEventID);
    // An unknown id adds no event and sends no message.
    if (!row) return;
    SailRouteEventInfo event;
    event.sailEventID = sailEventID;
    event.eventType = Kind(row->EventTypeId);
    // Two intervals beyond the next mark, counted from the last event if there is one ahead.
    constexpr float interval = Constant::SailIntervalDistance;
    auto& events = mSailRouteInfo.eventInfos;
    bool isAhead = mSailRouteInfo.eventIndex < int(events.size());
    // Counting from the last event keeps the list in ascending order of distance, which the
    // arrival check needs, as it looks only at the entry at eventIndex.
    float distance = isAhead ? events.back().distance : mSailRouteInfo.distance;
    // If the interval were 100, a distance of 250 would give 300 + 200 = 500. A distance of
    // exactly 300 counts as past its mark: the remainder is 0, a full interval is added, and the
    // event lies at 600.
    event.distance = distance + (interval - std::fmod(distance, interval)) + 2 * interval;

    int chapter = UserModel::Instance().mUnlockChapterID;
    // Contents are drawn now and not on arrival, so a battle fits the chapter unlocked at this
    // moment. Types without a case are still added, with no contents.
    switch (event.eventType) {
        case Kind::Battle:
        case Kind::EliteBattle: {
            int kind = event.eventType == Kind::Battle ? 1 : 2;
            event.levelInfo = LevelInfo{StaticDataInterface::SailEventLevel->GetBattleLevel(chapter, kind)};
            break;
        }
        case Kind::Pub:
            event.pubInfo = PubInfo{0, GeneratePubInfo()};
            break;
        case Kind::Trade:
            event.tradeInfo = GenerateTradeInfo();
            break;
        case Kind::Market:
            event.marketInfo = MarketInfo{0, GenerateMarketGoodsInfo()};
            break;
        case Kind::Tribe:
            event.tribeInfo = TribeInfo{0, GenerateGiftGoodsInfo(1)};
            break;
        case Kind::Altar: {
            // The price is fixed here and stays the same for each paid draw at this altar.
            GoodsInfo cost = GetAltarCostGoodsInfo();
            event.altarInfo = AltarInfo{0, 0, cost.ID, cost.count};
            break;
        }
        case Kind::BoxIsland:
            event.boxIslandInfo = BoxIslandInfo{GenerateGiftGoodsInfo(3)};
            break;
        case Kind::FoodField:
            event.foodFieldInfo = TribeInfo{0, GenerateGiftGoodsInfo(4)};
            break;
        case Kind::DiamondField:
            event.diamondFieldInfo = TribeInfo{0, GenerateGiftGoodsInfo(5)};
            break;
        case Kind::WoodField:
            event.woodFieldInfo = TribeInfo{0, GenerateGiftGoodsInfo(6)};
            break;
        default:
            break;
    }
    // Appended before the message goes out, so that listeners find the event in the route.
    events.push_back(std::move(event));
    MessageManager::Instance().EmitMessage(Constant::MSG_NOTIFY_FIND_EVENTLAND);
}

void RunningManager::EndSailRouteEvent(const Action<int>& callBack) {
    // The index moves only if the ship had arrived, so a repeated call can't skip an event. The
    // callback gets 0 either way.
    if (std::exchange(mSailRouteInfo.isArrived, false)) ++mSailRouteInfo.eventIndex;
    callBack(0);
}

// --- Pub

void RunningManager::BuySailRoutePubHero(const std::string& heroTypeID, const GoodsCallback& callBack) {
    auto* pub = GameFunction::GetSailOffer(&SailRouteEventInfo::pubInfo);
    auto* offer = pub ? Find(pub->heroInfos, &PubHeroInfo::heroTypeID, heroTypeID) : nullptr;
    if (!offer) return Refuse(callBack, "不存在的酒馆英雄");
    if (offer->isBuy) return Refuse(callBack, "不能重复购买");
    // Costs are stored as positive numbers and passed on as changes: a price of 50 is both checked
    // and booked as -50.
    if (!PropsIsEnough(offer->costPropsID, -offer->costPropsCount, true)) return Refuse(callBack);
    offer->isBuy = true;
    // The id goes in as a copy, so it doesn't depend on the offer while the props change.
    UpdateProps(std::string(offer->costPropsID), -offer->costPropsCount, PropChannelType::None);
    callBack(0, AddMyHero(heroTypeID));
}

void RunningManager::RefreshSailRoutePubInfo(const Action<int>& callBack) {
    auto* pub = GameFunction::GetSailOffer(&SailRouteEventInfo::pubInfo);
    if (!pub) return Refuse(callBack, "当前不在酒馆事件");
    // One refresh for each pub: the count goes from 0 to 1 and the next call is refused. The new
    // list must carry the raised count, or it would start at 0 again.
    if (pub->refreshTimes > 0) return Refuse(callBack, "刷新次数已达上限");
    *pub = {pub->refreshTimes + 1, GameFunction::GeneratePubInfo()};
    callBack(0);
}

// --- Trade port

void RunningManager::BuySailRouteTrade(const std::string& goodsId, int64_t count, bool isAD,
                                       const GoodsCallback& callBack) {
    if (count < 1) return Refuse(callBack);
    // Subtracting what is held, instead of adding to it, keeps a huge count from overflowing. With
    // a capacity of 100 and 30 held, 70 more can be bought; only the stock of this one good is
    // counted.
    if (count > GameFunction::GetMaxCapacity() - Held(goodsId)) return Refuse(callBack, "购入数量过多");
    auto* trade = GameFunction::GetSailOffer(&SailRouteEventInfo::tradeInfo);
    auto* offer = trade ? Find(trade->buyGoods, &TradeGoodsInfo::propsID, goodsId) : nullptr;
    if (!offer) return Refuse(callBack);
    if (isAD && offer->isAdUsed) return Refuse(callBack, "广告次数已用完");
    // An advertisement halves the total, not the single price, and rounds down: 3 pieces at 5 cost
    // 15, or 7 with it.
    int64_t cost = Counts::Times(count, offer->price) / (isAD ? 2 : 1);
    if (!PropsIsEnough(Constant::Gold_ID, -cost, true)) return Refuse(callBack);
    // Set only after the gold check, so a refused purchase doesn't use up the advertisement. The
    // |= keeps the mark when a later purchase goes without one.
    offer->isAdUsed |= isAD;
    UpdateProps(Constant::Gold_ID, -cost, PropChannelType::BuySailRouteTrade);
    UserModel::Writable().UpdateDealGoods(goodsId, count);
    callBack(0, GameFunction::GetGoodsInfo(GoodsType::Props, goodsId, count));
}

void RunningManager::SellSailRouteTrade(const std::string& goodsId, int64_t count, bool isAD,
                                        const GoodsCallback& callBack) {
    if (count < 1) return Refuse(callBack);
    if (Held(goodsId) < count) return Refuse(callBack, "没有足够数量出售");
    auto* trade = GameFunction::GetSailOffer(&SailRouteEventInfo::tradeInfo);
    auto* offer = trade ? Find(trade->sellGoods, &TradeGoodsInfo::propsID, goodsId) : nullptr;
    auto* row = StaticDataInterface::Trade->GetTrade(goodsId);
    // Goods can be sold without an offer as long as the trade table knows them; the row is used
    // only in that case.
    if (!offer && !row) return Refuse(callBack);
    // Tests and marks in one step. It comes after the other refusals, so that a sale that fails
    // there leaves the advertisement unused.
    if (isAD && offer && std::exchange(offer->isAdUsed, true)) return Refuse(callBack, "广告次数已用完");
    // A port that does not deal in them gives a lump sum.
    int64_t income =
        offer ? Counts::Times(count, offer->price)
              : ToLong(float(row->BasePrice) * RandomHelper::RandomRange(row->MinSellPrice, row->MaxSellPrice));
    // The lump sum doesn't depend on the count: a base price of 20 and a factor of 1.5 give 30 for
    // one piece or ten, and 60 with an advertisement.
    income = Counts::Times(income, isAD ? 2 : 1);
    UserModel::Writable().UpdateDealGoods(goodsId, -count);
    constexpr auto kChannel = PropChannelType::SellSailRouteTrade;
    // What a privilege adds would make a profit of goods that are bought here.
    if (trade && Find(trade->buyGoods, &TradeGoodsInfo::propsID, goodsId))
        callBack(0, GrantAgain({{GoodsType::Props, Constant::Gold_ID, income}}, kChannel));
    else
        callBack(0, UpdateProps(Constant::Gold_ID, income, kChannel));
    // The task counts pieces sold, not gold earned.
    GameFunction::ExecTaskEvent(TaskType::SellXGoodsCount, count);
}

// --- Black market

void RunningManager::BuySailRouteMarketGoods(const std::string& marketGoodsID, const GoodsCallback& callBack) {
    auto* market = GameFunction::GetSailOffer(&SailRouteEventInfo::marketInfo);
    auto* offer = market ? Find(market->marketGoodsInfos, &MarketGoodsInfo::marketGoodsID, marketGoodsID) : nullptr;
    if (!offer) return Refuse(callBack, "不存在购入物品");
    if (offer->isBuy) return Refuse(callBack, "不能重复购买");
    // The offer holds only an id, while cost and reward stand in the table, so the row must be
    // found before anything is marked or paid.
    auto* row = StaticDataInterface::Market->GetMarket(marketGoodsID);
    if (!row) return Refuse(callBack, "不存在购入物品" + marketGoodsID);
    if (!PropsIsEnough(row->CostID, -row->CostCount, true)) return Refuse(callBack);
    offer->isBuy = true;
    UpdateProps(row->CostID, -row->CostCount, PropChannelType::BuySailRouteMarketGoods);
    callBack(0, UpdateGoods(GoodsType(row->RewardType), row->RewardID, row->RewardCount,
                            PropChannelType::BuySailRouteMarketGoods));
}

void RunningManager::RefreshSailRouteMarketInfo(const Action<int>& callBack) {
    auto* market = GameFunction::GetSailOffer(&SailRouteEventInfo::marketInfo);
    if (!market) return Refuse(callBack, "当前不在黑市事件");
    // As in the pub, the raised count goes into the new list, so a second refresh is refused.
    if (market->refreshTimes > 0) return Refuse(callBack, "刷新次数已达上限");
    *market = {market->refreshTimes + 1, GameFunction::GenerateMarketGoodsInfo()};
    callBack(0);
}

// --- Tribe, altar, buried box

void RunningManager::BuySailRouteTriber(int muiply, const GoodsCallback& callBack) {
    auto* tribe = GameFunction::GetSailOffer(&SailRouteEventInfo::tribeInfo);
    if (!tribe) return Refuse(callBack, "当前不在友善部落事件");
    GoodsList received;
    // A second visit isn't refused: it shows a tip and answers 0 with an empty list.
    if (tribe->receiveTimes > 0) {
        Tip("奖励已领取");
        return callBack(0, received);
    }
    ++tribe->receiveTimes;
    // Goes through a copy, so that granting goods can't disturb the loop. With a muiply of 2, each
    // reward is granted twice in a row.
    for (auto& reward : std::vector(tribe->rewardInfos))
        for (int i = 0; i < muiply; ++i) Append(received, UpdateGoods(reward, PropChannelType::None));
    callBack(0, received);
}

void RunningManager::BuySailRouteAltar(bool isAds, const GoodsCallback& callBack) {
    auto* altar = GameFunction::GetSailOffer(&SailRouteEventInfo::altarInfo);
    if (!altar) return Refuse(callBack, "当前不在祭坛事件");
    int draws = 1;
    if (isAds) {
        ++altar->adsTimes;
        // Draws for an advertisement cost no props; their number comes from the configuration.
        draws = StaticDataInterface::Configs->GetIntDataById("SailEventAltarAdsMultiple");
    } else {
        // Too few props also end in 0 with an empty list, before anything is counted or taken.
        if (!PropsIsEnough(altar->costPropsID, -altar->costPropsCount, true)) return callBack(0, {});
        ++altar->buyTimes;
        UpdateProps(std::string(altar->costPropsID), -altar->costPropsCount, PropChannelType::BuySailRouteAltar);
    }
    GoodsList received;
    // Gifts are generated anew for each draw, so three draws can differ and aren't one gift
    // tripled.
    for (int i = 0; i < draws; ++i)
        for (auto& gift : GameFunction::GenerateGiftGoodsInfo(2))
            Merge(received, UpdateGoods(gift, PropChannelType::BuySailRouteAltar));
    callBack(0, received);
}

void RunningManager::ReceiveBoxIslandReward(const GoodsCallback& callBack) {
    auto* box = GameFunction::GetSailOffer(&SailRouteEventInfo::boxIslandInfo);
    if (!box) return Refuse(callBack);
    GoodsList received;
    // The box is emptied before the first reward is granted, so a second call finds nothing and
    // answers with an empty list.
    for (auto& reward : std::exchange(box->rewardInfos, {}))
        Append(received, UpdateGoods(reward, PropChannelType::ReceiveBoxIslandReward));
    callBack(0, received);
}

#pragma once
// What the events on the route offer, drawn anew for each, and what the voyage itself brings in and costs.

#include <optional>

#include "StaticData/ShipBuildType.h"
#include "model/SailRouteInfo.h"

namespace GameFunction {

// --- Offers
std::vector<PubHeroInfo> GeneratePubInfo();
TradeInfo GenerateTradeInfo();
std::vector<MarketGoodsInfo> GenerateMarketGoodsInfo();
// A gift of one type of the table Gift; nothing when the chapter has none.
std::vector<GoodsInfo> GenerateGiftGoodsInfo(int type);
GoodsInfo GetAltarCostGoodsInfo();
// How a price compares with the usual one: 0 is the cheapest of the stages that the screens colour.
int GetTradePriceStatus(std::string_view propID, int64_t curPrice);

// --- Where the ship lies
// The event at which she has arrived; null on the way.
SailRouteEventInfo* GetCurrentSailEvent();
// What it offers of this kind: GetSailOffer(&SailRouteEventInfo::pubInfo). Null when it is an event of another kind.
template <class Offer>
Offer* GetSailOffer(std::optional<Offer> SailRouteEventInfo::* offer) {
    auto* event = GetCurrentSailEvent();
    return event && event->*offer ? &*(event->*offer) : nullptr;
}
// The dialog or scene in which such an event is played; "" for those that nothing happens at.
std::string GetSailEventScreen(SailRouteEventType eventType);
// Events whose screen is still to be made. The compass doesn't offer them.
std::vector<int> GetClosedSailEvents();

// --- The voyage
bool IsSettlementEventPoint(SailRouteEventType eventType);  // a pub, a trade port or a market
float GetSailDistance();                                    // since the last pier where the hold was unloaded
float GetSailProgress();
int64_t GetSailIncome(float dis, int chapterID);
int64_t GetRepairShipCost(float dis, int chapterID);

// --- Finds
std::optional<GoodsInfo> GetExplorReward(int sailEventID);  // for discovering an event; some are worth nothing
// What a find of the table Drift holds for the cabin or device that brought it in.
std::vector<GoodsInfo> GetDriftGoodsInfo(std::string_view driftID, ShipBuildType buildType);

}  // namespace GameFunction

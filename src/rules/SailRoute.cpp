/*
 * Draws what the events of a voyage offer, finds the event at which the ship lies, and works out
 * what sailing earns and costs. The offers depend on the chapter that the player has unlocked and
 * are random, so a second call gives other ones. Position and distances come from mSailRouteInfo
 * in RunningManager, and most amounts are raised or lowered by the ship's attributes. The tables
 * supply weights, prices and ratios.
 */
#include "rules/SailRoute.h"

#include "StaticData/StaticChapter.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticDrift.h"
#include "StaticData/StaticGift.h"
#include "StaticData/StaticHeroCard.h"
#include "StaticData/StaticMarket.h"
#include "StaticData/StaticSailEvent.h"
#include "StaticData/StaticTrade.h"
#include "core/Constant.h"
#include "core/Dialogs.h"
#include "core/Goods.h"
#include "core/Utils/Parse.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/Goods.h"

namespace {

using namespace StaticDataInterface;

// The most offers in a pub, in a market, or on the buying side of a trade port.
constexpr size_t kOffers = 3;

int UnlockedChapter() { return UserModel::Instance().mUnlockChapterID; }

// When the unlocked ID has no row, the last chapter stands in for it, so altars and discoveries
// still have a chapter to go by.
const Static_Chapter_t* CurrentChapter() {
    auto* chapter = Chapter->Find(UnlockedChapter());
    return chapter ? chapter : Chapter->GetLastChapter();
}

float ShipAttribute(AttributeType type) { return RunningManager::Instance().GetShipAttribute(type); }

// By weight, and none twice.
template <class Row>
std::vector<const Row*> Draw(std::vector<const Row*> rows) {
    // The rows are a copy, so taking one out doesn't touch the caller's list. Fewer than kOffers
    // come back when the rows run out or none can be drawn.
    std::vector<const Row*> drawn;
    while (drawn.size() < kOffers) {
        // The weights are read anew in each round, so that positions keep in step with the rows
        // that are left.
        int at = RandomHelper::DrawPosition(RowTable<Row>::Column(rows, &Row::Weight), true);
        if (at < 0) break;
        drawn.push_back(rows[at]);
        rows.erase(rows.begin() + at);
    }
    return drawn;
}

}  // namespace

namespace GameFunction {

// Shuffles the cards open to the player and keeps the first three, so unlike the other offers
// these go without weights.
std::vector<PubHeroInfo> GeneratePubInfo() {
    auto cards =
        RandomHelper::RandomSortList(HeroCard->Where([](auto& row) { return row.UnlockChapter <= UnlockedChapter(); }));
    cards.resize(std::min(cards.size(), kOffers));
    std::vector<PubHeroInfo> offers;
    for (auto* card : cards) offers.push_back({card->HeroTypeID, false, card->CostPropsID, card->CostPropsCount});
    // A hero chosen beforehand replaces the first one, at the price of the card drawn. The
    // exchange empties the choice, so it works for one pub only; with no offers it is kept for the
    // next.
    std::string& chosen = RunningManager::Instance().GMShopHeroBoxNextHeroTypeID;
    if (!offers.empty() && !chosen.empty()) offers[0].heroTypeID = std::exchange(chosen, "");
    return offers;
}

// A port sells up to three goods drawn by weight but buys every good in the table. Prices are a
// random factor times the base price: 200 with factors from 0.5 to 1.5 gives 100 to 300.
TradeInfo GenerateTradeInfo() {
    TradeInfo trade;
    OrderedMap<std::string, int64_t> asked;
    for (auto* row : Draw(Trade->GetUnlockTrade(UnlockedChapter()))) {
        int64_t price = ToLong(RandomHelper::RandomRange(row->MinBuyPrice, row->MaxBuyPrice) * float(row->BasePrice));
        trade.buyGoods.push_back({row->ID, price});
        asked.Add(row->ID, price);
    }
    for (auto* row : Trade->GetAllDatas()) {
        // A good on offer here is bought back at its own price, not at a second random one, so
        // only SellRatio makes a difference. Bought at 200 with a SellRatio of 0.25, it sells for
        // 250.
        auto* same = asked.Find(row->ID);
        float price = same ? float(*same)
                           : RandomHelper::RandomRange(row->MinSellPrice, row->MaxSellPrice) * float(row->BasePrice);
        trade.sellGoods.push_back({row->ID, ToLong(price * (1 + ShipAttribute(AttributeType::SellRatio)))});
    }
    return trade;
}

std::vector<MarketGoodsInfo> GenerateMarketGoodsInfo() {
    std::vector<MarketGoodsInfo> offers;
    for (auto* row : Draw(Market->GetUnlcokMarketGoods(UnlockedChapter()))) offers.push_back({row->ID});
    return offers;
}

std::vector<GoodsInfo> GenerateGiftGoodsInfo(int type) {
    auto* gift = Gift->GetRandomGift(type, UnlockedChapter());
    return gift ? GetGoodsInfo(gift->RewardTypes, gift->RewardIDs, gift->RewardCounts) : std::vector<GoodsInfo>();
}

// Picks one of the costs that the chapter lists; each altar asks for a single kind of goods.
GoodsInfo GetAltarCostGoodsInfo() {
    auto* chapter = CurrentChapter();
    if (!chapter) return {};
    auto costs = GetGoodsInfo(chapter->AltarCostPropIDs, chapter->AltarCostPropsCount);
    return RandomHelper::RandomItem(costs);
}

// Counts the stages below the ratio of price to base price, so TradePriceStage must ascend. With
// stages 0.5, 1 and 1.5 and a base price of 100, a price of 75 gives 1, 100 still gives 1, and 200
// gives 3. A good without a base price gives 0, which also avoids dividing by zero.
int GetTradePriceStatus(std::string_view propID, int64_t curPrice) {
    auto* row = Trade->GetTrade(propID);
    if (!row || row->BasePrice == 0) return 0;
    auto stages = Configs->GetFloatArrayDataById("TradePriceStage");
    return int(std::ranges::lower_bound(stages, float(curPrice) / float(row->BasePrice)) - stages.begin());
}

// The pointer leads into the route's own list: changes made through it stay, and it must not be
// kept once that list changes. Null also after the last event.
SailRouteEventInfo* GetCurrentSailEvent() {
    auto& route = RunningManager::Instance().mSailRouteInfo;
    bool isThere = route.isArrived && route.eventIndex < int(route.eventInfos.size());
    return isThere ? &route.eventInfos[route.eventIndex] : nullptr;
}

// GetClosedSailEvents takes an empty answer to mean that the event is closed, so a new kind of
// event needs a case here to be open. Two kinds are played in scenes and give a file path instead
// of a dialog.
std::string GetSailEventScreen(SailRouteEventType eventType) {
    using enum SailRouteEventType;
    switch (eventType) {
        case Battle:
        case EliteBattle:
            return Constant::ChallengeDialog;
        case Pub:
            return Constant::PubDialog;
        case Trade:
            return Constant::TradeDialog;
        case Market:
            return Constant::MarketDialog;
        case Tribe:
            return Constant::TribeDialog;
        case Altar:
            return Constant::AltarDialog;
        case BoxIsland:
            return Constant::BoxInTheGroundDialog;
        case ReceiveSalvageReward:
            return Constant::VoyageSettlementDialog;
        case DriftingGroup:
            return Constant::SailEventEntryDialog;
        case SanXianGuiDong:
            return Constant::SanYuanGuiDongDialog;
        case HuangJinKuangGong:
            return Constant::HuangJinKuangGongDialog;
        case FoodField:
        case DiamondField:
        case WoodField:
            return Constant::ShowRewardPropsDialog;
        case PuzzleSeaMap:
            return Constant::PuzzleDialog;
        case RescueBoat:
            return Constant::LogisticsDialog;
        case CatchAnimal:
            return fmt::format("Scene/{}.scene", Constant::CatchMiniGameScene);
        case CutGrass:
            return fmt::format("Scene/{}.scene", Constant::SpiritPlantScene);
        case ChapterFinish:
            return Constant::NewDiscoveriesDialog;
        default:
            return "";
    }
}

std::vector<int> GetClosedSailEvents() {
    std::vector<int> closed;
    for (auto& [id, event] : SailEvent->GetAllSailEvents())
        if (GetSailEventScreen(SailRouteEventType(event.EventTypeId)).empty()) closed.push_back(id);
    return closed;
}

bool IsSettlementEventPoint(SailRouteEventType eventType) {
    using enum SailRouteEventType;
    return eventType == Pub || eventType == Trade || eventType == Market;
}

// Event distances are taken as measured from the start. With a pier at 100 and the ship at the
// event at 400, the result is 300. The search begins one event back, so that at a pier itself the
// whole stretch from the one before counts. Past the end of the route the last event is used.
float GetSailDistance() {
    auto& route = RunningManager::Instance().mSailRouteInfo;
    int here = std::min(route.eventIndex, int(route.eventInfos.size()) - 1);
    if (here < 0) return 0;
    int pier = here - 1;
    while (pier >= 0 && route.eventInfos[pier].eventType != SailRouteEventType::ReceiveSalvageReward) --pier;
    return route.eventInfos[here].distance - (pier < 0 ? 0 : route.eventInfos[pier].distance);
}

float GetSailProgress() {
    auto& route = RunningManager::Instance().mSailRouteInfo;
    float progress = 0;
    for (int i = 0; i <= route.eventIndex && i < int(route.eventInfos.size()); ++i) {
        auto& event = route.eventInfos[i];
        // Events already passed count with their full distance, the current one with how far the
        // ship has come. A passed event of 100 at 0.5 and 40 sailed at 0.25 make 50 + 10 = 60.
        progress += (i < route.eventIndex ? event.distance : route.distance) * event.avageProgress;
    }
    return progress;
}

int64_t GetSailIncome(float dis, int chapterID) {
    auto* chapter = Chapter->GetChapter(chapterID);
    if (!chapter) return 0;
    return ToLong((1 + ShipAttribute(AttributeType::SailIncome)) * Configs->GetFloatDataById("SailIncomeRatio") *
                  chapter->ChapterRatio * dis);
}

// The price follows the missing part of the hull. With 750 of 1000 points and a reduction of 0.5,
// a quarter is missing and half of that is paid, so 0.125 of the full price. Without a saved Hp
// the hull counts as wholly broken.
int64_t GetRepairShipCost(float dis, int chapterID) {
    auto* chapter = Chapter->GetChapter(chapterID);
    float maxHp = ShipAttribute(AttributeType::MaxHp);
    if (!chapter || maxHp <= 0) return 0;
    auto* hp = UserModel::Instance().mShipAttributes.Find(AttributeType::Hp);
    // The hull may have been stronger when it was last saved.
    float damage = std::max(1 - (hp ? *hp : 0) / maxHp, 0.f);
    // Reductions above 1 make the repair free instead of turning the cost negative.
    float share = std::max(1 - ShipAttribute(AttributeType::RepairShipReduction), 0.f);
    return ToLong(share * damage * Configs->GetFloatDataById("RepairShipReductionRatio") * chapter->ChapterRatio * dis);
}

// Only a DiscoverRewards of 1 pays. The amount comes from the player's chapter, not from the
// event.
std::optional<GoodsInfo> GetExplorReward(int sailEventID) {
    auto* event = SailEvent->GetSailEvent(sailEventID);
    auto* chapter = CurrentChapter();
    if (!event || event->DiscoverRewards != 1 || !chapter) return std::nullopt;
    float gold = (1 + ShipAttribute(AttributeType::SailIncome)) * float(chapter->DiscoverRewardsCount);
    return GoodsInfo{GoodsType::Props, Constant::Gold_ID, ToLong(gold)};
}

std::vector<GoodsInfo> GetDriftGoodsInfo(std::string_view driftID, ShipBuildType buildType) {
    auto* drift = Drift->GetDrift(driftID);
    if (!drift) return {};
    size_t at = RandomHelper::RandomWeightsIndex(Utils::ParseIntStrings(drift->RewardWeight, ';'));
    auto types = Utils::ParseIntStrings(drift->RewardTypes, ';');
    auto ids = Utils::ParseStrings(drift->RewardIDs, ';');
    auto counts = Utils::ParseLongStrings(drift->RewardCounts, ';');
    // One position picks from all three columns, so a find whose columns are too short for it
    // yields nothing.
    if (at >= std::min({types.size(), ids.size(), counts.size()})) return {};

    auto goods = GetGoodsInfo(GoodsType(types[at]), ids[at], counts[at]);
    for (auto& info : goods) {
        // Salvage grows by a share, fishing by a fixed amount: 10 becomes 15 with a SalvageGain of
        // 0.5, and also with a FoodProduction of 5. Other cabins leave the count as it is.
        if (buildType == ShipBuildType::SalvageGun || buildType == ShipBuildType::Decomposing)
            info.count = ToLong((1 + ShipAttribute(AttributeType::SalvageGain)) * float(info.count));
        else if (buildType == ShipBuildType::Fishing)
            info.count = ToLong(float(info.count) + ShipAttribute(AttributeType::FoodProduction));
    }
    return goods;
}

}  // namespace GameFunction

#pragma once
// The route through the current chapter: how far the ship has come, and what waits on the way. Not saved.

#include <optional>

#include "GoodsInfo.h"
#include "StaticData/SailRouteEventType.h"

struct LevelInfo {
    int levelID = 0;
    FIELDS(levelID)
};

struct PubHeroInfo {
    std::string heroTypeID;
    bool isBuy = false;
    std::string costPropsID;
    int64_t costPropsCount = 0;
    FIELDS(heroTypeID, isBuy, costPropsID, costPropsCount)
};
struct PubInfo {
    int refreshTimes = 0;
    std::vector<PubHeroInfo> heroInfos;
    FIELDS(refreshTimes, heroInfos)
};

struct TradeGoodsInfo {
    std::string propsID;
    int64_t price = 0;
    bool isAdUsed = false;  // an advertisement betters a price once, or goods could go round in a port for ever
    FIELDS(propsID, price, isAdUsed)
};
struct TradeInfo {
    std::vector<TradeGoodsInfo> buyGoods, sellGoods;
    FIELDS(buyGoods, sellGoods)
};

struct MarketGoodsInfo {
    std::string marketGoodsID;
    bool isBuy = false;
    FIELDS(marketGoodsID, isBuy)
};
struct MarketInfo {
    int refreshTimes = 0;
    std::vector<MarketGoodsInfo> marketGoodsInfos;
    FIELDS(refreshTimes, marketGoodsInfos)
};

// Where rewards can be taken several times: a tribe, or a field of food, diamonds or wood.
struct TribeInfo {
    int receiveTimes = 0;
    std::vector<GoodsInfo> rewardInfos;
    FIELDS(receiveTimes, rewardInfos)
};
using FoodField = TribeInfo;
using DiamondField = TribeInfo;
using WoodField = TribeInfo;

struct IslandInfo {
    FIELDS()
};

struct AltarInfo {
    int buyTimes = 0, adsTimes = 0;
    std::string costPropsID;
    int64_t costPropsCount = 0;
    FIELDS(buyTimes, adsTimes, costPropsID, costPropsCount)
};

struct BoxIslandInfo {
    std::vector<GoodsInfo> rewardInfos;
    FIELDS(rewardInfos)
};

struct SailRouteEventInfo {
    float distance = 0;       // of the leg that leads to it
    float avageProgress = 0;  // what each unit of this leg counts for the route's progress
    int sailEventID = 0;
    SailRouteEventType eventType{};
    bool isReceivedSettlement = false;
    bool isSalvaged = false;  // its goods were fished out, as far as a fight left time for it
    // The one that fits the event's type.
    std::optional<LevelInfo> levelInfo;
    std::optional<PubInfo> pubInfo;
    std::optional<TradeInfo> tradeInfo;
    std::optional<MarketInfo> marketInfo;
    std::optional<TribeInfo> tribeInfo;
    std::optional<IslandInfo> islandInfo;
    std::optional<AltarInfo> altarInfo;
    std::optional<BoxIslandInfo> boxIslandInfo;
    std::optional<FoodField> foodFieldInfo;
    std::optional<DiamondField> diamondFieldInfo;
    std::optional<WoodField> woodFieldInfo;
    FIELDS(distance, avageProgress, sailEventID, eventType, isReceivedSettlement, isSalvaged, levelInfo, pubInfo,
           tradeInfo, marketInfo, tribeInfo, islandInfo, altarInfo, boxIslandInfo, foodFieldInfo, diamondFieldInfo,
           woodFieldInfo)
};

struct SailRouteInfo {
    int eventIndex = 0;  // the event that the ship is heading for
    float distance = 0;
    bool isArrived = false;
    std::vector<SailRouteEventInfo> eventInfos;
    int battleWinCount = 0;
    FIELDS(eventIndex, distance, isArrived, eventInfos, battleWinCount)
};

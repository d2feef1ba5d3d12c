#pragma once
// The fleet and the work of its ships. Every timer can be shortened with time props: a Skip takes as many as are still
// needed, at most propCount.

#include "Answers.h"

namespace ApiHelper {

// --- Levels, ships and their heroes: Fleet.cpp
void FleetUpLevel(const GoodsCallback& callBack = nullptr);
void FleetStartUpLevelSlot(int slotID, const Callback& callBack = nullptr);
void FleetEndUpLevelSlot(int slotID, const Callback& callBack = nullptr);
void FleetQuicklyEndUpLevelSlot(int slotID, int64_t propCount, const Callback& callBack = nullptr);
void FleetSlotOnWarHero(int slotID, int64_t heroUID, const Callback& callBack = nullptr);
void FleetSlotOffWarHero(int64_t heroUID, const Callback& callBack = nullptr);

// --- Ships that produce by themselves: Fleet.cpp
void FleetShipPauseWork(int slotID, int64_t pauseTime, const Callback& callBack = nullptr);
void FleetShipStartWork(int slotID, const Callback& callBack = nullptr);
void FleetSkipWorkShip(int slotID, int64_t propCount, const Callback& callBack = nullptr);
void FleetWorkShipReceiveReward(int slotID, const GoodsCallback& callBack = nullptr);

// --- Islands, found by a scout and visited by transports: FleetIslands.cpp
// Answers the new ones by their place.
void FleetStartReconnaissance(int slotID, const Action<int, OrderedMap<int, int>>& callBack = nullptr);
void FleetSkipReconnaissance(int slotID, int64_t propCount, const Callback& callBack = nullptr);
void FleetStartDispatch(int slotID, int scoutSlotID, int islandPositionID, int guideIndex,
                        const Callback& callBack = nullptr);
void FleetEndDispatch(int slotID, const GoodsCallback& callBack = nullptr);
void FleetSkipDispatchDownTime(int slotID, int64_t propCount, const Callback& callBack = nullptr);

// --- Factory, research, recruits, alchemy, trade, supervisor: FleetWork.cpp
void FleetShipStarMake(int slotID, const std::string& formulaID, const Callback& callBack = nullptr);
void FleetShipReceiveMakeReward(int slotID, int index, const GoodsCallback& callBack = nullptr);
void FleetMakeSkipDownTime(int slotID, int index, int64_t propCount, const Callback& callBack = nullptr);

void FleetShipStartUpLevelTechnology(int slotID, const std::string& technologyID, const Callback& callBack = nullptr);
void FleetShipEndUpLevelTechnology(int slotID, const std::string& technologyID, const Callback& callBack = nullptr);
void FleetSkipTecDevelopDownTime(int slotID, const std::string& technologyID, int64_t propCount,
                                 const Callback& callBack = nullptr);

void FleetStartRecruit(int slotID, const Callback& callBack = nullptr);
void FleetEndRecruit(int slotID, const GoodsCallback& callBack = nullptr);
void FleetSkipRecruitTime(int slotID, int64_t propCount, const Callback& callBack = nullptr);

void FleetStartAlchemy(int slotID, const Action<int, GoodsList, int64_t>& callBack = nullptr);  // also the badges
void FleetSkipAlchemyTime(int slotID, int64_t propCount, const Callback& callBack = nullptr);

void FleetStartTrade(int slotID, const std::string& orderID, const Callback& callBack = nullptr);
void FleetEndTrade(int slotID, const GoodsCallback& callBack = nullptr);
void FleetSkipTradeTime(int slotID, int64_t propCount, const Callback& callBack = nullptr);

void StartSupervisor(int slotID, int type, const Callback& callBack = nullptr);

}  // namespace ApiHelper

#pragma once
// The ships of the fleet: how good they are, how long their work takes, what it yields, and what can be raised. Each
// stands in a slot, which decides its kind of work; a hero who leads it makes it faster. Without the slot, or where its
// kind has no such thing, the answer is 0 or nothing. Times are in seconds.

#include "StaticData/AttributeType.h"
#include "StaticData/FleetShipKind.h"
#include "StaticData/HeroJobType.h"
#include "StaticData/StaticFleetOverwatchLevel.h"
#include "model/FleetInfo.h"
#include "model/GoodsInfo.h"
#include "model/HeroBaseInfo.h"
#include "rules/Guns.h"

struct Static_DispatchLand_t;
struct Static_FleetBuild_t;

namespace GameFunction {

const FleetSlotInfo* GetFleetSlot(int fleetSlotId);  // the player's; null without it
// What the slot is at its present level; null without one.
const Static_FleetBuild_t* GetFleetSlotRow(int fleetSlotId);

// --- Ships and their heroes: Fleet.cpp
bool IsUnlockFleetShip(std::string_view id);
bool FleetShipIsOnWar(std::string_view fleetShip);
int64_t GetFleetShipScore(std::string_view fleetShipId);
int64_t GetFleetShipScore(const std::vector<std::string>& fleetShipIds);
int64_t GetFleetShipTotalScore();
float GetFleetShipScorePctByHero(int fleetSlotId);
float GetFleetShipScorePctByHero(int fleetSlotId, const HeroBaseInfo& hero);  // if he led her
bool IsHeroInFleetShip(int64_t heroUid);
// A ship that needs a leader does nothing without one.
bool IsFleetShipAtWork(const FleetSlotInfo& slot);
HeroJobType GetHeroJobTypeByUid(int64_t uid);  // in the fleet
// What the ships' skills add to guns of that type.
float GetFleetAttributeInfo(AttributeType at, ::GunType gt);
// How many ships there are of a kind, at this level or above. A childKind of -1 stands for all.
int GetFleetShipByKind(FleetShipKind shipKind, int childKind, int requireLevel);
int GetFleetSkinWearCount(std::string_view fleetSkinID);
bool IsFleetSkinComplete(std::string_view fleetSkinID);  // another one would be of no use

// --- Raising the fleet and its slots: Fleet.cpp
bool FleetLevelTaskIsComplete();
int64_t GetFleetSlotUplevelRealTime(int slotId, int level);
float GetFleetBuildReduceTime();  // a fraction below 0 if building is faster
int GetFleetBuildMaxCount();      // at the same time
int GetFleetBuildingCount();
bool IsCanFleetBuild(bool isShow);
bool BuildingPropsEnough(int slotId);
bool CanRaiseFleetSlot(int slotId);  // but for a free builder
bool IsFleetBuildRedTip();           // something can be raised
bool IsFleetComplete();              // nothing is left to build or raise

// --- Supervisors, who raise the output of the whole fleet: Fleet.cpp
const Static_FleetOverwatchLevel_t* GetFleetSupervisorData(int fleetSlotID);
const Static_FleetOverwatchLevel_t* GetFleetSupervisorData(int64_t totalExp);
const Static_FleetOverwatchLevel_t* GetFirtFleetSupervisorData();
int64_t GetFleetSupervisorCurExp(int fleetSlotID);
int64_t GetFleetSupervisorTime(int fleetSlotID, int type);  // type 2: for an advertisement
int64_t GetFleetSupervisorAddExp(int fleetSlotID, int type);
bool FleetSuperbisorIsMaxLevel(int64_t totalExp);
float GetFleetSupervisorEffectAttribute();

// --- Work that goes on by itself: FleetWork.cpp
int64_t GetFleetProduceCD(int fleetSlotId);
// In one round of work, or in a minute. isOnLine counts the supervisors in.
int64_t GetFleetProduceCount(int fleetSlotId, bool isSingle, bool isOnLine);
int64_t GetFleetProduceMaxCount(int fleetSlotId);
// The same at the level of that row, with the hero who leads the ship now.
int64_t GetFleetProduceCount(const Static_FleetBuild_t& row, bool isSingle, bool isOnLine);
int64_t GetFleetProduceMaxCount(const Static_FleetBuild_t& row);
int64_t GetFleetFullTime(int fleetSlotId);                     // until there is no room for more
std::vector<GoodsInfo> GetFleetShipPropuceReward(int slotId);  // what waits to be collected

// --- Islands: FleetWork.cpp
int GetFleetReconnaissanceIslandLevel(int fleetSlotId);
int GetFleetReconnaissanceIslandCount(int fleetSlotId);
float GetFleetTransportRewardAddittion(int fleetSlotId);
int64_t GetFleetDispatchTime(int fleetSlotId, const Static_DispatchLand_t& land);
int GetCurDispatchCount();
int GetMaxDispatchCount();
// Whether a ship is on its way to an island, or to any island of that slot.
bool GetIslandIsDispatching(int fleetSlotId, int islandPosition);
bool GetFleetShipSlotIsDispatching(int fleetSlotId);

// --- Factory, research, trade, recruits, alchemy: FleetWork.cpp
std::vector<std::string> GetFleetFactoryUnlockFormulaList(int fleetSlotId);
std::vector<std::string> GetFleetFactoryLockFormulaList(int fleetSlotId);
int GetFleetFactoryFormulaCount(int fleetSlotId);  // how many can wait in line
int64_t GetFleetFactoryFormulaTime(int slotID, std::string_view formulaID);
int GetFleetDevelopmentUnlockLayer(int fleetSlotId);
int64_t GetFleetTechnologyTime(int slotID, std::string_view technologyID, int technologyLevel);
std::string GetFleetTechnologyShipIsPendingTch(int fleetSlotId);  // what is being studied
bool IsFleetResearchComplete(const FleetSlotInfo& ship);          // nothing is left to study
std::vector<std::string> GetFleetTradeUnlockFormulaList(int fleetSlotId);
int64_t GetFleetTradeTime(int slotID, std::string_view orderID);
int64_t GetFleetRecruitMaxTime(int fleetSlotId);
int64_t GetFleetRecruitMaxTime(const Static_FleetBuild_t& row);  // at that level
int64_t GetFleetRecruitRewardCount(int fleetSlotId);
std::string GetFleetRecruitReward(int fleetSlotId);  // draws the kind of a hero
int GetFleetAlchemyTimes(int fleetSlotId);           // a day
int GetFleetAlchemyTime(int fleetSlotId);

// --- How many time props it takes to finish each at once, as far as the player has them: FleetTimeProps.cpp
int64_t GetFleetUplevelRealCostPropCount(int slotId);
int64_t GetFleeWorkRealCostPropCount(int slotId);  // until the storage is full
int64_t GetFleeDispatchRealCostPropCount(int slotId);
int64_t GetFleeTecRealCostPropCount(int slotId, std::string_view tecID);
int64_t GetFleeReconnaissanceRealCostPropCount(int slotId);
int64_t GetFleeRecruitRealCostPropCount(int slotId);
int64_t GetFleeAlchemytRealCostPropCount(int slotId);
int64_t GetFleeTradeRealCostPropCount(int slotId);
int64_t GetFleeMakeRealCostPropCount(int slotId, int formulaIndex);

}  // namespace GameFunction

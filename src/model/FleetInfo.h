#pragma once
// The player's second base: the places of the fleet, and what goes on in each. Times are in seconds.

#include <optional>

#include "TaskInfo.h"

enum class FleetShipStatus { None, Pending, Pause, Complete, Receive };
ENUM_NAMES(FleetShipStatus, None, Pending, Pause, Complete, Receive)

struct FleetShipInfo {
    std::string fleetShipID;
    FIELDS(fleetShipID)
};

struct FleetDispatchInfo {
    int fleetSlotId = 0;  // whose island is the goal
    int islandPositionID = 0;
    int64_t dispatchTime = 0, dispatchTotalTime = 0;
    FleetShipStatus dispatchStatus = FleetShipStatus::None;
    FIELDS(fleetSlotId, islandPositionID, dispatchTime, dispatchTotalTime, dispatchStatus)
};

// One order of the workshop: Pending while it is made, None while it waits its turn.
struct FleetFactoryFormulaInfo {
    int fleetSlotId = 0;
    std::string formulaID;
    int64_t downTime = 0, totalTime = 0;
    TaskStatus makeStatue = TaskStatus::None;
    FIELDS(fleetSlotId, formulaID, downTime, totalTime, makeStatue)
};

struct FleetTechnologyShipInfo {
    int fleetSlotId = 0;
    std::string technologyID;
    int technologyLevel = 0;
    int64_t downTime = 0, totalTime = 0;
    TaskStatus studyStatue = TaskStatus::None;
    FIELDS(fleetSlotId, technologyID, technologyLevel, downTime, totalTime, studyStatue)
};

struct FleetRecruitShipInfo {
    TaskStatus statue = TaskStatus::None;
    int64_t time = 0, totalTime = 0;  // the time passed, counting up
    int64_t propCount = 0;
    FIELDS(statue, time, totalTime, propCount)
};

struct FleetAlchemyShipInfo {
    int times = 0;  // today
    int64_t CD = 0;
    FIELDS(times, CD)
};

struct FleetTradeShipInfo {
    std::string orderID;
    int64_t downTime = 0, totalTime = 0;
    TaskStatus orderStatue = TaskStatus::None;
    FIELDS(orderID, downTime, totalTime, orderStatue)
};

struct FleetSupervisorShipInfo {
    int fleetSlotId = 0;
    int64_t totalExp = 0;
    int curType = 0;
    int64_t time = 0, totalTime = 0;
    TaskStatus execTask = TaskStatus::None;
    FIELDS(fleetSlotId, totalExp, curType, time, totalTime, execTask)
};

struct FleetSlotInfo {
    int slotId = 0;
    int level = 0;  // 0: not built yet
    std::string fleetShipID;
    int64_t heroUId = 0;  // who leads it; 0: nobody
    std::string skinID;
    FleetShipStatus upLevelStatus = FleetShipStatus::None;
    int64_t uplevelTotalTime = 0, upLevelDownTime = 0;
    int64_t produceCount = 0;  // waits to be collected
    int64_t produceDownTime = 0, produceTotalTime = 0;
    FleetShipStatus heroWorkStatus = FleetShipStatus::None;
    int64_t heroWorkPauseTime = 0;
    OrderedMap<int, int> reconnaissanceIslands;  // by place, 0 to 7: the island found
    std::optional<FleetDispatchInfo> dispatchInfo;
    std::vector<FleetFactoryFormulaInfo> factoryFormulaList;
    OrderedMap<std::string, FleetTechnologyShipInfo> technologyInfos;
    std::optional<FleetRecruitShipInfo> recruitInfo;
    std::optional<FleetAlchemyShipInfo> alchemyInfo;
    std::optional<FleetTradeShipInfo> tradeInfo;
    std::optional<FleetSupervisorShipInfo> supervisorInfo;
    FIELDS(slotId, level, fleetShipID, heroUId, skinID, upLevelStatus, uplevelTotalTime, upLevelDownTime, produceCount,
           produceDownTime, produceTotalTime, heroWorkStatus, heroWorkPauseTime, reconnaissanceIslands, dispatchInfo,
           factoryFormulaList, technologyInfos, recruitInfo, alchemyInfo, tradeInfo, supervisorInfo)
};

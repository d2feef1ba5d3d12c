#pragma once
// The cabins and deck facilities of the player's ship, and the collectibles that are kept in them.

#include "StaticData/ShipBuildType.h"
#include "TaskInfo.h"

struct CollectiblesSlotInfo {
    int slotIndex = 0;
    int64_t collectUID = 0;  // -1: emptied
    TaskStatus makeStatus = TaskStatus::None;
    int64_t downTime = 0;  // seconds left
    FIELDS(slotIndex, collectUID, makeStatus, downTime)
};

struct ShipBuildInfo {
    ShipBuildType buildTypeID = ShipBuildType::None;
    int buildLevel = 0;                         // 0: not built yet
    TaskStatus buildStatus = TaskStatus::None;  // Pending while it is being raised
    std::vector<int64_t> heroUIDs;              // who works there, in the order of their coming
    OrderedMap<int, CollectiblesSlotInfo> collectiblesSlotInfos;
    FIELDS(buildTypeID, buildLevel, buildStatus, heroUIDs, collectiblesSlotInfos)
};

// A cabin that works faster for a while.
struct ShipBuildBuf {
    ShipBuildType buildTypeID = ShipBuildType::None;
    int64_t bufDownTime = 0;
    int times = 0;
    FIELDS(buildTypeID, bufDownTime, times)
};

struct CollectInfo {
    int64_t uid = 0;
    std::string collectID;
    int collectLv = 0;
    FIELDS(uid, collectID, collectLv)
};

#pragma once
// Cabins and deck facilities: raising them, and who works there.

#include "Answers.h"
#include "model/ShipBuildInfo.h"

namespace ApiHelper {

// Building may take time; what takes none is done when this returns.
void StartUpLevelShipBuild(ShipBuildType buildType, const Callback& callBack = nullptr);
void UpLevelShipBuild(ShipBuildType buildType, const Callback& callBack = nullptr);  // its time is over
// Makes the cabin work faster for a minute more.
void ActivateShipBuildBuf(ShipBuildType buildType, const Callback& callBack = nullptr);

void ShipBuildOnWarHero(ShipBuildType buildType, int64_t heroUID, const Callback& callBack = nullptr);
void ShipBuildOffWarHero(int64_t heroUID, const Callback& callBack = nullptr);
// Sends idle sailors to the free places in the cabins, each to where they fit best.
void ShipBuildOneKeyOnWarHero(const Callback& callBack = nullptr);

}  // namespace ApiHelper

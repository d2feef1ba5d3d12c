#pragma once
// What can be raised now: cabins, guns, parts and the ship itself. And how much its hold takes.

#include "model/GunInfo.h"
#include "model/ShipBuildInfo.h"

namespace GameFunction {

// The player can pay that for work on the ship. What guns under way cost is as good as spent; it is paid once they are
// done.
bool ShipWorkIsPayable(const std::vector<std::string>& propsIDs, std::vector<int64_t> counts, bool isShowTip = false);
bool ShipBuildIsCanStartMark();  // a place is free in the queue of buildings
bool ShipBuildCanUpLv(ShipBuildType buildType);
bool GunIsUp(int gunSlot, bool isShowTip);
bool ShipPartCanUp(const std::string& partID);  // there are pieces enough

// The next stage of the ship: its conditions alone, and with its price.
bool ShipCanUpStage();
bool IsBuildUpStage();

// The lower, the earlier it is recommended.
int GetBuildPriority(const ShipBuildInfo& cabin);
int GetGunPriority(const GunInfo& gun);
// The cabin or gun to raise next, None when nothing can be.
ShipBuildType GetMinLvShipBuildType();

// From a later fight on the crew turns the helm, which speeds the compass up.
bool IsHelmTurned();

int64_t GetMaxCapacity();
int64_t GetCurCapacity();  // taken by goods for trade

}  // namespace GameFunction

#pragma once
// What the upgrades of all rooms and facilities share.

#include "StaticData/ShipBuildType.h"

// What keeps it from its next level, in the player's words; "" when only its price does.
std::string BuildGate(ShipBuildType type);
// Sends the crew to what has just been paid for; what takes no time is done already.
void ShowWorkBegun(ShipBuildType type);
// Has the crew build or raise the gun of that place, which is paid for once it is done. False, and the player knows why,
// when that can't be.
bool BeginGunWork(int place);

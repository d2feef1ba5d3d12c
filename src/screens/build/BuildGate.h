#pragma once
// What keeps a room of the ship from its next level, in the player's words; "" when only its price does.

#include "StaticData/StaticShipBuild.h"

std::string BuildGate(ShipBuildType room);

#pragma once
// A room of the ship cut open. Houses for collectibles have several, one for each of their places.

#include "StaticData/ShipBuildType.h"

struct CabinBuildCommonMsg {
    ShipBuildType shipBuildType = ShipBuildType::None;
    int slotIndex = 1;
    bool operator==(const CabinBuildCommonMsg&) const = default;
};

// Moves the view to the room and opens its window.
void OpenCabin(const CabinBuildCommonMsg& room);

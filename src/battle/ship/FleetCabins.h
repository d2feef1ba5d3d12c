#pragma once
// The cabins of the fleet: one or two on each ship, by her kind. Most have a sign that shows over the ship when
// something is to be done, and leads there.

#include <span>

#include "StaticData/FleetShipKind.h"
#include "StaticData/ShipBuildType.h"
#include "model/FleetInfo.h"

struct FleetCabin {
    ShipBuildType cabin;
    FleetShipKind ship;
    const char* model;
    // Which of the ship's two signs is its own, and where that hangs on her canvas.
    int sign = -1;
    Vec2 signPlace;
    // The picture that it shows; null: nothing is to be done.
    const char* (*Sign)(const FleetSlotInfo& slot) = nullptr;
    void (*Tap)(const FleetSlotInfo& slot) = nullptr;
    // Waits for a sailor first, and the tap chooses one.
    bool needsHero = false;
    // A slot of its figure, and the number of the picture there.
    const char* look = nullptr;
    int (*Look)(const FleetSlotInfo& slot) = nullptr;
    int fleetLevel = 1;  // from which the sign shows
};

std::span<const FleetCabin> GetFleetCabins();

// Collects what the research ship has found out, and reveals it. Before that it opens her window.
void EndResearch(const FleetSlotInfo& slot);

#pragma once
// Who works where: the places for sailors on deck and in the cabins, and what a press on "post" and "relieve" does.

#include "StaticData/StaticShipBuild.h"
#include "game.h"

namespace CrewDuty {

// The places that the ship, or the cabin at its level, has; and those it can have one day.
int Seats(ShipBuildType place);
int MostSeats(ShipBuildType place);

// Calls back once it is done. Otherwise players learn why not.
void PutOn(ShipBuildType place, int64_t uid, const Action<>& done);
void TakeOff(int64_t uid, const Action<>& done);

}  // namespace CrewDuty

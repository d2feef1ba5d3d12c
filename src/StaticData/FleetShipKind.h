#pragma once
// The kinds of ships in the fleet, each with what the six parameters of its rows in FleetBuild mean.

#include "Prelude.h"

enum class FleetShipKind {
    Work = 1,        // prop, output per minute, storage, seconds of a cycle
    Reconnaissance,  // island level, islands per search, seconds, output, island types, a weight for each island's
                     // place
    Transport,       // extra reward, speed
    Development,     // highest technology layer
    Factory,         // length of the queue, formulas, -, formulas shown locked
    Trade,           // -, orders
    Recrui,          // -, seconds, heroes, their qualities, the weights of those
    Alchemy,         // cycles, seconds
    Treasure,
    Dungeon,
    Supervisor,
};
ENUM_NAMES(FleetShipKind, Work, Reconnaissance, Transport, Development, Factory, Trade, Recrui, Alchemy, Treasure,
           Dungeon, Supervisor)

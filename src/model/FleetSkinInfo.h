#pragma once
// A look for the fleet's ships that the player owns.

#include "Prelude.h"

struct FleetSkinInfo {
    std::string ID;
    int level = 0;
    int64_t exp = 0;
    FIELDS(ID, level, exp)
};

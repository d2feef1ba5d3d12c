/*
 * Searches the technologies, which have a row for each level, so that one row is found by TechID
 * and TechLevel together.
 */
#include "StaticFleetTech.h"

#include <algorithm>

const Static_FleetTech_t* StaticFleetTech::GetFleetTech(std::string_view techID, int tecLevel) const {
    return FirstWhere([&](auto& row) { return row.TechID == techID && row.TechLevel == tecLevel; });
}

std::vector<std::string> StaticFleetTech::GetFleetTechsByLayer(int layer) const {
    // Distinct, because a technology with five levels in the layer would otherwise be listed five
    // times.
    return Distinct(Where([&](auto& row) { return row.TechLayer == layer; }), &Row::TechID);
}

int StaticFleetTech::GetFleetTechMaxLevel(std::string_view id) const {
    // Stays 0 for an unknown id.
    int highest = 0;
    for (auto* row : mRows)
        if (row->TechID == id) highest = std::max(highest, row->TechLevel);
    return highest;
}

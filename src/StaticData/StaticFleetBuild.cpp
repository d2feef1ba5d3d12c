/*
 * Finds the rows of ships by slot, level or position, and tells which slots take heroes. That last
 * answer comes from counts that Derive gathers, so Derive must run after the rows are read.
 */
#include "StaticFleetBuild.h"

const Static_FleetBuild_t* StaticFleetBuild::GetFleetBuild(int slot, int level) const {
    return FirstWhere([&](auto& row) { return row.SlotId == slot && row.Level == level; });
}

const Static_FleetBuild_t* StaticFleetBuild::GetFleetBuildByPos(int pos) const {
    return FirstWhere([&](auto& row) { return row.Order == pos; });
}

// With rows up to level 5, level 4 gives false and 5 gives true. A slot without rows gives true
// for any level from 0, a negative level gives false.
bool StaticFleetBuild::FleetSlotIsMaxLevel(int slot, int level) const {
    return level >= 0 && !FirstWhere([&](auto& row) { return row.SlotId == slot && row.Level > level; });
}

int StaticFleetBuild::GetFleetSlotUnlockLevel(int slot) const {
    auto* unbuilt = LastWhere([&](auto& row) { return row.SlotId == slot && row.Level == 0; });
    return unbuilt ? unbuilt->UnlcokFleetLevel : 0;
}

bool StaticFleetBuild::FleetBuildIsCanOnWar(int slotID) const {
    auto* heroes = mShipOnWarHeroCounts.Find(slotID);
    return heroes && *heroes > 0;
}

void StaticFleetBuild::Derive() {
    // Emptied first, so that counts from an earlier run don't remain.
    mShipOnWarHeroCounts.clear();
    for (auto* row : mRows)
        if (row->Level == 1) mShipOnWarHeroCounts.Add(row->SlotId, row->HeroSlotCount);
}

/*
 * Answers questions about cabins and facilities from lists of levels grouped by kind. Derive
 * builds these lists in table order, and the lookups find nothing before it has run. Several
 * methods take the first or last entry for the lowest or highest level, so the rows of a kind must
 * be sorted by rising level.
 */
#include "StaticShipBuild.h"

void StaticShipBuild::Derive() {
    // Emptied first, so that a repeated call neither doubles the levels nor keeps pointers to
    // earlier rows.
    mShipBuildData.clear();
    for (auto* row : Rows()) mShipBuildData[row->BuildTypeId].push_back(row);
}

const std::vector<const Static_ShipBuild_t*>& StaticShipBuild::Levels(ShipBuildType type) const {
    // Static because a reference to it is returned and has to outlive the call.
    static const std::vector<const Row*> none;
    auto* levels = mShipBuildData.Find(int(type));
    return levels ? *levels : none;
}

const Static_ShipBuild_t* StaticShipBuild::GetShipBuildData(ShipBuildType buildTypeID, int buildLevel) const {
    for (auto* row : Levels(buildTypeID))
        if (row->Level == buildLevel) return row;
    return nullptr;
}

const Static_ShipBuild_t* StaticShipBuild::GetDefaultShipBuildData(ShipBuildType buildTypeID) const {
    auto& levels = Levels(buildTypeID);
    return levels.empty() ? nullptr : levels.front();
}

int StaticShipBuild::GetShipBuildMaxLevel(ShipBuildType buildTypeID) const {
    auto& levels = Levels(buildTypeID);
    return levels.empty() ? 0 : levels.back()->Level;
}

int StaticShipBuild::GetMaxOnWarHeroCount(ShipBuildType buildTypeID) const {
    auto& levels = Levels(buildTypeID);
    return levels.empty() ? 0 : levels.back()->HeroSlotCount;
}

int StaticShipBuild::GetUnlockLv(ShipBuildType shipBuildType, int slotIndex, int type) const {
    // The first row with enough places wins: with HeroSlotCount 1, 1, 2 at levels 1, 2, 3, slot 2
    // gives level 3. Slots count from 1.
    for (auto* row : Levels(shipBuildType))
        if ((type ? row->CollectSlotCount : row->HeroSlotCount) >= slotIndex) return row->Level;
    return -1;
}

int StaticShipBuild::GetCollectionMaxSlotCount(ShipBuildType shipBuildType) const {
    int most = 1;
    for (auto* row : Levels(shipBuildType)) most = std::max(most, row->CollectSlotCount);
    return most;
}

std::vector<const Static_ShipBuild_t*> StaticShipBuild::GetAllOneShipBuildData(BuildPageType buildPageType) const {
    std::vector<const Row*> found;
    for (auto& [type, levels] : mShipBuildData) {
        auto row = std::ranges::find(levels, int(buildPageType), &Row::BuildPageType);
        if (row != levels.end()) found.push_back(*row);
    }
    return found;
}

std::vector<const Static_ShipBuild_t*> StaticShipBuild::GetAllOneShipCabineBuildData() const {
    std::vector<const Row*> found;
    // A kind enters the map only together with its first row, so front() always has one to return.
    // The page of that row decides for the whole kind.
    for (auto& [type, levels] : mShipBuildData)
        if (levels.front()->BuildPageType != int(BuildPageType::Deck)) found.push_back(levels.front());
    return found;
}

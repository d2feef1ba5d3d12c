/*
 * Answers questions about ship stages from the table's rows: the gun maximum over all of them, and
 * the cabins and their level caps for one stage.
 */
#include "StaticShipData.h"

int StaticShipData::GetShipMaxGunCount() const {
    int most = 1;
    for (auto* row : Rows()) most = std::max(most, row->GunCount);
    return most;
}

const std::vector<int>& StaticShipData::GetUnlockShipBuildIds(int shipStage) const {
    // Static, so the returned reference stays valid when no row is found.
    static const std::vector<int> none;
    auto* row = Find(shipStage);
    if (!row || row->UnlockBuildIDs.empty()) row = LastRow();
    return row ? row->UnlockBuildIDs : none;
}

int StaticShipData::GetShipBuildIsMaxLevel(ShipBuildType buildType, int shipStage) const {
    auto* row = Find(shipStage);
    if (!row) return 0;
    size_t position = std::ranges::find(row->UnlockBuildIDs, int(buildType)) - row->UnlockBuildIDs.begin();
    return position < row->BuildMaxLevels.size() ? row->BuildMaxLevels[position] : 0;
}

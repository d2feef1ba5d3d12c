/*
 * Filters the gun rows by quality, kind and unlock level, and finds the best quality. Each call
 * scans the rows anew.
 */
#include "StaticGunType.h"

#include <algorithm>

std::vector<const Static_GunType_t*> StaticGunType::GetGunDatasByQuality(int quality) const {
    return Where([&](auto& row) { return row.Quality == quality; });
}

std::vector<std::string> StaticGunType::GetGunDatasByQuality(int quality, const std::vector<std::string>& ignoreGunIds,
                                                             int gunKind) const {
    auto rows = Where([&](auto& row) {
        // An id in the ignore list drops its gun even if all else fits.
        return row.Quality == quality && (gunKind == -1 || row.GunKind == gunKind) &&
               std::ranges::count(ignoreGunIds, row.ID) == 0;
    });
    return Column(rows, &Row::ID);
}

int StaticGunType::GetMaxQuality() const {
    // Smaller is better, so the search starts at the lowest quality: rows of 103 and 101 give 101,
    // an empty table 107.
    int best = 107;
    for (auto* row : mRows) best = std::min(best, row->Quality);
    return best;
}

std::vector<const Static_GunType_t*> StaticGunType::GetUnlockedTypeGun(int mGunLV) const {
    return Where([&](auto& row) { return row.UnlcokLevel <= mGunLV; });
}

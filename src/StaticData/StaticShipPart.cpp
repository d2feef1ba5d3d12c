/*
 * Keeps mParts, one representative row for each PartID, and filters copies of it by type or suit.
 * Derive has to run before those queries, while the random pick draws from all rows.
 */
#include "StaticShipPart.h"

#include "core/helpers/RandomHelper.h"

void StaticShipPart::Derive() {
    // Emptied first, so deriving again leaves no pointers from an earlier pass.
    mParts.clear();
    for (auto* row : Rows())
        if (std::ranges::none_of(mParts, [&](auto* part) { return part->PartID == row->PartID; }))
            mParts.push_back(row);
}

const Static_ShipPart_t* StaticShipPart::GetRandomShipPartDataByQuality(int quality) const {
    return RandomHelper::RandomItem(Where([&](auto& row) { return row.Quality == quality; }));
}

std::vector<const Static_ShipPart_t*> StaticShipPart::GetAllShipPartInfoByShipPartType(int shipPartType) const {
    auto found = mParts;
    std::erase_if(found, [&](auto* part) { return part->PartType != shipPartType; });
    return found;
}

std::vector<const Static_ShipPart_t*> StaticShipPart::GetOneSuitDatas(std::string_view suitID) const {
    auto found = mParts;
    std::erase_if(found, [&](auto* part) { return part->SuitId != suitID; });
    return found;
}

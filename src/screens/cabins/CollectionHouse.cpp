/*
 * Ties the three houses to the kind of collectible they keep, and opens the window that lists the
 * sources of a kind.
 */
#include "CollectionHouse.h"

#include "StaticData/StaticGetFunction.h"
#include "core/Dialogs.h"
#include "ui/DialogManager.h"

CollectType CollectionHouse::Kind(ShipBuildType cabin) {
    switch (cabin) {
        case ShipBuildType::AnimalHouse:
            return CollectType::RareAnimals;
        case ShipBuildType::PlantHouse:
            return CollectType::SpiritPlant;
        case ShipBuildType::TreasureHouse:
            return CollectType::Qizhen;
        default:
            // Other cabins get None, which callers can use to tell that no collectible belongs
            // there.
            return CollectType::None;
    }
}

void CollectionHouse::ShowSources(CollectType kind) {
    // Indexed by the number of the CollectType, so the order here must follow that enum, and a new
    // kind needs its own entry.
    constexpr GetPropType sources[] = {GetPropType::None, GetPropType::RareAnimals, GetPropType::Botany,
                                       GetPropType::Qizhen};
    DialogManager::Instance().CreateDialog(Constant::GetFunctionDialog, {{"getPropType", sources[int(kind)]}});
}

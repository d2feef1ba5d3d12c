#pragma once
// Which collectibles a cabin keeps, and where players find more of them.

#include "StaticData/ShipBuildType.h"
#include "StaticData/StaticCollectibles.h"

namespace CollectionHouse {

CollectType Kind(ShipBuildType cabin);  // None: it keeps none
void ShowSources(CollectType kind);

}  // namespace CollectionHouse

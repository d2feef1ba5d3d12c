#pragma once
// Which collectibles a cabin keeps, and where players find more of them.

#include "StaticData/StaticCollectibles.h"
#include "StaticData/StaticShipBuild.h"

namespace CollectionHouse {

CollectType Kind(ShipBuildType cabin);  // None: it keeps none
void ShowSources(CollectType kind);

}  // namespace CollectionHouse

#pragma once
// Looks for the fleet's ships.

#include "Answers.h"

namespace ApiHelper {

// One that the player owns grows instead.
void AddFleetSkin(const std::string& fleetSkinID, const Callback& callBack = nullptr);

// Its level says how many ships may wear one at the same time.
void WearFleetSkin(const std::string& fleetSkinID, int slotID, const Callback& callBack = nullptr);
void WearOffFleetSkin(int slotID, const Callback& callBack = nullptr);

}  // namespace ApiHelper

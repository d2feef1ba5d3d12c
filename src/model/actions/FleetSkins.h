#pragma once
// Looks for the fleet's ships.

#include "Answers.h"

namespace ApiHelper {

// One that the player owns grows instead.
void AddFleetSkin(const std::string& fleetSkinID, const Callback& callBack = nullptr);

}  // namespace ApiHelper

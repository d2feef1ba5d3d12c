#pragma once
// How strong the ship is, and what makes its guns stronger.

#include <optional>

#include "StaticData/AttributeType.h"
#include "model/ShipPartInfo.h"

namespace GameFunction {

// With a gun tried out in one place; (-1, "") for the ship as it is.
float GetShipFightPower(int gunSlotIndex, std::string_view gunID);
// The base value leaves out what the ship adds.
float GetGunAttack(std::string_view gunID, int level, int gunAptitude, bool isBaseValue);
// As the gun's pages tell it: the base value with the research into its kind.
float GetShownGunAttack(std::string_view gunID, int level, int gunAptitude);

// What a gun gains from its own grade, from the crew's skills, and from the fleet's research.
AttributeMap GetGunTechnologyAttribute(std::string_view gunID);
AttributeMap GetGunAttributeByHeroSkill(std::string_view gunID);
AttributeMap GetGunAttributeByFleetDevelopShip(std::string_view gunID);

// Nothing unless the three worn ship parts belong together.
std::optional<ShipSuitData> GetShipPartSuitData();
int GetShipPartAllLevel();

}  // namespace GameFunction

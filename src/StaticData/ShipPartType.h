#pragma once
// The places of the parts that dress up the ship.

#include "Prelude.h"

enum class ShipPartType { ShipHead = 1, ShipBody, ShipTail };
ENUM_NAMES(ShipPartType, ShipHead, ShipBody, ShipTail)

#pragma once
// Parts that change the look and strength of the player's ship.

#include "StaticData/AttributeType.h"
#include "StaticData/ShipPartType.h"

struct NewShipPartInfo {
    std::string shipParID;
    int qualityLevel = 0;  // from 1
    FIELDS(shipParID, qualityLevel)
};

struct NewWearShipPartInfo {
    ShipPartType shipPartType{};
    std::string partID;   // "": none
    bool isHide = false;  // its looks are switched off
    FIELDS(shipPartType, partID, isHide)
};

// What parts were in the first versions of the game. Old saves still bring them.
struct ShipPartInfo {
    int64_t UID = 0;
    std::string ID;
    OrderedMap<AttributeType, float> attributes;
    FIELDS(UID, ID, attributes)
};

struct WearShipPartInfo {
    ShipPartType shipPartType{};
    int64_t partUID = 0;
    bool isHide = false;
    FIELDS(shipPartType, partUID, isHide)
};

// What the worn parts of one set give together.
struct ShipSuitData {
    std::string suitID;
    int qualityLevel = 0;
    OrderedMap<AttributeType, float> attributes;
    FIELDS(suitID, qualityLevel, attributes)
};

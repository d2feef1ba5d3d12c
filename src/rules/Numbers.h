#pragma once
// Values worked out from their parts, and how numbers are written for the player.

#include "StaticData/AttributeType.h"
#include "StaticData/QualityType.h"

namespace GameFunction {

// Short, for the labels whose font draws the letters as units: "1.2k", in traditional Chinese "1.5m" for 15000.
std::string GetScienceNumber(int64_t number);
// The same for labels with an ordinary font: "1.2K", in traditional Chinese "1.5萬".
std::string GetScienceNumberNormalFont(int64_t number);
// A numeral, not translated.
std::string GetQualityStr(QualityType qualityType);

// The value of an attribute from its five parts.
float GetAttributeMaxValue(AttributeType aType, const AttributeMap& attributes);
// What a treasure adds at a level, in the order of its row.
AttributeMap GetTreasureAddValue(std::string_view treasureID, int level);
// What a skin adds, in percent; without a level at that of the player's skin.
float GetSkinAddAttribute(std::string_view skinID, int level);
float GetSkinAddAttribute(std::string_view skinID);

// In the plane; z counts for nothing. The angle is the direction from pos2 to pos1, above -180 and up to 180 degrees.
float getDistanceByPoint(Vec2 pos1, Vec2 pos2);
float GetAngleByPoint(Vec2 pos1, Vec2 pos2);

}  // namespace GameFunction

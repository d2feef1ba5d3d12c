#pragma once
// Values worked out from their parts, and how numbers are written for the player.

#include "StaticData/AttributeType.h"
#include "StaticData/QualityType.h"

namespace GameFunction {

// Short: "1.2K", "3M", "1.5B"; in Chinese "1.5万" for 15000 and "2亿".
std::string GetScienceNumber(int64_t number);
// The same: every font of this game has all letters.
inline std::string GetScienceNumberNormalFont(int64_t number) { return GetScienceNumber(number); }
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

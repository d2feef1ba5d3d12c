/*
 * Draws a value from a range, and reads a range from text by way of a Vec2.
 */
#include "SkillTypes.h"

#include "core/helpers/RandomHelper.h"

float Range::Draw() const { return RandomHelper::RandomRange(Start, End); }

bool ParseText(std::string_view text, Range& out) {
    Vec2 both;
    bool isClean = ParseText(text, both);
    // Written even when the text does not parse.
    out = {both.x, both.y};
    return isClean;
}

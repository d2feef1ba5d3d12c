/*
 * Writes a treasure's description by putting its values at a level into numbered placeholders.
 */
#include "StaticTreasure.h"

#include <cmath>

#include "StaticTranslationText.h"
#include "core/Utils/Parse.h"
#include "core/Utils/Text.h"
#include "rules/Numbers.h"

std::string StaticTreasure::GetTreasureDes(std::string_view treasureID, int level) const {
    auto* row = Find(treasureID);
    if (!row) return "";
    std::string text = Translated(row->Des);
    auto isPercentage = Utils::ParseIntStrings(row->IsPercentage, ';');
    size_t i = 0;
    for (auto [type, value] : GameFunction::GetTreasureAddValue(treasureID, level)) {
        // The flag is read before i is raised, as flags count from 0 but placeholders from 1;
        // 0.125 becomes 12.5.
        if (i < isPercentage.size() && isPercentage[i] != 0) value *= 100;
        text = Utils::Replace(text, fmt::format("<number{}>", ++i), fmt::format("{}", std::round(value * 100) / 100));
    }
    return text;
}

/*
 * Selects the technology rows of a gun and reads single attributes out of them. The attribute
 * lookup picks its row through the stage lookup, so both agree on which grade counts.
 */
#include "StaticGunTechnology.h"

#include <algorithm>

#include "core/Utils/Parse.h"
#include "rules/Numbers.h"

std::vector<const Static_GunTechnology_t*> StaticGunTechnology::GetGunTechnologyData(std::string_view gunID) const {
    return Where([&](auto& row) { return row.GunId == gunID; });
}

const Static_GunTechnology_t* StaticGunTechnology::GetGunTechnologyData(std::string_view gunID,
                                                                        int aptitudeScoreID) const {
    // Takes the last match in table order, so a gun's rows must stand by rising grade: with rows
    // for 1, 3 and 5, a score of 4 gives row 3.
    return LastWhere([&](auto& row) { return row.GunId == gunID && row.UnlockGunAptitudeScoreID <= aptitudeScoreID; });
}

int StaticGunTechnology::GetGunTechnologyData(std::string_view gunId, int scoreID, int attributeType) const {
    auto* stage = GetGunTechnologyData(gunId, scoreID);
    if (!stage) return 0;
    auto types = Utils::ParseIntStrings(stage->AttributeTypes, ';');
    auto values = Utils::ParseFloatStrings(stage->AttributeValues, ';');
    AttributeMap attributes;
    // Stops at the shorter list, and a type listed twice adds up: types 1;1 with values 5;7 store
    // 12.
    for (size_t i = 0; i < std::min(types.size(), values.size()); ++i) attributes[AttributeType(types[i])] += values[i];
    return ToInt(GameFunction::GetAttributeMaxValue(AttributeType(attributeType), attributes));
}

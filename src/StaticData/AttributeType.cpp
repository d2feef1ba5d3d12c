/*
 * Expands the ATTRIBUTES list a second time, to pair each attribute and each of its five parts
 * with its spelling, so that MaxHpPct is listed as "MaxHpPct".
 */
#include "AttributeType.h"

// clang-format off
EnumList<AttributeType> EnumEntries(AttributeType) {
    using enum AttributeType;
    static constexpr EnumEntry<AttributeType> entries[] = {
#define ATTRIBUTE(name, code) \
        {name, #name}, {name##Base, #name "Base"}, {name##Add, #name "Add"}, {name##Pct, #name "Pct"}, \
        {name##FinalAdd, #name "FinalAdd"}, {name##FinalPct, #name "FinalPct"},
        ATTRIBUTES(ATTRIBUTE)
#undef ATTRIBUTE
    };
    return {std::begin(entries), std::end(entries)};
}
// clang-format on

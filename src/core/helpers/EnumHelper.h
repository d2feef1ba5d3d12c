#pragma once
// The members of an enum by position and by name.

#include <algorithm>

#include "Prelude.h"

namespace EnumHelper {

// The position of the member with this number when all stand in ascending order, negative ones last; -1 without one.
template <NamedEnum T>
int EnumIndex(int value) {
    auto entries = EnumEntries(T{});
    if (std::ranges::none_of(entries, [&](auto& entry) { return int(entry.value) == value; })) return -1;
    return int(std::ranges::count_if(entries, [&](auto& entry) { return uint32_t(entry.value) < uint32_t(value); }));
}

// The member of exactly this name; the zero value without one.
template <NamedEnum T>
T FromString(std::string_view str) {
    T member{};
    EnumFromName(str, member);
    return member;
}

}  // namespace EnumHelper

#pragma once
// ENUM_NAMES(TaskStatus, Pending, Done) gives an enum the names that files and log lines use, in the order of its
// members. It stands in the enum's own namespace.

#include <span>
#include <string_view>
#include <type_traits>

#include "ForEach.h"

namespace engine {

template <class E>
struct EnumEntry {
    E value;
    std::string_view name;
};

#define ENUM_NAME_ENTRY(member) {Enum_::member, #member},
#define ENUM_NAMES(Type, ...)                                                                              \
    inline std::span<const ::engine::EnumEntry<Type>> EnumEntries(Type) {                                  \
        using Enum_ = Type;                                                                                \
        static constexpr ::engine::EnumEntry<Type> entries[] = {FOR_EACH(ENUM_NAME_ENTRY, __VA_ARGS__)};   \
        return entries;                                                                                    \
    }

template <class E>
concept NamedEnum = std::is_enum_v<E> && requires(E e) { EnumEntries(e); };

// The member's name, or "" for a number that no member has.
template <NamedEnum E>
std::string_view EnumName(E value) {
    for (auto& entry : EnumEntries(value))
        if (entry.value == value) return entry.name;
    return "";
}

template <NamedEnum E>
bool EnumFromName(std::string_view name, E& value) {
    for (auto& entry : EnumEntries(value)) {
        if (entry.name != name) continue;
        value = entry.value;
        return true;
    }
    return false;
}

}  // namespace engine

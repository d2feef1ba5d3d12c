#pragma once
// ENUM_NAMES(TaskStatus, Pending, Done) gives an enum the names that files and log lines use, in the order of its
// members. It belongs in the enum's own namespace.

#include <iterator>
#include <string_view>
#include <type_traits>

#include "ForEach.h"

namespace engine {

template <class E>
struct EnumEntry {
    E value;
    std::string_view name;
};
// In place of a std::span, which costs every file some 10 ms for each enum that it sees.
template <class E>
struct EnumList {
    const EnumEntry<E>*first, *last;
    const EnumEntry<E>* begin() const { return first; }
    const EnumEntry<E>* end() const { return last; }
};

#define ENUM_NAME_ENTRY(member) {Enum_::member, #member},
#define ENUM_NAMES(Type, ...)                                                                            \
    inline ::engine::EnumList<Type> EnumEntries(Type) {                                                  \
        using Enum_ = Type;                                                                              \
        static constexpr ::engine::EnumEntry<Type> entries[] = {FOR_EACH(ENUM_NAME_ENTRY, __VA_ARGS__)}; \
        return {std::begin(entries), std::end(entries)};                                                 \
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

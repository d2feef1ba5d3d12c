#pragma once
// From text to a field, chosen by the field's type: table cells and template attributes alike. Every function writes the
// best value it can (0 for what is no number) and tells whether the text was a clean one. Tables are lenient and ignore
// the answer; templates report it.

#include <string>
#include <string_view>
#include <vector>

#include "Enum.h"
#include "Geometry.h"

namespace engine {

// An optional sign, digits, at most one point, digits; nothing else. All of it may be missing.
bool IsNumberText(std::string_view text);
// The nearest whole number toward zero that fits; 0 for NaN.
int32_t ToInt(float value);
int64_t ToLong(double value);

bool ParseText(std::string_view text, bool& out);  // "true" in any letter case
bool ParseText(std::string_view text,
               int32_t& out);  // read as a float and cut toward zero, like every number of the tables
bool ParseText(std::string_view text, int64_t& out);
bool ParseText(std::string_view text, float& out);
bool ParseText(std::string_view text, std::string& out);
bool ParseText(std::string_view text, Vec2& out);    // "3 4", or "3" for both
bool ParseText(std::string_view text, Vec3& out);    // "3 4" or "3 4 5"
bool ParseText(std::string_view text, Insets& out);  // "all", "sides ends" or "left top right bottom"
bool ParseText(std::string_view text, Colour& out);  // "#rrggbb", "#rrggbbaa" or one of a few names

// The shortest text that is read back as the same value.
std::string ToText(float value);
inline std::string ToText(Vec2 value) { return ToText(value.x) + " " + ToText(value.y); }
inline std::string ToText(std::string value) { return value; }

// The parts between separators; empty parts are kept, an empty text has none.
std::vector<std::string_view> Split(std::string_view text, char separator);

template <class E>
    requires std::is_enum_v<E>
bool ParseText(std::string_view text, E& out) {  // by name or by number
    if constexpr (NamedEnum<E>)
        if (EnumFromName(text, out)) return true;
    int32_t number = 0;
    bool clean = !text.empty() && ParseText(text, number);
    out = E(number);
    return clean;
}

template <class T>
bool ParseText(std::string_view text, std::vector<T>& out) {  // "1;2;3"
    out.clear();
    bool clean = true;
    for (auto part : Split(text, ';')) {
        T item{};
        clean &= ParseText(part, item);
        out.push_back(std::move(item));
    }
    return clean;
}

}  // namespace engine

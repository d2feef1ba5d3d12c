#pragma once
// Reads the text cells of the tables and other stored texts. Nothing here fails: what is no number counts as 0.

#include "Prelude.h"
#include "core/helpers/RandomHelper.h"

namespace Utils {

template <class T>
T ParseCell(std::string_view text) {
    T value{};
    ParseText(text, value);
    return value;
}

template <class T>
std::vector<T> ParseCells(std::string_view text, char split) {
    std::vector<T> values;
    for (auto part : Split(text, split)) values.push_back(ParseCell<T>(part));
    return values;
}

inline bool IsNumeric(std::string_view value) { return IsNumberText(value); }
inline int32_t IntParseByString(std::string_view str) { return ParseCell<int32_t>(str); }
inline int64_t LongParseByString(std::string_view str) { return ParseCell<int64_t>(str); }
inline float FloatParseByString(std::string_view str) { return ParseCell<float>(str); }
inline bool BooleanParseByString(std::string_view str) { return ParseCell<bool>(str); }

// One cell with several values. Empty parts count; an empty text has none.
inline auto ParseStrings(std::string_view szString, char split) { return ParseCells<std::string>(szString, split); }
inline auto ParseIntStrings(std::string_view szString, char split) { return ParseCells<int32_t>(szString, split); }
inline auto ParseLongStrings(std::string_view szString, char split) { return ParseCells<int64_t>(szString, split); }
inline auto ParseFloatStrings(std::string_view szString, char split) { return ParseCells<float>(szString, split); }
inline auto ParseBooleanStrings(std::string_view szString, char split) { return ParseCells<bool>(szString, split); }

// One of those values, each as likely as the next.
inline std::string GetRandomCharByString(std::string_view szString, char split) {
    return RandomHelper::RandomItem(ParseStrings(szString, split));
}
inline int32_t GetRandomIntByString(std::string_view szString, char split) {
    return RandomHelper::RandomItem(ParseIntStrings(szString, split));
}
inline int64_t GetRandomLongByString(std::string_view szString, char split) {
    return RandomHelper::RandomItem(ParseLongStrings(szString, split));
}
inline float GetRandomFloatByString(std::string_view szString, char split) {
    return RandomHelper::RandomItem(ParseFloatStrings(szString, split));
}

}  // namespace Utils

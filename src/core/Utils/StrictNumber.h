#pragma once
// Reads a number that has to be one. Most cells of the tables are read leniently (Parse.h); this is for the values
// where a slip of the pen must not pass for 0.

#include <charconv>
#include <cmath>

#include "Prelude.h"
#include "engine/object/FromChars.h"

namespace Utils {

struct BadNumber : std::runtime_error {
    explicit BadNumber(std::string_view text) : runtime_error(fmt::format("\"{}\" is no such number", text)) {}
};

// Spaces around it are allowed. Throws BadNumber, also when it is out of range or has a fraction that T cannot keep.
template <class T>
T StrictNumber(std::string_view text) {
    size_t start = std::min(text.find_first_not_of(' '), text.size());
    std::string_view number = text.substr(start, text.find_last_not_of(' ') + 1 - start);
    if (number.starts_with('+') && !number.starts_with("+-")) number.remove_prefix(1);
    T value{};
    auto [end, error] = engine::FromChars(number.data(), number.data() + number.size(), value);
    if (error != std::errc() || end != number.data() + number.size() || !std::isfinite(float(value)))
        throw BadNumber(text);
    return value;
}

// Several, between separators.
template <class T>
std::vector<T> StrictNumbers(std::string_view text, char split) {
    std::vector<T> values;
    for (auto part : Split(text, split)) values.push_back(StrictNumber<T>(part));
    return values;
}

}  // namespace Utils

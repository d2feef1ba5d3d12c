#pragma once
// std::from_chars for every kind of number: the standard library of phones reads no fractions before its version 20.

#include <fast_float/fast_float.h>

#include <charconv>
#include <cmath>
#include <type_traits>

namespace engine {

template <class T>
    requires std::is_integral_v<T>
std::from_chars_result FromChars(const char* begin, const char* end, T& value) {
    return std::from_chars(begin, end, value);
}

template <class T>
    requires std::is_floating_point_v<T>
std::from_chars_result FromChars(const char* begin, const char* end, T& value,
                                 std::chars_format format = std::chars_format::general) {
    bool exponents = format != std::chars_format::fixed;
    auto read = fast_float::from_chars(begin, end, value,
                                       exponents ? fast_float::chars_format::general : fast_float::chars_format::fixed);
    // It takes what is too large for infinite; the word "inf" ends with a letter.
    bool tooLarge = read.ec == std::errc() && std::isinf(value) && read.ptr[-1] <= '9';
    return {read.ptr, tooLarge ? std::errc::result_out_of_range : read.ec};
}

}  // namespace engine

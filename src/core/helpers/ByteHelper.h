#pragma once
// Bytes as text and numbers as bytes. A range of an array is its subspan.

#include <concepts>
#include <span>

#include "Prelude.h"

namespace ByteHelper {

// The format is "x" or "X" for small or capital digits, and the least number of digits of each byte.
std::string ToHex(std::span<const uint8_t> bytes, std::string_view format = "X2");
inline std::string ToHex(uint8_t b) { return ToHex(std::span(&b, 1)); }

// Texts are UTF-8 everywhere, so both say the same.
inline std::string Utf8ToStr(std::span<const uint8_t> bytes) { return {bytes.begin(), bytes.end()}; }
inline std::string ToStr(std::span<const uint8_t> bytes) { return Utf8ToStr(bytes); }

// The lowest byte comes first.
template <std::integral T>
void WriteTo(std::span<uint8_t> bytes, size_t offset, T number) {
    if (offset > bytes.size() || bytes.size() - offset < sizeof(T)) throw std::out_of_range("no room for the number");
    for (size_t i = 0; i < sizeof(T); ++i) bytes[offset + i] = uint8_t(number >> 8 * i);
}

}  // namespace ByteHelper

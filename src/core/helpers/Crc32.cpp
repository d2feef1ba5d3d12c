/*
 * Computes the CRC-32 of a text one byte at a time through a table; an empty text gives 0.
 */
#include "Crc32.h"

#include <array>

namespace Crc32 {
namespace {

// Each entry is its index after eight shift steps, worked out at compile time.
constexpr auto crcTable = [] {
    std::array<uint32_t, 256> table{};
    for (uint32_t i = 0; i < 256; ++i) {
        table[i] = i;
        for (int bit = 0; bit < 8; ++bit) table[i] = table[i] >> 1 ^ (table[i] & 1 ? 0xEDB88320 : 0);
    }
    return table;
}();

}  // namespace

uint32_t GetCrc32(std::string_view msg) {
    uint32_t crc = 0xFFFFFFFF;
    for (unsigned char byte : msg) crc = crc >> 8 ^ crcTable[(crc ^ byte) & 0xFF];
    return ~crc;
}

}  // namespace Crc32

/*
 * Writes bytes as hexadecimal text, padding each to the width in the format: 10 under "X2" gives
 * "0A".
 */
#include "ByteHelper.h"

namespace ByteHelper {

std::string ToHex(std::span<const uint8_t> bytes, std::string_view format) {
    int32_t digits = 0;
    ParseText(format.substr(1), digits);
    std::string text;
    for (uint8_t byte : bytes)
        text += format[0] == 'x' ? fmt::format("{:0{}x}", byte, digits) : fmt::format("{:0{}X}", byte, digits);
    return text;
}

}  // namespace ByteHelper

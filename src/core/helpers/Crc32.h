#pragma once
// A short number for a text: the usual CRC-32. Sounds that play are known by it.

#include <cstdint>
#include <string_view>

namespace Crc32 {

uint32_t GetCrc32(std::string_view msg);

}

#pragma once
// Bytes as plain text, and the fingerprint of bytes.

#include <string>
#include <string_view>

namespace engine {

std::string Base64Encode(std::string_view bytes);
std::string Base64Decode(std::string_view text);  // throws std::runtime_error on bad text
std::string Md5Hex(std::string_view bytes);       // 32 lower-case digits

}  // namespace engine

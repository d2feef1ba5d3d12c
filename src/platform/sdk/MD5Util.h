#pragma once
// Fingerprints as the publisher's server reads them.

#include <cctype>

#include "engine/store/Digest.h"

namespace MD5Util {

inline std::string ComputeHash(const std::string& sourceText, bool toUpper) {
    std::string hash = engine::Md5Hex(sourceText);
    if (toUpper)
        for (char& digit : hash) digit = char(std::toupper(digit));
    return hash;
}

}  // namespace MD5Util

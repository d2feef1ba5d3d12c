/*
 * Reads the whole file into memory and hashes it in one piece.
 */
#include "MD5Helper.h"

#include <fstream>

#include "engine/store/Digest.h"

namespace MD5Helper {

std::string FileMD5(const std::string& filePath) {
    std::ifstream file;
    // Set before open, so that a file that cannot be opened throws instead of being hashed as
    // empty.
    file.exceptions(std::ios::failbit | std::ios::badbit);
    file.open(filePath, std::ios::binary);
    return engine::Md5Hex(std::string(std::istreambuf_iterator<char>(file), {}));
}

}  // namespace MD5Helper

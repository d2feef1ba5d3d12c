#pragma once
// The fingerprint of a file.

#include <string>

namespace MD5Helper {

std::string FileMD5(const std::string& filePath);  // 32 lower-case digits; throws when there is no such file

}

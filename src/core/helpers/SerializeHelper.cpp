/*
 * Reads and writes whole files as raw bytes and checks that a file exists; the templates of the
 * header build on these.
 */
#include "SerializeHelper.h"

#include <filesystem>
#include <fstream>
#include <iterator>

namespace SerializeHelper {

std::string ReadFile(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    std::string bytes(std::istreambuf_iterator<char>(file), {});
    // An empty file passes, because the iterators do not touch the stream's state; a failed open
    // is caught here.
    if (!file) throw std::runtime_error("cannot read " + path);
    return bytes;
}

void WriteFile(const std::string& path, std::string_view bytes) {
    std::ofstream file(path, std::ios::binary);
    // Without the flush, a failed write could stay unnoticed until after the check.
    file << bytes << std::flush;
    if (!file) throw std::runtime_error("cannot write " + path);
}

bool XmlFileExists(const std::string& path) {
    if (std::filesystem::exists(path)) return true;
    LogWarning("Xml文件不存在:" + path);
    return false;
}

}  // namespace SerializeHelper

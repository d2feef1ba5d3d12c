#pragma once
// Writes a page as the build does.

#include <lz4.h>

#include <fstream>
#include <string>

inline void WritePage(const std::string& file, const void* pixels, int size) {
    std::string packed(LZ4_compressBound(size), '\0');
    packed.resize(LZ4_compress_default(static_cast<const char*>(pixels), packed.data(), size, int(packed.size())));
    std::ofstream(file, std::ios::binary) << packed;
}

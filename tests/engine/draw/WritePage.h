/*
 * Cuts a picture of four bytes a pixel into strips of kStripRows rows and writes each as a
 * four-byte length, lowest byte first, and its own LZ4 block.
 */
#pragma once
// Writes a page as the build does.

#include <lz4.h>

#include <algorithm>
#include <fstream>
#include <string>

#include "engine/assets/Pages.h"

inline void WritePage(const std::string& file, const void* pixels, int width, int height) {
    std::ofstream out(file, std::ios::binary);
    for (int y = 0; y < height; y += engine::kStripRows) {
        // The last strip holds just the rows that are left.
        int size = std::min(engine::kStripRows, height - y) * width * 4;
        std::string packed(LZ4_compressBound(size), '\0');
        int packedSize = LZ4_compress_default(static_cast<const char*>(pixels) + y * width * 4, packed.data(), size,
                                              int(packed.size()));
        for (int i = 0; i < 4; ++i) out.put(char(packedSize >> i * 8));
        out.write(packed.data(), packedSize);
    }
}

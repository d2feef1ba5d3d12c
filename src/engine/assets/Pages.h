#pragma once
// The large images on which the build has laid all pictures. Below their used part a page is free for glyphs.

#include <string>
#include <vector>

namespace engine {

struct PageFile {
    std::string path;
    int width = 0, height = 0, usedHeight = 0;
};

const std::vector<PageFile>& ContentPages();

}  // namespace engine

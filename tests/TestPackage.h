#pragma once
// A package with only the files that a test gives it, read instead of the game's own until the test ends.

#include <map>
#include <string>
#include <vector>

#include "TempFolder.h"

class TestPackage {
  public:
    // Texts by path, written as the build would; the pictures are 10 x 20 each.
    explicit TestPackage(std::map<std::string, std::string> files, const std::vector<std::string>& pictures = {});

  private:
    TempFolder folder;
};

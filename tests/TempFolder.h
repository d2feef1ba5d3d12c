#pragma once
// A folder of its own for a test, gone when the test ends.

#include <string>

class TempFolder {
  public:
    TempFolder();
    ~TempFolder();
    TempFolder(const TempFolder&) = delete;

    std::string path;
};

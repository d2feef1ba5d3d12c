#pragma once
// A folder of its own for a test, gone when the test ends.

#include <stdlib.h>

#include <filesystem>
#include <stdexcept>
#include <string>

class TempFolder {
  public:
    TempFolder() : path((std::filesystem::temp_directory_path() / "treasure-XXXXXX").string()) {
        if (!mkdtemp(path.data())) throw std::runtime_error("cannot make " + path);
    }
    ~TempFolder() {
        std::error_code ignored;
        std::filesystem::remove_all(path, ignored);
    }
    TempFolder(const TempFolder&) = delete;

    std::string path;
};

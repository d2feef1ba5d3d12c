#include "TempFolder.h"

#include <stdlib.h>

#include <filesystem>
#include <stdexcept>

TempFolder::TempFolder() : path((std::filesystem::temp_directory_path() / "treasure-XXXXXX").string()) {
    if (!mkdtemp(path.data())) throw std::runtime_error("cannot make " + path);
}

TempFolder::~TempFolder() {
    std::error_code ignored;
    std::filesystem::remove_all(path, ignored);
}

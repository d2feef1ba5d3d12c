/*
 * Ties a folder under the system's temporary path to the life of an object, and copies one such
 * folder into another.
 */
#include "TempFolder.h"

#include <stdlib.h>

#include <filesystem>
#include <stdexcept>

TempFolder::TempFolder() : path((std::filesystem::temp_directory_path() / "treasure-XXXXXX").string()) {
    // mkdtemp replaces the six X in place, so path holds the real name afterwards.
    if (!mkdtemp(path.data())) throw std::runtime_error("cannot make " + path);
}

TempFolder::~TempFolder() {
    // With an error code remove_all reports trouble instead of throwing, which in a destructor
    // would end the program.
    std::error_code ignored;
    std::filesystem::remove_all(path, ignored);
}

void TempFolder::CopyFrom(const TempFolder& other) {
    using std::filesystem::copy_options;
    // Again while the game is writing a copy of its own.
    std::error_code trouble;
    // Files can vanish or change during the copy. After any error the whole pass starts again over
    // what is already there, until one goes through.
    do std::filesystem::copy(other.path, path, copy_options::recursive | copy_options::overwrite_existing, trouble);
    while (trouble);
}

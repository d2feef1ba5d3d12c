#pragma once
// A folder of its own for a test, gone when the test ends.

#include <string>

class TempFolder {
  public:
    TempFolder();
    ~TempFolder();
    TempFolder(const TempFolder&) = delete;

    // All that lies there now, as if the phone had been switched off in the middle of a game.
    void CopyFrom(const TempFolder& other);

    std::string path;
};

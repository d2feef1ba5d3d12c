#pragma once
// Whole folders of files outside the game's own content. Failures of the file system are thrown.

#include <string>
#include <vector>

namespace FileHelper {

// Adds every file below dir: its own first, then those of each folder in it.
void GetAllFiles(std::vector<std::string>& files, const std::string& dir);
// Deletes the files below dir that end with ext, or all of them when ext is empty. The folders stay.
void DeleteFile(const std::string& dir, const std::string& ext);
void CleanDirectory(const std::string& dir);
// Throws when the target's path begins with the source's: a folder cannot be copied into itself.
void CopyDirectory(const std::string& srcDir, const std::string& tgtDir);

}  // namespace FileHelper

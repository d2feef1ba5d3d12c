#pragma once
// A package with only the files that a test gives it, read instead of the game's own until the test ends.

#include <fstream>
#include <map>
#include <string>
#include <vector>

#include "TempFolder.h"
#include "engine/assets/Asset.h"

class TestPackage {
  public:
    // Texts by path; the pictures are 10 x 20 each.
    explicit TestPackage(std::map<std::string, std::string> files, const std::vector<std::string>& pictures = {}) {
        files.emplace("styles.xml", "<Styles/>");
        std::ofstream index(folder.path + "/index.txt");
        index << "page\tpage.png\t64\t64\t64\n";
        for (auto& picture : pictures) index << "picture\t" << picture << "\t0\t0\t0\t10\t20\t0\t0\t1\t0\t0\n";
        for (auto& [path, text] : files) {
            index << "file\t" << path << "\n";
            std::filesystem::path file = folder.path + "/" + path;
            std::filesystem::create_directories(file.parent_path());
            std::ofstream(file) << text;
        }
        index.close();
        engine::SetContentFolder(folder.path);
    }

  private:
    TempFolder folder;
};

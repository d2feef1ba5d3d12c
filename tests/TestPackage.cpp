#include "TestPackage.h"

#include <filesystem>
#include <fstream>

#include "engine/assets/Asset.h"

TestPackage::TestPackage(std::map<std::string, std::string> files, const std::vector<std::string>& pictures) {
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

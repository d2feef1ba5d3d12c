/*
 * Turns the given texts into a content folder on disk and points the engine at it. Rigs are packed
 * first, as packing may ask for any other text or picture. Then each file is written and listed in
 * index.txt, which is closed before the engine is told of the folder, so that nothing is still in
 * a buffer.
 */
#include "TestPackage.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

#include "Rigs.h"
#include "engine/assets/Asset.h"

TestPackage::TestPackage(std::map<std::string, std::string> files, const std::vector<std::string>& pictures) {
    // emplace leaves a styles.xml from the test as it is.
    files.emplace("styles.xml", "<Styles/>");
    std::ofstream index(folder.path + "/index.txt");
    index << "page\tpage.png\t64\t64\t64\n";
    for (auto& picture : pictures) index << "picture\t" << picture << "\t0\t0\t0\t10\t20\t0\t0\t1\t0\t0\n";
    // count comes first because files[path] alone would add an empty file for an unknown path.
    RigSource rigs{[&](auto& path, auto& text) { return files.count(path) && (text = files[path], true); },
                   [&](auto& path) { return std::count(pictures.begin(), pictures.end(), path) > 0; }};
    std::map<std::string, std::string> written;
    for (auto& [path, text] : files)
        if (path.ends_with("/rig.json")) {
            std::string folder = path.substr(0, path.rfind('/'));
            // A rig goes into the package only in its packed form: a/rig.json becomes a/rig.bin.
            written[folder + "/rig.bin"] = PackRig(rigs, folder);
        } else {
            written[path] = text;
        }
    for (auto& [path, text] : written) {
        index << "file\t" << path << "\n";
        std::filesystem::path file = folder.path + "/" + path;
        std::filesystem::create_directories(file.parent_path());
        std::ofstream(file) << text;
    }
    index.close();
    engine::SetContentFolder(folder.path);
}

/*
 * Lists, deletes and copies whole folder trees through std::filesystem, whose exceptions are left
 * to the caller.
 */
#include "FileHelper.h"

#include <algorithm>
#include <filesystem>

#include "core/Log.h"

namespace fs = std::filesystem;

namespace FileHelper {
namespace {

std::string FullPath(const std::string& path) {
    // Makes paths comparable as plain text: "a/../B" and "b" come out equal, since the dots are
    // resolved and capitals lowered.
    std::string full = fs::absolute(path).lexically_normal().string();
    std::transform(full.begin(), full.end(), full.begin(), [](char c) { return c >= 'A' && c <= 'Z' ? c + 32 : c; });
    return full;
}

}  // namespace

void GetAllFiles(std::vector<std::string>& files, const std::string& dir) {
    std::vector<std::string> folders;
    for (auto& entry : fs::directory_iterator(dir))
        (entry.is_directory() ? folders : files).push_back(entry.path().string());
    for (auto& folder : folders) GetAllFiles(files, folder);
}

void DeleteFile(const std::string& dir, const std::string& ext) {
    std::vector<std::string> files;
    // The list is complete before the first removal, so no folder changes while it is being
    // walked.
    GetAllFiles(files, dir);
    for (auto& file : files) {
        if (!file.ends_with(ext)) continue;
        Log::Debug("删除文件：" + file);
        fs::remove(file);
    }
}

void CleanDirectory(const std::string& dir) {
    for (auto& entry : fs::directory_iterator(dir)) fs::remove_all(entry);
}

void CopyDirectory(const std::string& srcDir, const std::string& tgtDir) {
    // Checked before anything is created. A missing source then ends the call quietly, without
    // making the target.
    if (FullPath(tgtDir).starts_with(FullPath(srcDir))) throw std::runtime_error("父目录不能拷贝到子目录！");
    if (!fs::exists(srcDir)) return;
    fs::create_directories(tgtDir);
    fs::copy(srcDir, tgtDir, fs::copy_options::recursive | fs::copy_options::overwrite_existing);
}

}  // namespace FileHelper

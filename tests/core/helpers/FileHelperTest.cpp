/*
 * Checks deleting, copying, listing and digesting on real files. Each test gets a fresh temporary
 * tree whose three files all hold "abc", which makes their size and digest known.
 */
#include "core/helpers/FileHelper.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>

#include "TempFolder.h"
#include "core/helpers/MD5Helper.h"

namespace fs = std::filesystem;
using namespace FileHelper;

class FileHelperTest : public testing::Test {
  protected:
    FileHelperTest() {
        for (auto file : {"a/game.apk", "a/notes.txt", "a/deep/old.apk"}) {
            fs::create_directories(fs::path(At(file)).parent_path());
            std::ofstream(At(file)) << "abc";
        }
    }

    std::string At(const std::string& path) { return mRoot.path + "/" + path; }
    // Every file below the folder, seen from it.
    std::vector<std::string> Files(const std::string& dir) {
        std::vector<std::string> files;
        GetAllFiles(files, At(dir));
        for (auto& file : files) file = fs::relative(file, At(dir)).string();
        // A directory is listed in no fixed order, so comparisons need sorted names.
        std::sort(files.begin(), files.end());
        return files;
    }

    TempFolder mRoot;
};

TEST_F(FileHelperTest, DeletesFilesByEndingAndLeavesFolders) {
    // Folders below are searched as well: deep/old.apk goes too.
    DeleteFile(At("a"), ".apk");
    EXPECT_EQ(Files("a"), std::vector<std::string>{"notes.txt"});
    // An empty ending fits all files, yet the folders stay until CleanDirectory.
    DeleteFile(At("a"), "");
    EXPECT_TRUE(Files("a").empty());
    EXPECT_TRUE(fs::is_directory(At("a/deep")));
    CleanDirectory(At("a"));
    EXPECT_TRUE(fs::is_empty(At("a")));
}

TEST_F(FileHelperTest, CopiesFoldersButNotIntoThemselves) {
    fs::create_directories(At("b"));
    std::ofstream(At("b/notes.txt")) << "older and longer";
    CopyDirectory(At("a"), At("b"));
    EXPECT_EQ(Files("b"), Files("a"));
    // The three bytes of "abc" replace the longer text completely, with no rest of it left.
    EXPECT_EQ(fs::file_size(At("b/notes.txt")), 3u);

    // The refusal covers more than real subfolders: "ab" merely begins like "a", and "A/b" differs
    // in case.
    for (auto target : {"a", "a/deep/er", "ab", "A/b"}) {
        try {
            CopyDirectory(At("a"), At(target));
            ADD_FAILURE() << "copied to " << target;
        } catch (const std::runtime_error& refusal) {
            EXPECT_STREQ(refusal.what(), "父目录不能拷贝到子目录！");
        }
    }
    // A missing source is no error, and no target folder appears.
    CopyDirectory(At("missing"), At("c"));
    EXPECT_FALSE(fs::exists(At("c")));
}

TEST_F(FileHelperTest, DigestsFiles) {
    EXPECT_EQ(MD5Helper::FileMD5(At("a/notes.txt")), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_ANY_THROW(MD5Helper::FileMD5(At("missing")));
}

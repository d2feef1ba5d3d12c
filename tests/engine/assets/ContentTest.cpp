/*
 * Packages are written by hand into a temporary folder, passed to SetContentFolder and then asked
 * for pictures, pages and files. The index decides what can be found, while the bytes come from
 * the disk, so a listed file may still fail to be read. The second test has no index at first,
 * then one with broken lines around which the good line must survive.
 */
#include <filesystem>
#include <fstream>

#include "EngineTest.h"
#include "TempFolder.h"
#include "engine/assets/Asset.h"
#include "engine/assets/Pages.h"

using namespace engine;

namespace {

class ContentTest : public EngineTest {
  protected:
    void Write(const std::string& path, const std::string& text) { std::ofstream(folder.path + "/" + path) << text; }

    TempFolder folder;
};

TEST_F(ContentTest, FindsWhatTheIndexLists) {
    Write("index.txt",
          "page\tpages/ui-0.png\t256\t128\t100\n"
          "picture\tui/gold\t0\t10\t20\t64\t32\t16\t8\t2\t0\t0\n"
          "picture\tui/gold-large\t0\t80\t20\t64\t32\t0\t0\t1\t0\t0\n"
          "picture\tuiux\t0\t0\t0\t1\t1\t0\t0\t1\t0\t0\n"
          "file\tSound/Get.ogg\n"
          "file\tSound/Get-all.ogg\n"
          "file\tSound/Lost.ogg\n"
          "file\tstyles.xml\n"
          "file\tstyles.json\n");
    std::filesystem::create_directory(folder.path + "/Sound");
    // The length is given because a plain literal would end at its zero byte.
    Write("Sound/Get.ogg", std::string("a\0b", 3));
    SetContentFolder(folder.path);

    auto gold = FindPicture("ui/gold.png");
    ASSERT_TRUE(gold);
    EXPECT_EQ(gold, FindPicture("ui/gold"));
    EXPECT_EQ(gold->area, (Rect{10, 20, 64, 32}));
    EXPECT_EQ(gold->size, (Vec2{32, 16}));  // two pixels a unit
    EXPECT_EQ(gold->pivot, (Vec2{16, 8}));
    EXPECT_FALSE(FindPicture("ui/gol"));
    // Folder names count as a whole: uiux begins with ui but isn't below it.
    ASSERT_EQ(PicturesBelow("ui").size(), 2u);
    EXPECT_EQ(PicturesBelow("ui/")[0], gold);
    ASSERT_EQ(ContentPages().size(), 1u);
    EXPECT_EQ(ContentPages()[0].usedHeight, 100);

    EXPECT_EQ(FindContent("Sound/Get.mp3"), "Sound/Get.ogg");
    EXPECT_EQ(FindContent("Sound/Ge"), "");
    EXPECT_EQ(FindContent("styles.xml"), "styles.xml");
    // In byte order '-' (45) comes before '.' (46), so Get-all stands before Get.
    EXPECT_EQ(ContentBelow("Sound"),
              (std::vector<std::string>{"Sound/Get-all.ogg", "Sound/Get.ogg", "Sound/Lost.ogg"}));

    std::string bytes;
    EXPECT_TRUE(ReadContent("Sound/Get.mp3", bytes));
    EXPECT_EQ(bytes, std::string("a\0b", 3));
    EXPECT_FALSE(ReadContent("Sound/Lost.ogg", bytes));  // listed, yet not there
    EXPECT_EQ(bytes, "");
}

TEST_F(ContentTest, BrokenPackagesAreReportedAndUsedAsFarAsPossible) {
    ExpectError("no index.txt in the package");
    SetContentFolder(folder.path);
    EXPECT_FALSE(FindPicture("ui/gold"));

    // Five flaws, one a line: too few fields, a width that is no number, scale 0, a page without
    // size, an empty kind. The sixth line ends in a carriage return, which must not stick to the
    // name.
    Write("index.txt",
          "picture\tcut\t0\t10\n"
          "picture\tno number\t0\t0\t0\tx\t1\t0\t0\t1\t0\t0\n"
          "picture\tno scale\t0\t0\t0\t1\t1\t0\t0\t0\t0\t0\n"
          "page\tempty\t0\t0\t0\n"
          "\tfile\n"
          "file\twhole.txt\r\n");
    for (int line = 1; line <= 5; ++line) ExpectError("index.txt, line " + std::to_string(line) + ":");
    SetContentFolder(folder.path);
    EXPECT_TRUE(PicturesBelow("").empty());
    EXPECT_EQ(FindContent("whole"), "whole.txt");
}

}  // namespace

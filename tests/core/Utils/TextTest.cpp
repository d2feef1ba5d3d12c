/*
 * Checks version order, digests, random texts and the search for Chinese characters.
 */
#include "core/Utils/Text.h"

#include <gtest/gtest.h>

#include <set>

using namespace Utils;

TEST(UtilsText, ComparesVersions) {
    // Parts compare as numbers, so 1.10 is above 1.9 and 1.02 equals 1.2. A further part wins even
    // when it is 0, and "x" counts as 0.
    struct {
        const char *v1, *v2;
        int order;
    } cases[] = {{"1.10", "1.9", 1}, {"1.2.0", "1.2", 1}, {"2", "10", -1}, {"1.02", "1.2", 0},
                 {"1.0", "1", 1},    {"", "", 0},         {"", "1", -1},   {"1.x", "1.0", 0}};
    for (auto& c : cases) {
        EXPECT_EQ(CompareVersion(c.v1, c.v2), c.order) << c.v1 << " and " << c.v2;
        EXPECT_EQ(CompareVersion(c.v2, c.v1), -c.order) << c.v2 << " and " << c.v1;
    }
}

TEST(UtilsText, DigestsTextsAsAscii) {
    EXPECT_EQ(MD5(""), "");
    EXPECT_EQ(MD5("abc"), "900150983CD24FB0D6963F7D28E17F72");
    EXPECT_EQ(MD5("é船."), MD5("??."));
    // The emoji takes two question marks because it is two UTF-16 units.
    EXPECT_EQ(MD5("😀"), MD5("??"));
}

TEST(UtilsText, MakesRandomTexts) {
    EXPECT_EQ(RandomString(0), "");
    EXPECT_EQ(RandomString(-1), "");
    std::string text = RandomString(5000);
    EXPECT_EQ(text.size(), 5000u);
    EXPECT_EQ(text.find_first_of("ILOUVgloquv019"), std::string::npos);
    // 62 letters and digits without the 14 above leave 48.
    EXPECT_EQ(std::set<char>(text.begin(), text.end()).size(), 48u);
}

TEST(UtilsText, FindsChineseCharacters) {
    for (auto text : {"一", "龥", "ship 船"}) EXPECT_TRUE(HasChinese(text)) << text;
    // 龦 directly follows 龥, the last character that counts.
    for (auto text : {"", "ship", "é", "あ", "！", "龦", "😀"}) EXPECT_FALSE(HasChinese(text)) << text;
}

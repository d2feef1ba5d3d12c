/*
 * Checks how the text of table cells becomes numbers, flags and lists. Tables of cases run the
 * same text through several parsers at once, which shows where these differ. Text that cannot be
 * read gives 0 or false instead of an exception.
 */
#include "core/Utils/Parse.h"

#include <gtest/gtest.h>

#include <set>

using namespace Utils;

TEST(UtilsParse, ReadsNumbersFromCells) {
    // A sign or a dot without digits still passes as numeric and reads as 0, while spaces,
    // exponents and commas do not. Fractions are cut towards zero, so -2.9 gives -2. 16777217 is
    // 2^24 + 1, which a float cannot hold: the int32_t result is rounded in the same way, the
    // int64_t one stays exact. Numbers too large for an integer type stop at its limits.
    struct {
        const char* text;
        bool numeric;
        int32_t whole;
        float number;
        int64_t large;
    } cases[] = {
        {"", true, 0, 0, 0},
        {"+", true, 0, 0, 0},
        {"-", true, 0, 0, 0},
        {"-.", true, 0, 0, 0},
        {"+7", true, 7, 7, 7},
        {"7.", true, 7, 7, 7},
        {".5", true, 0, 0.5f, 0},
        {"2.9", true, 2, 2.9f, 2},
        {"-2.9", true, -2, -2.9f, -2},
        {"0.1", true, 0, 0.1f, 0},
        {"16777217", true, 16777216, 16777216, 16777217},
        {"9999999999", true, INT32_MAX, 1e10f, 9999999999},
        {"-99999999999999999999", true, INT32_MIN, -1e20f, INT64_MIN},
        {"99999999999999999999", true, INT32_MAX, 1e20f, INT64_MAX},
        {" 5", false, 0, 0, 0},
        {"5 ", false, 0, 0, 0},
        {"1e3", false, 0, 0, 0},
        {"1,5", false, 0, 0, 0},
        {"1.2.3", false, 0, 0, 0},
        {"--1", false, 0, 0, 0},
        {"12a", false, 0, 0, 0},
    };
    for (auto& c : cases) {
        SCOPED_TRACE(c.text);
        EXPECT_EQ(IsNumeric(c.text), c.numeric);
        EXPECT_EQ(IntParseByString(c.text), c.whole);
        EXPECT_EQ(FloatParseByString(c.text), c.number);
        EXPECT_EQ(LongParseByString(c.text), c.large);
    }
    // 1e60 is beyond a float and gives the largest finite one, not infinity.
    EXPECT_EQ(FloatParseByString("1" + std::string(60, '0')), std::numeric_limits<float>::max());
}

TEST(UtilsParse, ReadsFlagsInAnyLetterCase) {
    for (auto text : {"true", "True", "tRUE"}) EXPECT_TRUE(BooleanParseByString(text)) << text;
    for (auto text : {"", "1", "yes", " true", "false"}) EXPECT_FALSE(BooleanParseByString(text)) << text;
}

TEST(UtilsParse, KeepsEmptyPartsOfLists) {
    // An empty text has no parts, but a lone separator has two empty ones. Spaces are kept, so "
    // 2" is not numeric and reads as 0.
    struct {
        const char* text;
        std::vector<std::string> parts;
        std::vector<int32_t> numbers;
    } cases[] = {
        {"", {}, {}},
        {"5", {"5"}, {5}},
        {"1;2;", {"1", "2", ""}, {1, 2, 0}},
        {"1;;3", {"1", "", "3"}, {1, 0, 3}},
        {";", {"", ""}, {0, 0}},
        {"1; 2", {"1", " 2"}, {1, 0}},
    };
    for (auto& c : cases) {
        EXPECT_EQ(ParseStrings(c.text, ';'), c.parts) << c.text;
        EXPECT_EQ(ParseIntStrings(c.text, ';'), c.numbers) << c.text;
    }
    EXPECT_EQ(ParseBooleanStrings("true/1/TRUE", '/'), (std::vector<bool>{true, false, true}));
}

TEST(UtilsParse, DrawsEveryPartOfACell) {
    std::set<int32_t> drawn;
    // With even chances, 200 draws practically cannot miss one of three parts.
    for (int i = 0; i < 200; ++i) drawn.insert(GetRandomIntByString("3;5;8", ';'));
    EXPECT_EQ(drawn, (std::set<int32_t>{3, 5, 8}));
    EXPECT_EQ(GetRandomCharByString("", ';'), "");
}

/*
 * Checks how texts become values and values become texts. ParseText does two things at once: it
 * returns whether the text was clean, and it fills in the best value it could make of it, so each
 * case states both. ToInt and ToLong cut floats to whole numbers, and ToText has to print what
 * ParseText reads back.
 */
#include "engine/object/Parse.h"

#include <gtest/gtest.h>

#include <limits>

using namespace engine;

namespace {

// Full isn't at its place in the list, so reading the text 5 shows that numbers mean values and
// not positions.
enum class Sail { None, Half, Full = 5 };
ENUM_NAMES(Sail, None, Half, Full)

template <class T>
struct Case {
    // What ParseText returns; the expected value below holds for unclean texts as well.
    const char* text;
    bool clean;
    T expected;
};

template <class T>
void Check(std::initializer_list<Case<T>> cases) {
    for (auto& [text, clean, expected] : cases) {
        T out{};
        EXPECT_EQ(ParseText(text, out), clean) << '"' << text << '"';
        EXPECT_TRUE(out == expected) << '"' << text << '"';
    }
}

TEST(Parse, ReadsEachTypeAndTellsCleanTextsFromOthers) {
    Check<float>({{"-2.5", true, -2.5f},
                  {"+.5", true, 0.5f},
                  {"", false, 0},
                  {"-", false, 0},
                  {"1e3", false, 0},
                  {"nan", false, 0}});
    // Too large a number stops at the limit of the type and still counts as clean, whereas a
    // fraction is cut off and doesn't.
    Check<int32_t>(
        {{"12", true, 12}, {"2.9", false, 2}, {"-2.9", false, -2}, {"x", false, 0}, {"99999999999", true, INT32_MAX}});
    // This is 2 to the power of 53, plus 1, which a double can't hold: reading by way of one would
    // lose the last digit.
    Check<int64_t>({{"9007199254740993", true, 9007199254740993}, {"1.5", false, 1}, {"", false, 0}});
    Check<bool>({{"true", true, true}, {"FALSE", true, false}, {"1", false, false}});
    Check<Vec2>({{"3", true, {3, 3}},
                 {"3  4", true, {3, 4}},
                 {"3 4 5", false, {3, 4}},
                 {"", false, {}},
                 {"a 4", false, {0, 4}}});
    Check<Vec3>({{"3 4", true, {3, 4, 0}}, {"3 4 5", true, {3, 4, 5}}, {"3", false, {3, 0, 0}}});
    // One number serves all four sides and two are repeated. Three aren't clean, and the fourth
    // stays 0.
    Check<Insets>({{"1", true, {1, 1, 1, 1}},
                   {"1 2", true, {1, 2, 1, 2}},
                   {"1 2 3 4", true, {1, 2, 3, 4}},
                   {"1 2 3", false, {1, 2, 3, 0}}});
    // Without its last two digits a colour is opaque. The last case has the right length, but a
    // sign is no digit.
    Check<Colour>({{"#FF8000", true, {255, 128, 0, 255}},
                   {"#01020304", true, {1, 2, 3, 4}},
                   {"red", true, {255, 0, 0, 255}},
                   {"#12345", false, {}},
                   {"#12345g", false, {}},
                   {"#-12345", false, {}}});
    Check<Sail>(
        {{"Half", true, Sail::Half}, {"5", true, Sail::Full}, {"half", false, Sail::None}, {"", false, Sail::None}});
    // An empty text is a clean, empty list, while an empty piece between semicolons is a 0 and not
    // clean.
    Check<std::vector<int>>({{"1;2;-3", true, {1, 2, -3}}, {"", true, {}}, {"1;;x", false, {1, 0, 0}}});
}

// In C++ a cast from a float outside the range of the integer is undefined, so NaN and the ends
// need an answer of their own. 2147483648 is one more than an int32_t holds.
TEST(Parse, CutsTowardZeroWithinTheType) {
    float infinity = std::numeric_limits<float>::infinity();
    struct {
        float value;
        int32_t narrow;
        int64_t wide;
    } cases[] = {{2.9f, 2, 2},
                 {-2.9f, -2, -2},
                 {NAN, 0, 0},
                 {infinity, INT32_MAX, INT64_MAX},
                 {-infinity, INT32_MIN, INT64_MIN},
                 {2147483648.f, INT32_MAX, 2147483648},
                 {-2147483648.f, INT32_MIN, -2147483648ll}};
    for (auto& [value, narrow, wide] : cases) {
        EXPECT_EQ(ToInt(value), narrow) << value;
        EXPECT_EQ(ToLong(value), wide) << value;
    }
}

TEST(Parse, PrintsTheShortestTextThatReadsBack) {
    for (float value : {0.1f, 1.f, -2.5f, 16777216.f, 1e-45f, std::numeric_limits<float>::lowest()}) {
        float back = 0;
        EXPECT_TRUE(ParseText(ToText(value), back));
        EXPECT_EQ(back, value) << ToText(value);
    }
    EXPECT_EQ(ToText(0.1f), "0.1");
    EXPECT_EQ(ToText(Vec2{1, 2.5f}), "1 2.5");
}

}  // namespace

/*
 * Checks the small helpers for checksums, enums, formulas, bytes and seconds against fixed
 * results.
 */
#include "EngineTest.h"
#include "core/helpers/ByteHelper.h"
#include "core/helpers/Crc32.h"
#include "core/helpers/EnumHelper.h"
#include "core/helpers/ExpressionHelper.h"
#include "core/helpers/TimeHelper.h"

namespace {
// The values are neither ascending nor without gaps. EnumIndex counts in the order 0, 3, -1, as if
// they were unsigned, and not in the order of declaration.
enum class Wind { Calm = 3, Storm = -1, Breeze = 0 };
ENUM_NAMES(Wind, Calm, Storm, Breeze)
}  // namespace

TEST(Crc32, MatchesKnownSums) {
    EXPECT_EQ(Crc32::GetCrc32("123456789"), 0xCBF43926);
    EXPECT_EQ(Crc32::GetCrc32("abc"), 0x352441C2u);
    EXPECT_EQ(Crc32::GetCrc32(""), 0u);
}

TEST(EnumHelper, FindsMembersByNumberAndName) {
    EXPECT_EQ(EnumHelper::EnumIndex<Wind>(0), 0);
    EXPECT_EQ(EnumHelper::EnumIndex<Wind>(3), 1);
    EXPECT_EQ(EnumHelper::EnumIndex<Wind>(-1), 2);
    EXPECT_EQ(EnumHelper::EnumIndex<Wind>(2), -1);
    EXPECT_EQ(EnumHelper::FromString<Wind>("Storm"), Wind::Storm);
    // Case matters, and an unknown name gives the member with the value 0.
    EXPECT_EQ(EnumHelper::FromString<Wind>("storm"), Wind::Breeze);
}

TEST(ExpressionHelper, WorksOutFormulas) {
    struct {
        const char* text;
        double result;
    } cases[] = {{"1 + 2 * 3", 7},       {"(1+2)*3", 9},    {"10 - 4 - 3", 3}, {"8 / 4 / 2", 1},
                 {"-x * (2 - -x)", -35}, {"x_2 + .5", 0.5}, {" 2.25 ", 2.25}};
    for (auto& c : cases) {
        Expression formula(c.text);
        // Parameters start at 0, which is why x_2 + .5 gives 0.5. With x = 5, -x * (2 - -x) is -5
        // * 7 = -35.
        if (formula.parameters.contains("x")) formula.parameters["x"] = 5;
        EXPECT_DOUBLE_EQ(formula.Evaluate(), c.result) << c.text;
    }
}

using ExpressionHelperTest = EngineTest;

TEST_F(ExpressionHelperTest, LogsWhatIsNoFormula) {
    for (std::string text : {"1 +", "(1", "1)", "2 x", "1 $ 2", "*3", ""}) {
        // Two errors are expected per text: one with the formula, one with the exception's type.
        ExpectError(text);
        ExpectError("runtime_error");
        EXPECT_FALSE(ExpressionHelper::TryEvaluate(text)) << text;
    }
    EXPECT_TRUE(ExpressionHelper::TryEvaluate("1"));
}

TEST(ByteHelper, WritesBytesAndNumbers) {
    uint8_t bytes[6] = {0, 0xAB, 9};
    EXPECT_EQ(ByteHelper::ToHex(bytes), "00AB09000000");
    EXPECT_EQ(ByteHelper::ToHex(std::span(bytes).subspan(1, 2), "x2"), "ab09");
    // The lowest byte comes first: -2 fills positions 1 to 4 with FE FF FF FF, and its neighbours
    // stay.
    ByteHelper::WriteTo(bytes, 1, int32_t(-2));
    EXPECT_EQ(ByteHelper::ToHex(bytes), "00FEFFFFFF00");
    // Two bytes from position 5 would end behind the six.
    EXPECT_THROW(ByteHelper::WriteTo(bytes, 5, uint16_t(1)), std::out_of_range);
}

TEST(TimeHelper, CountsWholeSeconds) {
    Clock::SetNow(1999);
    EXPECT_EQ(TimeHelper::ClientNowSeconds(), 1);
    Clock::UseRealTime();
    // Fractions are cut and full hours dropped: 3725 s are 1 h, 2 min and 5 s.
    EXPECT_EQ(TimeHelper::ToTimeFormat(3725.9f), "02:05");
}

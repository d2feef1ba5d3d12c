/*
 * Checks how StaticConfig reads the text of a value as a number, a list or a string. An empty
 * value or unknown key gives zero or an empty list, while a text that doesn't fit the wanted type
 * throws Utils::BadNumber.
 */
#include "EngineTest.h"
#include "StaticData/StaticConfig.h"
#include "TextTable.h"

namespace {

class ConfigTable : public EngineTest {};

TEST_F(ConfigTable, ReadsAValueAsWhatItsReaderNeeds) {
    // The long is 2^53 + 1, which a double cannot hold, so reading it by way of one would fail
    // here.
    TextTable<StaticConfig> config = {"Key|Value", "twelve| 12 ", "long|9007199254740993", "half|-0.5", "list|1;2;30",
                                      "gap|a;;b",  "empty|"};
    EXPECT_EQ(config.GetIntDataById("twelve"), 12);
    EXPECT_EQ(config.GetLongDataById("long"), 9007199254740993);
    EXPECT_EQ(config.GetFloatDataById("half"), -0.5f);
    EXPECT_EQ(config.GetIntArrayDataById("list"), (std::vector<int>{1, 2, 30}));
    EXPECT_EQ(config.GetStringArrayDataById("gap"), (std::vector<std::string>{"a", "", "b"}));
    for (auto key : {"empty", "missing", "TWELVE"}) {
        EXPECT_EQ(config.GetDataById(key), "");
        EXPECT_EQ(config.GetIntDataById(key), 0);
        EXPECT_TRUE(config.GetFloatArrayDataById(key).empty());
    }
}

TEST_F(ConfigTable, ThrowsOnWhatIsNoSuchNumber) {
    // A single space is not the same as empty and throws; 3000000000 is a number, but too large
    // for an int.
    for (auto text : {"12.5", "12x", "x", "+-1", "1 2", " ", "3000000000", "1;2"}) {
        TextTable<StaticConfig> config = {"Key|Value", std::string("k|") + text};
        EXPECT_THROW(config.GetIntDataById("k"), Utils::BadNumber) << text;
    }
    for (auto text : {"1,5", "nan", "inf", "1e99", "."}) {
        TextTable<StaticConfig> config = {"Key|Value", std::string("k|") + text};
        EXPECT_THROW(config.GetFloatDataById("k"), Utils::BadNumber) << text;
    }
    // An empty item throws in a list of numbers, though a list of strings keeps it as "".
    for (auto text : {"1;;2", "1;2;", "1;2.5"}) {
        TextTable<StaticConfig> config = {"Key|Value", std::string("k|") + text};
        EXPECT_THROW(config.GetLongArrayDataById("k"), Utils::BadNumber) << text;
    }
}

}  // namespace

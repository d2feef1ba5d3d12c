/*
 * Checks that an object survives the way through XML, binary data and JSON, in files as well as in
 * strings, and what happens when it does not. Most functions log a failure and return an empty
 * result, while a few throw. The fixture therefore collects the log, so a test can demand exactly
 * one message per failure, or none after a success. The dictionary also has an XML form of its
 * own, which is checked entry by entry.
 */
#include "core/helpers/SerializeHelper.h"

#include <gtest/gtest.h>

#include "TempFolder.h"
#include "core/helpers/Clone.h"
#include "core/helpers/SerializableDictionary.h"

using Serialization::SerializableDictionary;

namespace {

struct Chest {
    std::string name;
    SerializableDictionary<std::string, int> prices;
    FIELDS(name, prices)
};
// Can hold values of varying types, which lets the tests build an object that cannot be saved.
struct Loose {
    OrderedMap<std::string, Value> parameters;
    FIELDS(parameters)
};

Chest FullChest() {
    Chest chest;
    chest.name = "gold";
    chest.prices.Add("b", 2);
    chest.prices.Add("a", 1);
    return chest;
}
Loose Unsavable() {
    Loose loose;
    // A list inside a Value is what the serializers refuse.
    loose.parameters.Add("list", std::vector{1});
    return loose;
}

class SerializeHelperTest : public testing::Test {
  protected:
    SerializeHelperTest() {
        ListenToLog([this](LogLevel level, const std::string& text) {
            // The first letter keeps the level, so the expectations tell errors from warnings.
            mLog.push_back((level == LogLevel::Error ? "E " : "W ") + text);
        });
    }
    // The listener holds this, so it must be gone before the fixture is.
    ~SerializeHelperTest() { ListenToLog({}); }
    // One line was logged, and it begins like this.
    void ExpectLogged(const std::string& start) {
        ASSERT_EQ(mLog.size(), 1u) << start;
        EXPECT_TRUE(mLog[0].starts_with(start)) << mLog[0];
        // The next expectation counts from zero again.
        mLog.clear();
    }

    TempFolder mFolder;
    std::string mFile = mFolder.path + "/file";
    std::vector<std::string> mLog;
};

TEST_F(SerializeHelperTest, EveryFormBringsTheObjectBack) {
    using namespace SerializeHelper;
    Chest chest = FullChest();
    // An empty result must fail the check before it is dereferenced.
    auto expectSame = [&](const std::optional<Chest>& read) { EXPECT_TRUE(read && Equal(*read, chest)); };
    EXPECT_TRUE(XmlSerialize(mFile, chest));
    expectSame(XmlDeserialize<Chest>(mFile));
    expectSame(DeSerializerObject<Chest>(mFile));
    expectSame(XmlDeserializeFromXmlString<Chest>(SerializeToXmlString(chest)));
    EXPECT_TRUE(BinarySerilize(mFile, chest));
    expectSame(BinaryDeSerilalize<Chest>(mFile));
    // The same bytes must also be readable from memory, without the file.
    std::string bytes = ReadFile(mFile);
    expectSame(BinaryDeSerilalize<Chest>(std::vector<uint8_t>(bytes.begin(), bytes.end())));
    expectSame(BinaryDeSerilalizeByString<Chest>(BinarySerilizeToString(chest)));
    EXPECT_TRUE(JsonSerilize(mFile, chest));
    expectSame(JsonDeSerilize<Chest>(mFile));
    expectSame(Clone::CloneTest(chest));
    expectSame(Clone::DepthClone(chest));
    EXPECT_TRUE(mLog.empty());
}

TEST_F(SerializeHelperTest, FailuresAreLoggedAndGiveNothing) {
    using namespace SerializeHelper;
    // Its folder does not exist, so both writing and reading fail there.
    std::string nowhere = mFolder.path + "/missing/file";
    EXPECT_FALSE(XmlSerialize(nowhere, FullChest()));
    ExpectLogged("E 此类无法转换成xml Chest,");
    EXPECT_EQ(SerializeToXmlString(Unsavable()), "");
    ExpectLogged("E 此类无法转换成xml Loose,");
    EXPECT_FALSE(XmlDeserialize<Chest>(nowhere));
    ExpectLogged("W Xml文件不存在:" + nowhere);
    EXPECT_FALSE(XmlDeserializeFromXmlString<Chest>("<Chest>"));
    ExpectLogged("E 此xmlString无法转成对象:");
    EXPECT_FALSE(BinarySerilize(nowhere, FullChest()));
    ExpectLogged("E 此类无法转换成二进制 Chest,");
    EXPECT_FALSE(BinaryDeSerilalize<Chest>(nowhere));
    ExpectLogged("E 无法反序列化:" + nowhere + ",");
    EXPECT_FALSE(BinaryDeSerilalize<Chest>(std::vector<uint8_t>{1, 2}));
    ExpectLogged("E 无法反序列化");
    EXPECT_EQ(BinarySerilizeToString(Unsavable()), "");
    ExpectLogged("E 无法序列化成二级制字符串：");
    // Three ways to fail: no data, text that is no Base64, and a proper record of another type.
    for (std::string text : {std::string(), std::string("Zg=?"), BinarySerilizeToString(std::string("other"))}) {
        EXPECT_FALSE(BinaryDeSerilalizeByString<Chest>(text));
        ExpectLogged("E 无法反序列化二级制字符串：");
    }
    EXPECT_FALSE(JsonSerilize(nowhere, FullChest()));
    ExpectLogged("W 此类无法转换成json Chest,");
    EXPECT_FALSE(JsonDeSerilize<Chest>(nowhere));
    ExpectLogged("W json解析失败，");

    // The file exists but breaks off in a tag. The message must then hold the path and, at its
    // end, the whole content, line break included.
    WriteFile(mFile, "<Chest>\n<broken");
    EXPECT_FALSE(XmlDeserialize<Chest>(mFile));
    ASSERT_EQ(mLog.size(), 1u);
    EXPECT_TRUE(mLog[0].starts_with("E 此xml无法转成对象: " + mFile + ", "));
    EXPECT_TRUE(mLog[0].ends_with("\n content:<Chest>\n<broken"));
    // These two throw to the caller instead of logging.
    EXPECT_THROW(DeSerializerObject<Chest>(mFile), std::runtime_error);
    EXPECT_THROW(SerializerObject(nowhere, FullChest()), std::runtime_error);
}

TEST_F(SerializeHelperTest, ADictionaryHasItsOwnXmlForm) {
    auto read = [](const std::string& entries) {
        return LoadXml<Chest>("<Chest><prices>" + entries + "</prices></Chest>").prices;
    };
    // Key and value are wrapped once more in an element named after their type.
    std::string entry = "<item><key><string>a</string></key><value><int32>5</int32></value></item>";
    EXPECT_EQ(read(entry).at("a"), 5);
    EXPECT_TRUE(LoadXml<Chest>("<Chest><prices/></Chest>").prices.empty());
    // In turn: a key given twice, an item without content, a foreign element, the value before the
    // key, a value of the wrong type, and a missing value.
    for (auto bad : {entry + entry, std::string("<item/>"), std::string("<thing/>"),
                     std::string("<item><value><int32>5</int32></value><key><string>a</string></key></item>"),
                     std::string("<item><key><string>a</string></key><value><string>5</string></value></item>"),
                     std::string("<item><key><string>a</string></key></item>")})
        EXPECT_THROW(read(bad), std::runtime_error) << bad;

    SerializableDictionary<std::string, int> kept;
    auto reader = ReadXml("<d>" + entry + "<wrong/></d>", "d");
    EXPECT_THROW(kept.ReadXml(*reader), std::runtime_error);
    // Reading is not undone on failure: the entry before the wrong element stays.
    EXPECT_EQ(kept.at("a"), 5);
}

TEST_F(SerializeHelperTest, DepthCloneSaysWhyItCannotCopy) {
    // The reason goes to standard output and not to the log, so capturing must begin before the
    // call.
    testing::internal::CaptureStdout();
    EXPECT_THROW(Clone::DepthClone(Unsavable()), std::runtime_error);
    EXPECT_TRUE(testing::internal::GetCapturedStdout().starts_with("Failed to serialize. Reason: "));
}

}  // namespace

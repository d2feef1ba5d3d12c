/*
 * Checks saving by key through PlayerPrefsEx. Values are kept in save.db, and behind it stands an
 * older store, preferences.db, which GetObject falls back to but HasKey and GetString do not.
 * Ending the singletons plays the part of a restart, so what is read afterwards must come from the
 * files. Log lines are gathered in mLog, which tells a quiet default from a reported failure.
 */
#include "core/PlayerPrefsEx.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "TempFolder.h"

namespace {

struct Record {
    int64_t gold = 0;
    FIELDS(gold)
};

class PlayerPrefsExTest : public testing::Test {
  protected:
    PlayerPrefsExTest() {
        PlayerPrefsEx::SetFolder(mFolder.path);
        ListenToLog([this](LogLevel, const std::string& text) { mLog.push_back(text); });
    }
    ~PlayerPrefsExTest() {
        // The listener holds this, so it is taken off before mLog goes. The singletons end here,
        // in the body, because mFolder is destroyed right after it.
        ListenToLog({});
        EndSingletons();
    }

    TempFolder mFolder;
    std::vector<std::string> mLog;
};

TEST_F(PlayerPrefsExTest, ValuesSurviveARestart) {
    PlayerPrefsEx::SetInt("int", 7);
    PlayerPrefsEx::SetFloat("float", 0.1f);
    PlayerPrefsEx::SetString("string", "zh");
    PlayerPrefsEx::SetObject("record", Record{int64_t(1) << 60});
    // b stands before a to show that the order of insertion is kept, not that of the keys.
    PlayerPrefsEx::SetObject("days", OrderedMap<std::string, std::string>{{"b", "1"}, {"a", "2"}});
    EndSingletons();
    EXPECT_EQ(PlayerPrefsEx::GetInt("int", 1), 7);
    EXPECT_EQ(PlayerPrefsEx::GetFloat("float", 1), 0.1f);
    EXPECT_EQ(PlayerPrefsEx::GetString("string", ""), "zh");
    EXPECT_EQ(PlayerPrefsEx::GetObject<Record>("record")->gold, int64_t(1) << 60);
    EXPECT_EQ((PlayerPrefsEx::GetObject<OrderedMap<std::string, std::string>>("days")->begin()->first), "b");
    EXPECT_TRUE(mLog.empty());
}

TEST_F(PlayerPrefsExTest, WholeNumbersAreOneKindForBothWaysIn) {
    PlayerPrefsEx::SetObject("a", 3);
    PlayerPrefsEx::SetInt("b", 4);
    EXPECT_EQ(PlayerPrefsEx::GetInt("a", 0), 3);
    EXPECT_EQ(PlayerPrefsEx::GetObject<int>("b"), 4);
}

TEST_F(PlayerPrefsExTest, AnAbsentKeyGivesTheDefaultAndIsNoError) {
    EXPECT_EQ(PlayerPrefsEx::GetInt("x", 5), 5);
    EXPECT_EQ(PlayerPrefsEx::GetFloat("x", 0.5f), 0.5f);
    EXPECT_EQ(PlayerPrefsEx::GetString("x", "none"), "none");
    EXPECT_EQ(PlayerPrefsEx::GetObject<int>("x"), 0);
    EXPECT_FALSE(PlayerPrefsEx::GetObject<Record>("x"));
    EXPECT_FALSE(PlayerPrefsEx::HasKey("x"));
    PlayerPrefsEx::DeleteKey("x");
    EXPECT_TRUE(mLog.empty());
}

TEST_F(PlayerPrefsExTest, AValueOfAnotherKindFails) {
    // Text that looks like a number is still text: GetInt throws rather than return 5 or the
    // default.
    PlayerPrefsEx::SetString("text", "5");
    PlayerPrefsEx::SetObject("record", Record{5});
    EXPECT_THROW(PlayerPrefsEx::GetInt("text", 0), std::runtime_error);
    EXPECT_THROW(PlayerPrefsEx::GetObject<Record>("text"), std::runtime_error);
    EXPECT_THROW(PlayerPrefsEx::GetObject<std::vector<int>>("record"), std::runtime_error);
}

TEST_F(PlayerPrefsExTest, OnlyGetObjectFindsWhatAnEarlyVersionKept) {
    auto& old = PlayerPrefsEx::PreferenceStore();
    old.Set("record", SerializeHelper::BinarySerilizeToString(Record{11}));
    EXPECT_FALSE(PlayerPrefsEx::HasKey("record"));
    EXPECT_EQ(PlayerPrefsEx::GetString("record", "none"), "none");
    EXPECT_EQ(PlayerPrefsEx::GetObject<Record>("record")->gold, 11);
    PlayerPrefsEx::SetObject("record", Record{12});
    EXPECT_EQ(PlayerPrefsEx::GetObject<Record>("record")->gold, 12);
    // DeleteKey removes the newer value but not the early one it was hiding, so the reads give 11,
    // then 12, then 11 again.
    PlayerPrefsEx::DeleteKey("record");
    EXPECT_EQ(PlayerPrefsEx::GetObject<Record>("record")->gold, 11);
    EXPECT_TRUE(mLog.empty());

    old.Set("record", std::string("damaged!"));
    // Both reads of the damaged value are logged, but the outcome depends on the type: an int
    // gives 0, a Record throws.
    EXPECT_EQ(PlayerPrefsEx::GetObject<int>("record"), 0);
    ASSERT_EQ(mLog.size(), 1u);
    EXPECT_TRUE(mLog[0].starts_with("无法反序列化二级制字符串：")) << mLog[0];
    try {
        PlayerPrefsEx::GetObject<Record>("record");
        FAIL();
    } catch (const std::runtime_error& failure) {
        EXPECT_STREQ(failure.what(), "存档反序列化失败");
    }
    EXPECT_EQ(mLog.size(), 2u);
}

TEST_F(PlayerPrefsExTest, DeleteAllWipesBothStores) {
    auto& old = PlayerPrefsEx::PreferenceStore();
    old.Set("a", std::string("text"));
    PlayerPrefsEx::DeleteAll();  // there is no save file yet
    EXPECT_TRUE(old.Keys().empty());
    old.Set("a", std::string("text"));
    PlayerPrefsEx::SetInt("a", 1);
    PlayerPrefsEx::DeleteAll();
    // The files themselves must be gone, not just their keys.
    EXPECT_TRUE(std::filesystem::is_empty(mFolder.path));
    EXPECT_FALSE(PlayerPrefsEx::HasKey("a"));
    EXPECT_TRUE(old.Keys().empty());
}

TEST_F(PlayerPrefsExTest, TellsWhereADamagedFileWasPut) {
    PlayerPrefsEx::SetInt("a", 1);
    EXPECT_EQ(PlayerPrefsEx::TakeDamagedCopy(), "");
    // The store is closed before its file is overwritten. The next read then meets the nonsense,
    // which is moved aside, and gives the default 2.
    EndSingletons();
    SerializeHelper::WriteFile(mFolder.path + "/save.db", "nonsense");
    EXPECT_EQ(PlayerPrefsEx::GetInt("a", 2), 2);
    EXPECT_EQ(SerializeHelper::ReadFile(PlayerPrefsEx::TakeDamagedCopy()), "nonsense");
}

TEST_F(PlayerPrefsExTest, StartingAnewForgetsOneKeyAndKeepsTheFiles) {
    PlayerPrefsEx::PreferenceStore().Set("record", std::string("damaged!"));
    PlayerPrefsEx::SetObject("record", Record{5});
    PlayerPrefsEx::SetInt("sound", 1);
    // The key must go from both stores: if the damaged early value were left, GetObject below
    // would throw. The copies hold what was there before, two keys from the one store and one from
    // the other.
    PlayerPrefsEx::StartAnew("record");
    EndSingletons();
    EXPECT_FALSE(PlayerPrefsEx::GetObject<Record>("record"));
    EXPECT_EQ(PlayerPrefsEx::GetInt("sound", 0), 1);
    EXPECT_EQ(Store(mFolder.path + "/save.db.damaged-1").Keys().size(), 2u);
    EXPECT_EQ(Store(mFolder.path + "/preferences.db.damaged-1").Keys().size(), 1u);
}

}  // namespace

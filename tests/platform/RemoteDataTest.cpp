#include "platform/RemoteData.h"

#include "EngineTest.h"
#include "engine/store/Digest.h"

namespace {

class RemoteDataTest : public EngineTest {};

struct Record {
    int64_t saved;
    std::vector<int64_t> copies, earlier;
    operator DataModel() const {
        DataModel record;
        record.mSaveDataTimestamp = saved;
        record.mCloudTimestamps = copies;
        record.mEarlierTimestamps = earlier;
        return record;
    }
};

TEST_F(RemoteDataTest, TheRecordThatGrewOutOfTheOtherGoesOn) {
    static const struct {
        const char* what;
        Record phone, cloud;
        bool isSameAccount;
        Lead expected;
    } cases[] = {
        {"not changed, as they agreed", {5, {5}}, {5}, true, Lead::Phone},
        {"changed since they agreed", {9, {5}}, {5}, true, Lead::Phone},
        {"the clock was set back since they agreed", {3, {5}}, {5}, true, Lead::Phone},
        {"sent without an answer, and there", {9, {5, 7}}, {7}, true, Lead::Phone},
        {"the last thing sent, and killed", {9, {5, 7}}, {9, {5}}, true, Lead::Phone},
        {"another phone went on from what they agreed on", {5, {5}}, {8, {5}, {5}}, true, Lead::Cloud},
        {"a copy restored after damage", {5, {3}}, {8, {7, 3, 5}}, true, Lead::Cloud},
        {"another phone lay open all the time", {5, {5, 3}}, {8, {7, 3}, {3}}, true, Lead::None},
        {"another phone went on from what was sent without an answer", {9, {5, 7}}, {12, {12}, {9}}, true, Lead::Cloud},
        {"another phone went on by a clock that is late", {5, {5}}, {4, {4}, {5}}, true, Lead::None},
        {"both changed", {9, {5}}, {8, {8}, {5}}, true, Lead::None},
        {"both changed, the cloud later", {9, {5}}, {11, {11}, {5}}, true, Lead::None},
        {"begun anew, though the account has a record", {9, {0}}, {5}, true, Lead::None},
        {"never had an account", {9, {0}}, {5}, false, Lead::None},
        {"an old save without an account", {9, {}}, {5}, false, Lead::None},
        {"an old save of this account, the phone's is later", {9, {}}, {5}, true, Lead::Phone},
        {"an old save of this account, the cloud's is later", {5, {}}, {9}, true, Lead::Cloud},
    };
    for (auto& [what, phone, cloud, isSameAccount, expected] : cases)
        EXPECT_EQ(int(WhichGoesOn(phone, cloud, isSameAccount)), int(expected)) << what;
}

TEST_F(RemoteDataTest, AChoiceHoldsOnTheOtherPhoneToo) {
    DataModel here = Record{9, {5}}, there = Record{8, {8}, {5}};
    TakePlace(here, there);
    EXPECT_EQ(WhichGoesOn(here, there, true), Lead::Phone);  // before it is sent, too
    here.mSaveDataTimestamp = 10;
    EXPECT_EQ(WhichGoesOn(there, here, true), Lead::Cloud);
}

TEST_F(RemoteDataTest, WhatCannotBeReadIsStillTold) {
    DataModel record = Record{9, {5}};
    record.mAppVersion = "1.2.3";
    std::string text = WriteRecord(record);
    auto read = ReadRemoteData(WriteRemoteData(text, "17"));
    EXPECT_EQ(read.text, text);
    EXPECT_EQ(read.lastLoginTime, "17");
    ASSERT_TRUE(read.data);
    EXPECT_EQ(read.data->mSaveDataTimestamp, 9);

    EXPECT_TRUE(ReadRemoteData("").text.empty());
    EXPECT_TRUE(ReadRemoteData(WriteRemoteData("", "17")).text.empty());
    for (std::string bad : {"rubbish", "cnViYmlzaA==", ""}) {
        auto found = ReadRemoteData(bad.empty() ? WriteRemoteData(text.substr(0, 99), "") : bad);
        EXPECT_FALSE(found.data) << bad;
        EXPECT_FALSE(found.text.empty()) << bad;
        EXPECT_FALSE(found.IsTooNew()) << bad;
    }
    auto newer =
        ReadRecord(R"({"kind":"UserModel","fmt":2,"data":{"mAppVersion":"1.10.0","mProps":"in another way"}})");
    EXPECT_FALSE(newer.data);
    EXPECT_TRUE(newer.IsTooNew());
}

}  // namespace

/*
 * Tests how a phone's record and the cloud's are compared to decide which one goes on, or whether
 * the player has to choose. The decision rests on the time of each save, on the copies a record
 * knows of and on earlier ones, so a wrong clock alone must not decide. Tables cover single
 * situations, and a simulation of two phones and a slow server checks that nothing played is lost
 * unasked. The last test covers writing and reading records, including those that are damaged or
 * too new.
 */
#include "platform/RemoteData.h"

#include <random>
#include <set>

#include "EngineTest.h"
#include "engine/store/Digest.h"

namespace {

class RemoteDataTest : public EngineTest {};

// Short form of a record: when it was saved, which cloud copies it knows of, and which times came
// before those. {9, {5, 7}} was saved at 9 and knows of the copies 5 and 7.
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
    operator SavedRecord() const { return {"", "", std::make_shared<DataModel>(DataModel(*this))}; }
};

TEST_F(RemoteDataTest, TheRecordThatGrewOutOfTheOtherGoesOn) {
    using enum RecordUse;
    // The first five show the main rule: the phone leads if the time of the cloud's save is among
    // the copies it knows of, or equals its own. Its own time may be later or earlier. Where
    // neither record knows the other, as with {9, {5}} and {8, {8}, {5}}, there is no leader.
    static const struct {
        const char* what;
        Record phone, cloud;
        bool isSameAccount;
        Lead expected;
        // How far the phone's record is in use. A game that is open or played on can turn a lead
        // of the cloud into None, as the later cases show.
        RecordUse use = Stored;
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
        {"another phone went on by a clock that is late", {5, {5}}, {4, {4}, {5}}, true, Lead::Cloud},
        {"both changed", {9, {5}}, {8, {8}, {5}}, true, Lead::None},
        {"both changed, the cloud later", {9, {5}}, {11, {11}, {5}}, true, Lead::None},
        {"begun anew, though the account has a record", {9, {0}}, {5}, true, Lead::None},
        {"never had an account", {9, {0}}, {5}, false, Lead::None},
        {"an old save without an account", {9, {}}, {5}, false, Lead::None},
        {"an old save of this account, the phone's is later", {9, {}}, {5}, true, Lead::Phone},
        {"an old save of this account, the cloud's is later", {5, {}}, {9}, true, Lead::Cloud},
        {"open here while another phone went on", {5, {5}}, {8, {5}, {5}}, true, Lead::Cloud, Open},
        {"played here while another phone went on", {5, {5}}, {8, {5}, {5}}, true, Lead::None, PlayedOn},
        {"played here alone", {9, {5}}, {5}, true, Lead::Phone, PlayedOn},
        {"an old save is open, the cloud's is later", {5, {}}, {9}, true, Lead::None, Open},
        {"an old save is open, the phone's is later", {9, {}}, {5}, true, Lead::Phone, PlayedOn},
    };
    for (auto& [what, phone, cloud, isSameAccount, expected, use] : cases)
        EXPECT_EQ(int(WhichGoesOn(phone, use, cloud, isSameAccount).winner), int(expected)) << what;
}

TEST_F(RemoteDataTest, WhatGivesWayIsKeptUnlessTheOtherHoldsAllOfIt) {
    using enum RecordUse;
    // next grew out of first, whose time 5 it knows; other has nothing in common with first.
    Record first{5, {5}}, next{8, {5}, {5}}, other{8, {8}};
    for (auto use : {Stored, Open, PlayedOn}) {
        EXPECT_EQ(WhichGoesOn(next, use, first, true).lead, Lead::Phone);
        // Once first has been played on, next no longer holds all of it, so neither may give way
        // unasked.
        EXPECT_EQ(WhichGoesOn(first, use, next, true).lead, use == PlayedOn ? Lead::None : Lead::Cloud);
        EXPECT_EQ(WhichGoesOn(first, use, other, true).lead, Lead::None);
    }
    // It has text but no data. The readable record wins on whichever side it stands.
    SavedRecord unreadable{"rubbish"};
    EXPECT_EQ(WhichGoesOn(first, Open, unreadable, true).winner, Lead::Phone);
    EXPECT_EQ(WhichGoesOn(unreadable, Stored, first, true).winner, Lead::Cloud);
}

// Two phones play, save, send and are switched off in any order, with clocks that jump and a server that stores late.
// A record may only give way unasked if all that it holds is in the other one.
class AnyOrderOfEvents : public RemoteDataTest, public testing::WithParamInterface<int> {};

TEST_P(AnyOrderOfEvents, LosesNothingThatWasPlayed) {
    // The seed is the test's parameter, so a failing run can be repeated exactly.
    std::mt19937 random(GetParam());
    auto chance = [&](int percent) { return int(random() % 100) < percent; };
    struct Phone {
        // saved is what a restart finds, played is what the running game holds.
        DataModel saved, played;
        // Set once the phone and the cloud have agreed; until then the phone sends nothing.
        bool isSettled = false;
        int64_t clock = 0;
    };
    Phone phones[2];
    std::optional<DataModel> cloud;
    std::vector<DataModel> late;  // copies that the server has yet to store
    int asked = 0, unasked = 0;

    // Lessons lost this way are allowed to be missing, so holds leaves them out.
    std::set<int> givenUp;  // by the player's choice

    // What has been played stands in the list of lessons.
    auto lacks = [](const DataModel& record, int played) {
        return std::ranges::count(record.mFinishedGuideGroupList, played) == 0;
    };
    auto holds = [&](const DataModel& all, const DataModel& part) {
        // True if each lesson of part is in the other record or was given up.
        return std::ranges::none_of(part.mFinishedGuideGroupList,
                                    [&](int played) { return lacks(all, played) && !givenUp.contains(played); });
    };
    auto compare = [&](Phone& phone, bool isPlaying) {
        DataModel& own = phone.played;
        phone.isSettled = false;
        Lead lead = cloud ? WhichLeads(own, *cloud) : Lead::Phone;
        // The rule under test: whichever record leads without a question must hold what the other
        // one has.
        EXPECT_TRUE(!cloud || lead != Lead::Phone || holds(own, *cloud));
        EXPECT_TRUE(!cloud || lead != Lead::Cloud || holds(*cloud, own));
        // While a game is running, anything but a lead of the phone waits for the next start, and
        // the phone stays unsettled.
        if (isPlaying && lead != Lead::Phone) return;
        lead == Lead::None ? ++asked : ++unasked;
        // Where neither leads, a coin stands for the player's choice.
        bool isPhone = lead == Lead::Phone || (lead == Lead::None && chance(50));
        if (lead == Lead::None)
            for (int played : (isPhone ? *cloud : own).mFinishedGuideGroupList)
                if (lacks(isPhone ? own : *cloud, played)) givenUp.insert(played);
        if (lead == Lead::Phone) {
            // The phone now knows the copy that lies in the cloud; 0 stands for an empty cloud.
            NoteCopy(own, cloud ? cloud->mSaveDataTimestamp : 0);
        } else {
            // The cloud can't be empty here, as the phone leads in that case. TakePlace follows
            // even if the phone's record was chosen, so that it counts as the successor of the
            // cloud's.
            if (!isPhone) own = *cloud;
            TakePlace(own, *cloud);
        }
        if (!isPlaying) phone.saved = own;
        phone.isSettled = true;
    };
    auto start = [&](Phone& phone) {
        phone.played = phone.saved;
        // A phone without a save begins with the cloud's record.
        if (phone.saved.mSaveDataTimestamp == 0 && cloud) TakePlace(phone.played = *cloud, *cloud);
        compare(phone, false);
        // Noted before anything else happens, as this state may be the next one the cloud gets.
        NoteCopy(phone.played, phone.played.mSaveDataTimestamp);
    };
    for (auto& phone : phones) phone.saved.mCloudTimestamps = {0};
    for (auto& phone : phones) start(phone);

    // Stops at the first failure, so the trace names the step that caused it.
    for (int step = 1; step < 400 && !HasFailure(); ++step) {
        SCOPED_TRACE(step);
        Phone& phone = phones[random() % 2];
        // Jumps by up to 999 million, while the steps add less than 4000: a later save may well
        // carry an earlier time.
        if (chance(1)) phone.clock = int64_t(random() % 1000) * 1'000'000;
        if (!late.empty() && chance(20)) {
            // A copy that arrives late replaces whatever the cloud holds by then, even something
            // newer.
            cloud = late.back();
            late.pop_back();
        } else if (chance(8)) {
            start(phone);
        } else if (chance(5)) {
            compare(phone, true);
        } else {
            // The step's number serves as the lesson, so no two lessons are alike on either phone.
            phone.played.mFinishedGuideGroupList.push_back(step);
            phone.played.mSaveDataTimestamp = phone.clock + step * 10;
            phone.saved = phone.played;
            if (!phone.isSettled || chance(20)) continue;
            // Noted after saving, so the stored record doesn't know of this sending yet. A phone
            // killed now comes back without it, which the comparison has to bear.
            NoteCopy(phone.played, phone.saved.mSaveDataTimestamp);
            // Of the sendings 80 in 100 are stored, about 10 come late and about 10 are lost.
            bool isStored = chance(80);
            if (isStored)
                cloud = phone.saved;
            else if (chance(50))
                late.push_back(phone.saved);
            // Without a stored copy the phone compares again; with one it does so now and then.
            if (!isStored || chance(20)) compare(phone, true);
        }
    }
    // Guards the simulation itself: both outcomes must occur, and questions must remain the rarer
    // one.
    EXPECT_GT(asked, 0);
    EXPECT_GT(unasked, asked);
}
INSTANTIATE_TEST_SUITE_P(Seeds, AnyOrderOfEvents, testing::Range(0, 20));

TEST_F(RemoteDataTest, AChoiceHoldsOnTheOtherPhoneToo) {
    DataModel here = Record{9, {5}}, there = Record{8, {8}, {5}};
    // Both went on from 5. Having taken the place of the other, here leads over it, and after the
    // next save the other phone sees that as well.
    TakePlace(here, there);
    EXPECT_EQ(WhichLeads(here, there), Lead::Phone);  // before it is sent, too
    here.mSaveDataTimestamp = 10;
    EXPECT_EQ(WhichLeads(there, here), Lead::Cloud);
}

TEST_F(RemoteDataTest, AfterHoursOfPlayTheLatestCopiesAreKnown) {
    DataModel record = Record{0, {0}}, before = Record{199, {199}};
    // The time is set first and then noted. After 200 saves the one at 199 must still be known,
    // however many old ones are dropped.
    for (int64_t saved = 1; saved <= 200; ++saved) NoteCopy(record, record.mSaveDataTimestamp = saved);
    for (auto* phone : {"this", "another that has gone on from it"}) {
        SCOPED_TRACE(phone);
        EXPECT_EQ(WhichLeads(record, before), Lead::Phone);  // a slow server has stored it last
        EXPECT_EQ(WhichLeads(before, record), Lead::Cloud);  // a phone has it on which nobody played on
        // The record takes its own place, as on a phone that goes on from this copy; the second
        // round then repeats the checks with a later save.
        TakePlace(record, record);
        record.mSaveDataTimestamp = 300;
    }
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
    // The empty entry stands for a real record cut off after 99 characters. In each case the text
    // is still told though no data could be read, so damage differs from having no record.
    for (std::string bad : {"rubbish", "cnViYmlzaA==", ""}) {
        auto found = ReadRemoteData(bad.empty() ? WriteRemoteData(text.substr(0, 99), "") : bad);
        EXPECT_FALSE(found.data) << bad;
        EXPECT_FALSE(found.text.empty()) << bad;
        EXPECT_FALSE(found.IsTooNew()) << bad;
    }
    // Nesting 50,000 deep must be refused as unreadable instead of exhausting the stack.
    std::string deep = std::string(50'000, '[') + std::string(50'000, ']');
    for (auto& bad : {WriteRemoteData(R"({"kind":)" + deep + "}", ""), Base64Encode(R"({"fmt":)" + deep + "}")})
        EXPECT_FALSE(ReadRemoteData(bad).data);
    // A later format whose values have another shape yields no data either, but it is told apart
    // from damage as too new.
    auto newer =
        ReadRecord(R"({"kind":"UserModel","fmt":2,"data":{"mAppVersion":"1.10.0","mProps":"in another way"}})");
    EXPECT_FALSE(newer.data);
    EXPECT_TRUE(newer.IsTooNew());
}

}  // namespace

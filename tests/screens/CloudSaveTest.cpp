// The player's record between phones, accounts and a server that can fail in every way.

#include <fstream>
#include <random>
#include <set>
#include <sstream>
#include <thread>

#include "FullDisk.h"
#include "GameTest.h"
#include "PublisherServer.h"
#include "actions/Battles.h"
#include "battle/BattleManager.h"
#include "core/Constant.h"
#include "core/Goods.h"
#include "core/MessageManager.h"
#include "core/PlayerPrefsEx.h"
#include "core/Routes.h"
#include "engine/controls/Text.h"
#include "engine/input/Input.h"
#include "engine/input/Reach.h"
#include "model/UserModel.h"
#include "platform/RemoteData.h"
#include "platform/SDKManager.h"
#include "platform/ScriptedNetwork.h"
#include "platform/sdk/KavoSettings.h"
#include "scene/BattleScene.h"
#include "ui/DialogManager.h"

using namespace KavoGameSDK_Core;

namespace {

// Plays one game on two phones by turns, against a PublisherServer that holds the cloud's copy. A
// phone is nothing but a folder: Open lends its path to the game for the start, and what is saved
// there waits until that phone is opened again. One game runs at a time, so a phone's own store is
// read after game.reset(), while the server's copy can be read and replaced during play, too.
class CloudSaveTest : public GameTest {
  protected:
    ~CloudSaveTest() override { game.reset(); }  // it still writes into the phones' folders

    // Leaves the phone that was played on before.
    void Open(TempFolder& phone, const std::string& account = "me") {
        game.reset();
        // The game starts in folder.path, so the phone's path stands there during Start() and is
        // swapped back afterwards. Without the second swap the next Open of this phone would hand
        // it the fixture's own folder.
        std::swap(folder.path, phone.path);
        auto& settings = KavoSettings::Instance();
        // Being offline is a matter of the address and not of the server, so the tests can still
        // read and replace the saves there while a phone plays alone.
        settings.ServerUrl = hasConnection ? server.Url() : "http://127.0.0.1:1";
        settings.SignSalt = PublisherServer::kSalt;
        auto network = std::make_shared<ScriptedNetwork>();
        network->chosen = account;
        OutsideSdks::Instance().social = network;
        if (!hasConnection) ExpectError("获取公共参数失败");
        Start();
        std::swap(folder.path, phone.path);
        Run(2.5f);
        // Tests that change the account delete KEY_LAST_LOGIN_TYPE first, so that this dialog
        // comes up and the login takes the chosen account. A start that doesn't ask goes on
        // without the press.
        if (IsShown("LoginDialog/facebook")) Press("LoginDialog/facebook");
    }
    void Enter(TempFolder& phone, const std::string& account = "me") {
        Open(phone, account);
        // A failed ASSERT leaves this helper and not the test that called it, so later failures of
        // the same test may merely follow from this one.
        ASSERT_TRUE(Await([] { return IsShown("enterGame"); }));
        Press("enterGame");
        Run(3);
    }
    template <class F>
    static bool Await(F isSo) {
        // The server answers in real time and the game runs on its own clock, so each turn spends
        // both: 3000 turns are at least 3 seconds of waiting and 50 seconds of play. isSo is
        // called once more after the loop. A predicate that counts down from 300 therefore ends
        // the loop after 300 frames, but Await then returns false, which is why such waits ignore
        // the result.
        for (int i = 0; i < 3000 && !isSo(); ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            EngineTest::Run(1 / 60.f);
        }
        return isSo();
    }
    static int64_t Gold() { return Player().PropCount(Constant::Gold_ID); }
    // What the player would miss.
    static std::string Progress() {
        auto& player = Player();
        // The save's timestamp is left out, so two phones compare as equal when they hold the same
        // goods, crew and chapter, whenever each of them was saved.
        return Save(player.mProps) + Save(player.mMyHeroInfos) + std::to_string(player.mUnlockChapterID);
    }
    int64_t GoldInCloud(const std::string& account = "me") {
        auto record = ReadRemoteData(server.SaveOf(PublisherServer::UserOf(account)));
        // A save that can't be read counts as no gold, so waiting for a positive amount also waits
        // for a readable record.
        return record.data ? record.data->PropCount(Constant::Gold_ID) : 0;
    }
    static void TapOpenSea() {
        // Press and release fall into the same frame at the same point, which makes it a tap and
        // not a drag.
        Vec2 middle = Engine::Instance().windowSize * 0.5f;
        Input::Instance().Press(0, middle);
        Input::Instance().Release(0, middle);
    }
    // Whether the player may answer which voyage goes on.
    static bool IsAsked() {
        auto* choice = Game::Find("WhichRecordDialog/phone/choose");
        // Being shown is not enough: a question that lies under another dialog can't be answered
        // yet.
        return choice && IsReachable(*choice);
    }
    // "phone" or "cloud".
    void Choose(const std::string& which) {
        Press("WhichRecordDialog/" + which + "/choose");
        // The choice takes effect with the confirmation that follows it. Until then it can still
        // be cancelled, as NewPhone does.
        Press("PopComponent/ok");
    }
    // This phone goes into the background. Another takes up the record that it has just sent, and plays on.
    void PlayElsewhere(int64_t gold) {
        // An upload that is still under way is waited out first, so that it can't arrive after the
        // other phone's record and replace it.
        EXPECT_TRUE(Await([] { return !SDKManager::Instance().IsUploading(); }));
        Engine::Instance().FocusChanged(false);
        std::string user = PublisherServer::UserOf("me");
        auto isSent = [&] {
            auto save = ReadRemoteData(server.SaveOf(user));
            // The timestamps tell whether the server holds this very state. An earlier save of the
            // same voyage would be a wrong base for the other phone.
            return save.data && save.data->mSaveDataTimestamp == Player().mSaveDataTimestamp;
        };
        ASSERT_TRUE(Await(isSent));
        auto other = ReadRemoteData(server.SaveOf(user)).data;
        TakePlace(*other, *other);
        // The copy has to be the later one, and it descends from what this phone has sent. If this
        // phone stays untouched, the other's voyage simply continues its own; if it plays on, the
        // two have parted. The game is left in the background, so the caller brings it back with
        // FocusChanged(true) or starts anew.
        other->mSaveDataTimestamp += 100'000;
        other->mProps[Constant::Gold_ID] = gold;
        server.PutSave(user, WriteRemoteData(WriteRecord(*other), ""));
    }
    // The records that gave way on that phone. The game has to be over.
    static std::vector<SavedRecord> KeptRecords(const TempFolder& phone) {
        Store store(phone.path + "/save.db");
        std::vector<SavedRecord> kept;
        // The records come in the order of the store's keys, so a test looks at a single one by
        // its index only after it has checked that there is just one.
        for (auto& key : store.Keys())
            if (key.starts_with("KEY_KEPT_RECORD/"))
                kept.push_back(ReadRecord(std::get<StoredObject>(*store.Get(key)).text));
        return kept;
    }

    bool hasConnection = true;
    PublisherServer server;
    TempFolder first, second;
};

// Online, the record follows the player from phone to phone without a question. Then both phones
// play offline from the same state: the first one back online sends its voyage, and the second
// finds one in the cloud that doesn't contain its own, so it has to ask.
TEST_F(CloudSaveTest, NewPhone) {
    Enter(first);
    Player().UpdateProps(Constant::Gold_ID, 777'000);
    Player().AddMyHero("Hero1002_1");
    Player().mUnlockChapterID = 2;
    Player().mUnlcokLevelID = 100201;
    std::string progress = Progress();

    Enter(second);
    EXPECT_EQ(Progress(), progress);
    Player().UpdateProps(Constant::Diamond_ID, 55);
    progress = Progress();

    Enter(first);
    EXPECT_EQ(Progress(), progress);
    EXPECT_TRUE(KeptRecords(second).empty());

    // Both play on without a connection.
    hasConnection = false;
    Enter(second);
    Player().UpdateProps(Constant::Wood_ID, 4000);
    // The wood marks the second phone's voyage, the one that will give way. At the end it is
    // looked for among the kept records.
    int64_t wood = Player().PropCount(Constant::Wood_ID);
    Enter(first);
    Player().UpdateProps(Constant::Gold_ID, 1000);
    progress = Progress();

    hasConnection = true;
    // The first phone's voyage continues the one in the cloud, so it goes up without a question
    // and becomes what the second phone meets.
    Enter(first);
    EXPECT_EQ(Progress(), progress);
    Open(second);
    ASSERT_TRUE(Await([] { return IsShown("WhichRecordDialog/phone/choose"); }));
    Run(10);
    EXPECT_FALSE(IsShown("enterGame"));  // it waits for the player
    Engine::Instance().BackKeyUp();
    Press("PopComponent/cancel");  // it only offers to leave
    // The second press must not confirm the choice by accident: the confirmation still has to be
    // there to be cancelled.
    PressTwice("WhichRecordDialog/cloud/choose");
    Press("PopComponent/cancel");
    Run(1);
    Choose("cloud");
    ASSERT_TRUE(Await([] { return IsShown("enterGame"); }));
    EXPECT_EQ(Progress(), progress);
    game.reset();
    auto kept = KeptRecords(second);
    ASSERT_EQ(kept.size(), 1);
    EXPECT_EQ(kept[0].data->PropCount(Constant::Wood_ID), wood);
}

TEST_F(CloudSaveTest, EachAccountHasARecordOfItsOwn) {
    // The first record never had an account.
    game.reset();
    // EnterGame starts in folder.path, so the first phone's folder takes that place until the
    // login type is deleted. The swap back has to come before Enter, which swaps again on its own.
    std::swap(folder.path, first.path);
    EnterGame();
    Player().UpdateProps(Constant::Gold_ID, 5000);
    int64_t gold = Gold();
    game.reset();
    PlayerPrefsEx::SetFolder(folder.path);
    PlayerPrefsEx::DeleteKey(Constant::KEY_LAST_LOGIN_TYPE);
    std::swap(folder.path, first.path);

    Enter(first, "me");
    // The record without an account goes to whoever signs in first. It is at least as much and not
    // exactly as much, since the voyage may earn something while Enter runs.
    EXPECT_GE(Gold(), gold);
    gold = Gold();
    auto signOut = [] { PlayerPrefsEx::DeleteKey(Constant::KEY_LAST_LOGIN_TYPE); };
    signOut();
    Enter(first, "you");
    // The second account must not inherit the gold of the first, although both play in the same
    // folder.
    EXPECT_LT(Gold(), gold);
    Player().UpdateProps(Constant::Gold_ID, 3);
    int64_t other = Gold();
    signOut();
    // Each is there even if the cloud has lost it.
    server.PutSave(PublisherServer::UserOf("me"), "");
    Enter(first, "me");
    EXPECT_EQ(Gold(), gold);
    signOut();
    Enter(first, "you");
    EXPECT_EQ(Gold(), other);
    game.reset();
    EXPECT_EQ(GoldInCloud("me"), gold);
    EXPECT_EQ(GoldInCloud("you"), other);
    // Changing accounts is no conflict, so nothing had to give way.
    EXPECT_TRUE(KeptRecords(first).empty());
}

TEST_F(CloudSaveTest, ARecordThatCannotBeReadGivesWayAndIsKept) {
    Enter(first);
    Player().UpdateProps(Constant::Gold_ID, 5000);
    int64_t gold = Gold();
    game.reset();
    std::string user = PublisherServer::UserOf("me"), good = server.SaveOf(user);

    // In the cloud.
    server.PutSave(user, "rubbish");
    // The phone's own record is good, so the game starts with it, sends it over the unreadable one
    // and keeps the latter's text as it was.
    Enter(first);
    EXPECT_EQ(Gold(), gold);
    game.reset();
    EXPECT_EQ(GoldInCloud(), gold);
    ASSERT_EQ(KeptRecords(first).size(), 1);
    EXPECT_EQ(KeptRecords(first)[0].text, "rubbish");

    // On the phone.
    Store(first.path + "/save.db").Set(Constant::KEY_USER_SAVE_DATA, StoredObject{"nonsense"});
    Enter(first);
    EXPECT_EQ(Gold(), gold);
    game.reset();
    EXPECT_EQ(KeptRecords(first).size(), 2);
}

// A record in a format this game doesn't know must be neither played nor overwritten. The start
// stops at a message, and the cloud's copy has to stay the same to the last byte.
TEST_F(CloudSaveTest, ANewerGamesRecordStopsTheStart) {
    Enter(first);
    game.reset();
    std::string newer = R"({"kind":"UserModel","fmt":2,"data":{"mAppVersion":"9.0"}})",
                user = PublisherServer::UserOf("me");
    server.PutSave(user, WriteRemoteData(newer, ""));
    Open(first);
    // Confirming the message must not lead past it, so it has to come up a second time.
    for (int times = 0; times < 2; ++times) {
        ASSERT_TRUE(Await([] { return IsShown("PopComponent/ok"); }));
        Run(10);
        EXPECT_FALSE(IsShown("enterGame"));
        Press("PopComponent/ok");
    }
    EXPECT_GT(CountInLog("应用版本号过低，请更新应用"), 0) << "reports speak one language";
    game.reset();
    EXPECT_EQ(server.SaveOf(user), WriteRemoteData(newer, ""));
}

TEST_F(CloudSaveTest, BackFromAnotherPhoneTheVoyageGoesOnFromThere) {
    Enter(first);
    Player().UpdateProps(Constant::Gold_ID, 5000);
    Run(130);  // it lies there for a while
    PlayElsewhere(77'777);
    auto& battle = BattleManager::Instance();
    // The newer voyage has been found by now, but the restart that takes it up has to wait while
    // mIsSail is false. For 300 frames nothing may happen, and once the flag is set again the game
    // quits to start anew.
    battle.mIsSail = false;  // nobody is torn out of a fight
    Engine::Instance().FocusChanged(true);
    Await([waits = 300]() mutable { return waits-- == 0; });
    EXPECT_FALSE(Engine::Instance().HasQuit());
    battle.mIsSail = true;
    ASSERT_TRUE(Await([] { return Engine::Instance().HasQuit(); }));
    EXPECT_TRUE(Engine::Instance().startsAnew);
    hasConnection = false;  // it is on the phone already
    Enter(first);
    EXPECT_EQ(Gold(), 77'777);
    game.reset();
    // The phone hadn't played on since its last upload, so the other voyage contained all of its
    // own and nothing had to be kept.
    EXPECT_TRUE(KeptRecords(first).empty());
}

// From the second sea on the crew always earns something, and ships of the fleet get ready. That alone is nothing to ask
// about.
TEST_F(CloudSaveTest, WhoTouchedNothingSinceTheyAreBackIsNotAsked) {
    // Static, since the server is handed its address and not a copy.
    static const PublisherServer::Mishap kAway{"away", "\n"};
    std::string tests(__FILE__);
    std::ostringstream record;
    record << std::ifstream(tests.substr(0, tests.rfind('/')) + "/voyage/sea4.json").rdbuf();
    enum Way { Back, BackAndTouched, Started };
    for (Way way : {Back, BackAndTouched, Started}) {
        SCOPED_TRACE(way);
        game.reset();
        PlayerPrefsEx::SetFolder(first.path);
        // The prepared voyage is written straight into the phone's store. EndSingletons follows,
        // so that the next start reads it from there and not from what is still in memory.
        PlayerPrefsEx::Put(Constant::KEY_USER_SAVE_DATA, StoredObject{record.str()});
        EndSingletons();
        server.PutSave(PublisherServer::UserOf("me"), "");
        // The clock is set to the moment of the save, so the voyage goes on from there and not
        // after a long absence.
        Clock::SetNow(ReadRecord(record.str()).data->mSaveDataTimestamp);
        Enter(first);
        Run(5);
        PlayElsewhere(7);
        // With the answer held back, the phone doesn't learn of the other voyage yet. What happens
        // until Recover() decides whether there is something to ask.
        server.Suffer("v1.user/getFile", &kAway);
        if (way == Started)
            Enter(first);
        else
            Engine::Instance().FocusChanged(true);
        Player().mFleetSlotInfos.begin()->second.upLevelStatus = FleetShipStatus::Complete;
        if (way == BackAndTouched) TapOpenSea();
        int64_t before = Player().mSaveDataTimestamp;
        std::string progress = Progress();
        // The progress has to change by itself first. Otherwise the check of the timestamp would
        // say nothing about earnings that came without the player.
        EXPECT_TRUE(RunUntil([&] { return Progress() != progress; }));
        Run(70);  // it is saved in the meantime
        // Earnings alone leave the timestamp as it was, even after a save; a single tap on the sea
        // lets it move on. That is how an idle phone still counts as being behind the cloud.
        EXPECT_EQ(Player().mSaveDataTimestamp == before, way != BackAndTouched);
        server.Recover();
        // Either end counts: the question, or a restart with the other voyage. Which one it was is
        // checked below, where only the tap may have led to the question.
        EXPECT_TRUE(Await([] {
            if (IsShown("WhichRecordDialog/phone/choose")) return true;
            DialogManager::Instance().DestroyAllDialog();  // what the voyage brings up comes first
            return Engine::Instance().HasQuit();
        }));
        EXPECT_EQ(Engine::Instance().HasQuit(), way != BackAndTouched);
    }
}

TEST_F(CloudSaveTest, AQuestionThatAFightHasClosedComesBackAfterIt) {
    Enter(first);
    PlayElsewhere(7);
    Engine::Instance().FocusChanged(true);
    Player().UpdateProps(Constant::Gold_ID, 1000);
    auto isAsked = [] { return IsShown("WhichRecordDialog/phone/choose"); };
    ASSERT_TRUE(Await(isAsked));
    ApiHelper::StartBattle(
        100101, Always([](int, const BattleChapterData& fight) { BattleScene::Instance().EnterFight(fight); }));
    EXPECT_TRUE(Await([&] { return !isAsked(); }));
    // Long enough to see that the question doesn't come back in the middle of the fight. It
    // returns after LeaveFight() and can then be answered as usual.
    Await([waits = 300]() mutable { return waits-- == 0; });
    EXPECT_FALSE(isAsked());
    BattleScene::Instance().LeaveFight();
    ASSERT_TRUE(Await(isAsked));
    Choose("cloud");
    EXPECT_TRUE(Await([] { return Engine::Instance().HasQuit(); }));
}

TEST_F(CloudSaveTest, WhoHasPlayedOnBothPhonesIsAskedAtOnce) {
    for (std::string chosen : {"phone", "cloud"}) {
        SCOPED_TRACE(chosen);
        Enter(first);
        Player().UpdateProps(Constant::Gold_ID, 5000);
        PlayElsewhere(7);
        // The other phone's save is remembered as it is now. As long as the question is open,
        // neither time nor a trip to the background may let this phone write over it.
        std::string user = PublisherServer::UserOf("me"), saved = server.SaveOf(user);
        Engine::Instance().FocusChanged(true);
        Player().UpdateProps(Constant::Gold_ID, 1000);  // before the server has answered
        int64_t gold = Gold();
        ASSERT_TRUE(Await([] { return IsShown("WhichRecordDialog/phone/choose"); }));
        Run(130);
        EXPECT_TRUE(server.SaveOf(user) == saved);
        Engine::Instance().FocusChanged(false);
        Engine::Instance().FocusChanged(true);
        Clock::SetNow(kStart);  // it is late
        Choose(chosen);
        if (chosen == "phone") {
            // Choosing the phone sends its voyage up; choosing the cloud restarts the game with
            // the other one.
            EXPECT_TRUE(Await([&] { return GoldInCloud() >= gold; }));
            // What the other phone saved in the same moment, and couldn't send, is a voyage of its own.
            auto other = ReadRemoteData(saved).data;
            // One tick later than the voyage that gave way, so the chosen record can't contain it.
            // Neither may lead, or that phone's progress would be dropped without a question.
            ++other->mSaveDataTimestamp;
            EXPECT_EQ(WhichLeads(*other, *ReadRemoteData(server.SaveOf(user)).data), Lead::None);
        } else {
            EXPECT_TRUE(Await([] { return Engine::Instance().HasQuit(); }));
        }
        EXPECT_EQ(Engine::Instance().HasQuit(), chosen == "cloud");
        Enter(first);
        EXPECT_EQ(Gold() >= gold, chosen == "phone");
        EXPECT_FALSE(IsShown("WhichRecordDialog"));
    }
    game.reset();
    // One for each choice: the voyage that wasn't chosen is kept on this phone, whether it came
    // from the cloud or was its own.
    EXPECT_EQ(KeptRecords(first).size(), 2);
}

// What they won in the meantime would be gone.
TEST_F(CloudSaveTest, NobodyPlaysOnBeforeTheirChoiceHolds) {
    static const PublisherServer::Mishap kSlow{"slow", "\n", false, std::chrono::milliseconds(1500)};
    auto mayPlay = [] {
        auto* setting = Game::Find("MainDialog/setting");
        return setting && IsReachable(*setting);
    };
    for (std::string chosen : {"phone", "cloud"}) {
        SCOPED_TRACE(chosen);
        Enter(first);
        PlayElsewhere(7);
        Engine::Instance().FocusChanged(true);
        Player().UpdateProps(Constant::Gold_ID, 1000);
        ASSERT_TRUE(Await([] { return IsShown("WhichRecordDialog/phone/choose"); }));
        // The delay is set before the choice, so that it hits the request that the choice itself
        // causes.
        server.Suffer("v1.user/getFile", &kSlow);
        Choose(chosen);
        auto begun = std::chrono::steady_clock::now();
        EXPECT_TRUE(Await([&] { return Engine::Instance().HasQuit() || mayPlay(); }));
        // Measured in real time, as the server's delay is. Neither the restart nor the main
        // screen's button may come before the slow answer, or the player could win something that
        // the decision then discards.
        EXPECT_GE(std::chrono::steady_clock::now() - begun, kSlow.after);
        EXPECT_EQ(Engine::Instance().HasQuit(), chosen == "cloud");
        server.Recover();
    }
}

TEST_F(CloudSaveTest, WhatWasSavedWhileTheServerWasAskedIsSentAfterwards) {
    Enter(first);
    Engine::Instance().FocusChanged(false);
    Engine::Instance().FocusChanged(true);
    // No frame has run since the return, so the question to the server is still open when the gold
    // comes in and the save is requested. That upload may be put off, but not forgotten.
    Player().UpdateProps(Constant::Gold_ID, 5000);
    int64_t gold = Gold();
    MessageManager::Instance().EmitMessage(Constant::MSG_SAVE_DATA);
    EXPECT_TRUE(Await([&] { return GoldInCloud() == gold; }));
}

// It had taken its time over it.
TEST_F(CloudSaveTest, AnOldCopyThatTheServerStoresLateGivesWayAgain) {
    std::string user = PublisherServer::UserOf("me");
    Enter(first);
    Player().UpdateProps(Constant::Gold_ID, 5000);
    MessageManager::Instance().EmitMessage(Constant::MSG_SAVE_DATA);
    int64_t gold = Gold();
    ASSERT_TRUE(Await([&] { return GoldInCloud() == gold; }));
    std::string late = server.SaveOf(user);
    Player().UpdateProps(Constant::Gold_ID, 5000);
    MessageManager::Instance().EmitMessage(Constant::MSG_SAVE_DATA);
    ASSERT_TRUE(Await([&] { return GoldInCloud() == gold + 5000; }));
    // An upload that is still running could replace the old copy by itself, and the test would
    // pass without the game having noticed anything.
    ASSERT_TRUE(Await([] { return !SDKManager::Instance().IsUploading(); }));
    Engine::Instance().FocusChanged(false);
    server.PutSave(user, late);
    Engine::Instance().FocusChanged(true);
    // The late copy is an earlier state of this very voyage, so the phone sends its own again
    // without asking anybody.
    EXPECT_TRUE(Await([&] { return GoldInCloud() == gold + 5000; }));
}

TEST_F(CloudSaveTest, WhileTheDiskIsFullTheCloudStillFollows) {
    Enter(first);
    FullDisk full;
    ExpectError("the save file");
    for (int times = 0; times < 2; ++times) {
        Player().UpdateProps(Constant::Gold_ID, 5000);
        int64_t gold = Gold();
        MessageManager::Instance().EmitMessage(Constant::MSG_SAVE_DATA);
        EXPECT_TRUE(Await([&] { return GoldInCloud() >= gold; }));
        // Going out and coming back makes the game ask the server again. The second round shows
        // that it goes on sending after that, though the disk is still full.
        Engine::Instance().FocusChanged(false);
        Engine::Instance().FocusChanged(true);
    }
}

// Whoever chooses the phone's voyage discards the cloud's, which has to be kept on the phone
// first. With a full disk that can't be done, so the cloud must stay at 7 gold through the choice,
// a return from the background and a save.
TEST_F(CloudSaveTest, NoVoyageGivesWayInTheCloudBeforeItIsKeptHere) {
    auto wait = [] { Await([waits = 300]() mutable { return waits-- == 0; }); };
    auto save = [] { MessageManager::Instance().EmitMessage(Constant::MSG_SAVE_DATA); };
    Enter(first);
    PlayElsewhere(7);
    {
        FullDisk full;
        ExpectError("the save file");
        Engine::Instance().FocusChanged(true);
        Player().UpdateProps(Constant::Gold_ID, 1000);
        ASSERT_TRUE(Await([] { return IsShown("WhichRecordDialog/phone/choose"); }));
        Choose("phone");
        wait();
        Engine::Instance().FocusChanged(false);
        Engine::Instance().FocusChanged(true);
        wait();
        save();
        wait();
        EXPECT_EQ(GoldInCloud(), 7);
    }
    int64_t gold = Gold();
    // The disk has room again since the block ended. The next save may complete the choice: the
    // cloud follows, and the voyage that gave way is among the kept ones.
    save();
    EXPECT_TRUE(Await([&] { return GoldInCloud() >= gold; }));
    game.reset();
    EXPECT_EQ(KeptRecords(first).size(), 1);
}

TEST_F(CloudSaveTest, ANewPlayerReadsWhyTheStartTakesSoLong) {
    static const PublisherServer::Mishap kAway{"away", "\n"};
    // A new player has no record on the phone, so the start can't go on without the server's
    // answer. The loading tip has to say so, and has to return to its former text once the server
    // is back.
    server.Suffer("v1.user/getFile", &kAway);
    Open(first);
    ASSERT_TRUE(Await([] { return IsShown("LoadingComponent/mTipText"); }));
    auto tip = [] { return Game::Find("LoadingComponent/mTipText")->Get<Text>()->GetText(); };
    std::string before = tip();
    EXPECT_TRUE(Await([&] { return tip().starts_with("No answer from the server."); }));
    EXPECT_FALSE(IsShown("enterGame"));
    server.Recover();
    EXPECT_TRUE(Await([] { return IsShown("enterGame"); }));
    EXPECT_EQ(tip(), before);
}

TEST_F(CloudSaveTest, ATabletThatLayOpenDoesNotUndoWhatWasPlayedOnAPhone) {
    Enter(first);
    game.reset();
    std::string user = PublisherServer::UserOf("me");
    // The tablet's state is taken before the phone plays on, so it lacks the 5000 gold that
    // follow.
    SavedRecord tablet = ReadRemoteData(server.SaveOf(user));
    TakePlace(*tablet.data, *tablet.data);

    Enter(first);
    Player().UpdateProps(Constant::Gold_ID, 5000);
    int64_t gold = Gold(), left = Player().mSaveDataTimestamp;
    game.reset();
    ASSERT_EQ(GoldInCloud(), gold);
    // The phone finds its own copy in the cloud, and is switched off.
    Open(first);
    ASSERT_TRUE(Await([] { return IsShown("enterGame"); }));
    // Copied while the game still runs: the second folder shows the phone as if its power had
    // gone. What the reset below still writes goes into the first folder and doesn't reach this
    // one.
    second.CopyFrom(first);
    game.reset();
    // The tablet's record is later by the clock but poorer. A later time alone must not win, so
    // the player is asked.
    tablet.data->mSaveDataTimestamp = left + 100'000;  // it saves each minute
    server.PutSave(user, WriteRemoteData(WriteRecord(*tablet.data), ""));

    Open(second);
    ASSERT_TRUE(Await([] { return IsShown("WhichRecordDialog/phone/choose"); }));
    Choose("phone");
    ASSERT_TRUE(Await([] { return IsShown("enterGame"); }));
    EXPECT_EQ(Gold(), gold);
}

TEST_F(CloudSaveTest, ADeletedSaveIsNotBroughtBackByAnUpload) {
    static const PublisherServer::Mishap kSlow{"slow", WebServer::Reply("{}"), true, std::chrono::milliseconds(100)};
    Enter(first);
    server.Suffer("v1.user/saveFile", &kSlow);
    std::string user = PublisherServer::UserOf("me");
    MessageManager::Instance().EmitMessage(Constant::MSG_NOTIFY_UPLOAD_REMOTE_DATA);
    EXPECT_TRUE(SDKManager::Instance().IsUploading());
    Press("setting");
    EngineTest::Run(0.5f);
    Press("SettingDialog/deleteRemoteData");
    Press("PopComponent/ok");
    // The upload is still under way, so the game has to wait for its end before it deletes and
    // quits. Otherwise the slow request could store the save again after the deletion.
    EXPECT_FALSE(Engine::Instance().HasQuit());
    EXPECT_TRUE(Await([] { return Engine::Instance().HasQuit(); }));
    game.reset();
    EXPECT_EQ(server.SaveOf(user), "");
}

TEST_F(CloudSaveTest, ADeletedSaveLeavesThoseOfOtherAccounts) {
    Enter(first, "me");
    Player().UpdateProps(Constant::Gold_ID, 5000);
    int64_t gold = Gold();
    game.reset();
    PlayerPrefsEx::DeleteKey(Constant::KEY_LAST_LOGIN_TYPE);
    Enter(first, "you");
    Press("setting");
    EngineTest::Run(0.5f);
    Press("SettingDialog/deleteRemoteData");
    Press("PopComponent/ok");
    ASSERT_TRUE(Await([] { return Engine::Instance().HasQuit(); }));
    // With the cloud's copy gone as well, the gold can come only from what the phone holds for
    // this account, which the deletion under the other one must have spared.
    server.PutSave(PublisherServer::UserOf("me"), "");
    Enter(first, "me");
    EXPECT_EQ(Gold(), gold);
}

// Two phones and two accounts. What has been played stands in the list of lessons, where it doesn't matter to the game.
class AnyWayOfPlaying : public CloudSaveTest, public testing::WithParamInterface<int> {
  protected:
    using Marks = std::set<int>;
    static Marks Of(const DataModel& record) {
        Marks marks;
        // The game's own lessons lie below 100'000 and are left out, so a set holds nothing but
        // what the test has played.
        for (int mark : record.mFinishedGuideGroupList)
            if (mark >= 100'000) marks.insert(mark);
        return marks;
    }
    static Marks Without(Marks all, const Marks& others) {
        // The first set is taken by value, so the caller's own stays whole.
        for (int mark : others) all.erase(mark);
        return all;
    }
    Marks InCloud(const std::string& account) {
        auto record = ReadRemoteData(server.SaveOf(PublisherServer::UserOf(account)));
        return record.data ? Of(*record.data) : Marks();
    }
    static Marks OnPhone(const TempFolder& phone) {
        // Like KeptRecords, this needs the game to be over.
        Store store(phone.path + "/save.db");
        auto saved = store.Get(Constant::KEY_USER_SAVE_DATA);
        return saved ? Of(*ReadRecord(std::get<StoredObject>(*saved).text).data) : Marks();
    }
};

TEST_P(AnyWayOfPlaying, KeepsEachAccountsProgress) {
    static const PublisherServer::Mishap kMishaps[] = {
        {"away", "\n"},
        {"silent", "\n", false, std::chrono::milliseconds(100)},
        {"slow", WebServer::Reply("{}"), true, std::chrono::milliseconds(150)},
        {"done, but the answer is lost", "\n", true},
    };
    static constexpr const char* kPaths[] = {"v1.index/token", "v1.user/getFile", "v1.user/saveFile"};
    // The seed fixes the sequence of choices, so a failing round comes about in the same way
    // again, though the server's answers still arrive in real time.
    std::mt19937 random(GetParam());
    auto chance = [&](int percent) { return int(random() % 100) < percent; };
    struct Phone {
        TempFolder* folder;
        std::string account;
        std::map<std::string, Marks> saved;  // by account
    } phones[] = {{&first}, {&second}};
    // Marks that a player has knowingly left behind by a choice. They may be absent from then on;
    // any other loss is a failure.
    Marks givenUp;
    int mark = 100'000;

    for (int round = 0; round < 12 && !HasFailure(); ++round) {
        Phone& phone = phones[random() % 2];
        std::string last = phone.account;
        bool isNew = last.empty() || chance(20);
        if (isNew) phone.account = chance(70) ? "me" : "you";
        // Without a record of the account a phone can't begin alone.
        hasConnection = isNew || phone.saved[phone.account].empty() || chance(75);
        SCOPED_TRACE(fmt::format("round {}: phone {}, {} after {}{}", round, &phone - phones, phone.account, last,
                                 hasConnection ? "" : ", offline"));
        if (isNew && !last.empty()) {
            game.reset();
            PlayerPrefsEx::SetFolder(phone.folder->path);
            PlayerPrefsEx::DeleteKey(Constant::KEY_LAST_LOGIN_TYPE);
        }
        // A sign-in is spared the trouble, as the phone may have no record of that account to
        // begin with.
        if (!isNew && chance(30)) server.Suffer(kPaths[random() % 3], &kMishaps[random() % 4]);
        Open(*phone.folder, phone.account);
        auto isReady = [] { return IsShown("enterGame") || IsAsked(); };
        if (!Await(isReady)) {
            server.Recover();
            ASSERT_TRUE(Await(isReady));
        }
        Marks before = phone.saved[phone.account], all = before;
        // Once more if the server has stored something else in the meantime.
        while (IsAsked()) {
            Marks cloud = InCloud(phone.account);
            // Each of the two holds something that the other lacks.
            EXPECT_FALSE(Without(before, cloud).empty() || Without(cloud, before).empty());
            Choose(chance(50) ? "phone" : "cloud");
            ASSERT_TRUE(Await(isReady));
            all.merge(cloud);
            // If the cloud is chosen in that example, the player goes on with 100002 and 100006,
            // and 100004 is given up. The sets are compared once the start goes on, since until
            // then the choice may have to be made again.
            if (IsShown("enterGame")) givenUp.merge(Without(all, Of(Player())));
        }
        EXPECT_EQ(Without(Without(before, Of(Player())), givenUp), Marks());
        // Even marks belong to "me" and odd ones to "you", so a mark of the wrong kind shows that
        // the accounts have been mixed.
        for (int played : Of(Player())) EXPECT_EQ(played % 2 == 0, phone.account == "me") << played;
        EngineTest::Run(1);  // the question closes
        Press("enterGame");
        Run(3);

        for (int more = int(random() % 4); more >= 0; --more) {
            // The counter is shared by both phones and never falls, so no mark is given twice: the
            // first is 100002 for "me" or 100003 for "you".
            mark += 2;
            Player().mFinishedGuideGroupList.push_back(mark + (phone.account == "me" ? 0 : 1));
            Player().UpdateProps(Constant::Gold_ID, 1);
            if (chance(50)) MessageManager::Instance().EmitMessage(Constant::MSG_NOTIFY_UPLOAD_REMOTE_DATA);
            if (chance(20)) Engine::Instance().FocusChanged(false), Engine::Instance().FocusChanged(true);
            if (chance(20)) server.Suffer(kPaths[random() % 3], &kMishaps[random() % 4]);
            Await([&, waits = random() % 60]() mutable { return waits-- == 0; });
            if (chance(50)) server.Recover();
        }
        if (chance(30)) {  // it is switched off
            TempFolder left;
            // The folder is copied before the game ends and put in the phone's place afterwards,
            // so the save on leaving is lost on the phone. Uploads fail meanwhile, so that it
            // doesn't reach the cloud either.
            left.CopyFrom(*phone.folder);
            server.Suffer("v1.user/saveFile", &kMishaps[0]);
            game.reset();
            std::swap(phone.folder->path, left.path);
        }
        game.reset();
        server.Recover();
        // Read from the store and not from the player, since after a sudden end the phone may hold
        // less than was played.
        phone.saved[phone.account] = OnPhone(*phone.folder);
    }
}
INSTANTIATE_TEST_SUITE_P(Seeds, AnyWayOfPlaying, testing::Range(0, 3));

// --- A server in trouble

class ServerTrouble : public CloudSaveTest, public testing::WithParamInterface<const char*> {};

TEST_P(ServerTrouble, KeepsNobodyFromPlayingAndLosesNothing) {
    // The ways to fail range from no usable answer to a request that was carried out without the
    // phone learning of it. The one that breaks off promises 99 bytes and sends 14.
    static const PublisherServer::Mishap kMishaps[] = {
        {"away", "\n"},
        {"silent", "\n", false, std::chrono::milliseconds(100)},
        {"slow", WebServer::Reply("{}"), true, std::chrono::milliseconds(150)},
        {"rubbish", WebServer::Reply("<html>")},
        {"broken off", "HTTP/1.1 200 OK\r\nContent-Length: 99\r\n\r\n{\"status\": 200"},
        {"refused", WebServer::Reply(R"({"status": 500, "message": "go away"})")},
        {"done, but the answer is lost", "\n", true},
    };
    // The first start has a healthy server, so the phone owns a record before the trouble begins
    // and can start without help.
    Enter(first);
    for (auto& mishap : kMishaps) {
        SCOPED_TRACE(mishap.name);
        server.Suffer(GetParam(), &mishap);
        Enter(first);
        Player().UpdateProps(Constant::Gold_ID, 1000);
        int64_t gold = Gold();
        Run(65);
        server.Recover();
        Await([&] {
            // Each try plays five seconds on, so that whatever the game puts off after a failure
            // gets its turn.
            Run(5);
            return GoldInCloud() >= gold;
        });
        EXPECT_GE(GoldInCloud(), gold);
        Enter(first);
        EXPECT_GE(Gold(), gold);
        // An upload whose answer was lost may have been stored all the same. The phone has to
        // recognise it as its own and not take it for another's voyage.
        EXPECT_FALSE(IsShown("WhichRecordDialog"));
    }
    game.reset();
    EXPECT_TRUE(KeptRecords(first).empty());
}
INSTANTIATE_TEST_SUITE_P(Requests, ServerTrouble,
                         testing::Values("v1.index/token", "v1.user/getFile", "v1.user/saveFile"));

}  // namespace

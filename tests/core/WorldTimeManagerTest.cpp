/*
 * Checks how the game gets its time from time servers, using local servers that answer when a test
 * tells them to. A test starts the manager, receives its query, answers it and then runs frames
 * until the time counts as safe. Queries run in real time while the game clock moves with the
 * frames, so the tests need both real sleeps and calls of Run. What they measure is the distance
 * between the world time and the clock.
 */
#include "core/WorldTimeManager.h"

#include <chrono>
#include <thread>

#include "GameTest.h"
#include "TimeServer.h"
#include "core/CommonEventType.h"
#include "core/GameSettings.h"
#include "core/MessageManager.h"
#include "core/PlayerPrefsEx.h"

namespace {

class WorldTimeManagerTest : public EngineTest {
  protected:
    // The settings must be in place before Start creates the manager. The preferences go to a
    // temporary folder, so nothing stored elsewhere affects a test.
    WorldTimeManagerTest() {
        PlayerPrefsEx::SetFolder(folder.path);
        auto& settings = GameSettings::Instance();
        settings.NTP_CHECK_ENABLE = true;
        settings.GM_TOOL_ENBALE = false;
        settings.NTP_SERVERS = {server.address};
    }

    void Start() {
        Object::Make("time")->Add<WorldTimeManager>();
        Run(0.02f);
    }
    static void ComeBack() { MessageManager::Instance().EmitMessage(CommonEventType::COMMON_EVENT_TYPE_GAME_SHOW); }
    // The queries run in real time, beside the frames.
    static bool IsSafeWithin(int milliseconds) {
        // Ends as soon as the time is safe. Otherwise it sleeps for at least the given time, one
        // millisecond per turn, and lets the frames pick up what has arrived.
        for (int i = 0; i < milliseconds && !WorldTimeManager::IsWorldTimeSafe(); ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            Run(0.001f, 0.001f);
        }
        return WorldTimeManager::IsWorldTimeSafe();
    }
    static int64_t Ahead() { return WorldTimeManager::TimestampNow() - Clock::Now(); }
    static TimeServer::Packet TimeAhead(int64_t milliseconds) {
        return TimeServer::Timestamp(Clock::Now() + milliseconds);
    }

    TempFolder folder;
    TimeServer server;
};

TEST_F(WorldTimeManagerTest, FollowsTheNetworkOnlyWhenItIsFarOff) {
    Start();
    // The cases build on one another, as an answer is compared with the world time reached so far.
    // 80 s is only 20 s away from the 60 s already set and changes nothing, while 95 s is 35 s
    // away and is followed.
    static constexpr struct {
        int64_t network, expected;
    } cases[] = {{10'000, 0}, {60'000, 60'000}, {80'000, 60'000}, {95'000, 95'000}, {-3'600'000, -3'600'000}};
    for (auto& [network, expected] : cases) {
        EXPECT_FALSE(WorldTimeManager::IsWorldTimeSafe());
        server.Answer(server.Receive(), TimeAhead(network));
        EXPECT_TRUE(IsSafeWithin(3000));
        // The tolerance covers the time that passes between making the answer and measuring.
        EXPECT_NEAR(double(Ahead()), double(expected), 500) << network;
        ComeBack();
        Run(1.1f);  // the next round begins within a second
    }
}

TEST_F(WorldTimeManagerTest, TheFirstGoodAnswerCounts) {
    TimeServer second, third;
    GameSettings::Instance().NTP_SERVERS = {server.address, second.address, third.address};
    Start();
    // Keeps the query for an answer after the round has been decided.
    auto late = third.Receive();
    server.Answer(server.Receive(), TimeServer::Packet(48));
    EXPECT_FALSE(IsSafeWithin(100));  // a bad answer ends nothing
    second.Answer(second.Receive(), TimeAhead(100'000));
    EXPECT_TRUE(IsSafeWithin(3000));
    third.Answer(late, TimeAhead(900'000));
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    Run(0.1f);
    EXPECT_NEAR(double(Ahead()), 100'000, 500);
    EXPECT_EQ(CountInLog("获取时间成功"), 1);
}

TEST_F(WorldTimeManagerTest, ALateAnswerChangesNothing) {
    Start();
    auto late = server.Receive();
    auto later = late;
    for (bool good : {true, false}) {
        int failed = CountInLog("获取时间失败");
        // An unanswered round fails after about ten seconds, and the failure is logged once.
        Run(10.1f, 0.1f);
        EXPECT_EQ(CountInLog("获取时间失败"), failed + 1);
        Run(1.1f, 0.1f);
        later = server.Receive();  // the next round is under way
        // The answer belongs to the round that has failed. Good or bad, it must neither set the
        // time nor end the round now waiting.
        server.Answer(late, good ? TimeAhead(900'000) : TimeServer::Packet(3));
        EXPECT_FALSE(IsSafeWithin(100));
        EXPECT_EQ(CountInLog("获取时间失败"), failed + 1);
        late = later;
    }
    server.Answer(later, TimeAhead(100'000));
    EXPECT_TRUE(IsSafeWithin(3000));
    EXPECT_NEAR(double(Ahead()), 100'000, 500);
}

// The answer came before the player went away and moved the clock.
TEST_F(WorldTimeManagerTest, AnAnswerFromBeforeAPauseDoesNotCount) {
    Start();
    server.Answer(server.Receive(), TimeAhead(100'000));
    // Gives the answer time to arrive while no frame runs that could use it.
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
    Clock::SetNow(kStart + 86'400'000);
    ComeBack();
    Run(0.5f);
    EXPECT_FALSE(WorldTimeManager::IsWorldTimeSafe());
    EXPECT_EQ(Ahead(), 0);
}

TEST_F(WorldTimeManagerTest, WithoutNetworkTimeTheDeviceIsTrusted) {
    GameSettings::Instance().NTP_CHECK_ENABLE = false;
    Start();
    ComeBack();
    Run(2);
    EXPECT_TRUE(WorldTimeManager::IsWorldTimeSafe());
    EXPECT_EQ(Ahead(), 0);
    EXPECT_EQ(CountInLog("获取时间"), 0);
}

TEST_F(WorldTimeManagerTest, TheDeveloperPanelMovesTimeOn) {
    auto& settings = GameSettings::Instance();
    settings.NTP_CHECK_ENABLE = false;
    settings.GM_TOOL_ENBALE = true;
    Start();
    // The seconds add up: 3000 + 600 are 3,600,000 ms.
    WorldTimeManager::Instance().AddGMOffLineTime(3000);
    WorldTimeManager::Instance().AddGMOffLineTime(600);
    EXPECT_EQ(Ahead(), 3'600'000);
    // A new manager must start with the time added before. The offset stops counting once the tool
    // is switched off.
    Destroy(WorldTimeManager::Instance().object);
    Run(0.1f);
    Start();
    EXPECT_EQ(Ahead(), 3'600'000);
    settings.GM_TOOL_ENBALE = false;
    EXPECT_EQ(Ahead(), 0);
}

// Uses the fixture of the whole game because the further try needs a popup.
TEST_F(GameTest, ThePlayerConfirmsEachFurtherTryForTheTime) {
    Start();
    TimeServer server;
    GameSettings::Instance().NTP_CHECK_ENABLE = true;
    GameSettings::Instance().NTP_SERVERS = {server.address};
    auto updated = WorldTimeManager::Instance().UpdateWorldTime();
    // The bad answer leaves the update waiting until the popup's button is pressed. The good one
    // completes it, so there is nothing left to press.
    for (auto& answer : {TimeServer::Packet(48), TimeServer::Timestamp(kStart)}) {
        EXPECT_FALSE(updated.Done());
        server.Answer(server.Receive(), answer);
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
        Run(1);
        if (!updated.Done()) Press("PopComponent/ok");
    }
    EXPECT_TRUE(updated.Done());
    EXPECT_TRUE(WorldTimeManager::IsWorldTimeSafe());
}

}  // namespace

/*
 * Runs the network calls against a small local web server, or against a port where nobody answers,
 * and checks what reaches their callbacks. Requests run beside the game, so a test starts a call
 * and then lets real and game time pass until a note or a setting shows the result. The later
 * tests follow the server's configuration through its retries into NetConfigManager, where it goes
 * before the game's own settings.
 */
#include "platform/NetAPI.h"

#include <thread>

#include "EngineTest.h"
#include "TempFolder.h"
#include "WebServer.h"
#include "core/GameSettings.h"
#include "core/PlayerPrefsEx.h"
#include "platform/NetConfigManager.h"
#include "platform/NetManager.h"
#include "platform/SDKManager.h"

namespace {

class NetAPITest : public EngineTest {
  protected:
    NetAPITest() {
        // Set before the services are added, so that what they keep lands in the temporary folder.
        PlayerPrefsEx::SetFolder(folder.path);
        Object* services = Object::Make("services");
        services->Add<SDKManager>();
        services->Add<NetManager>();
        services->Add<NetConfigManager>();
        auto& settings = GameSettings::Instance();
        settings.NetEnable = true;
        settings.GM_TOOL_ENBALE = false;
        settings.QQNumAndroid = "123";
    }
    template <class F>
    static void WaitUntil(F isTrue) {
        // Each round gives the server 1 ms of real time and the game 0.02 seconds of its own, for
        // at most 5000 rounds. Both are needed: the reply arrives in real time, but timers and
        // callbacks move on with Run.
        for (int i = 0; i < 5000 && !isTrue(); ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            Run(0.02f);
        }
        EXPECT_TRUE(isTrue());
    }
    template <class... T>
    Action<T...> Note(const std::string& text) {
        // Notes the text, each value after a space, and a semicolon: "won" with 4 becomes "won
        // 4;". Two calls would be seen as "good;good;".
        return Always([=, this](T... values) { notes += (text + ... + fmt::format(" {}", values)) + ";"; });
    }

    TempFolder folder;
    std::string notes;
};

TEST_F(NetAPITest, EachCallIsAnsweredOnce) {
    auto address = [&] { NetAPI::CommitAddress("Ann Bonny", "p", "q", "a", Note("good"), Note("bad")); };
    auto lottery = [&] { NetAPI::Lottery(3, Note<int>("won"), Note("bad")); };
    auto group = [&] { NetAPI::LoadABTest(true, Note<std::string>("group")); };
    const struct {
        std::function<void()> call;
        std::string reply, path, expected;
        // Set where the log must name the server, too. An empty reply or one without a code fails
        // without an error; a wrong shape, nesting too deep, a server error or a page instead of
        // data is logged.
        bool isError = false;
    } cases[] = {
        {address, R"({"code": 0})", "services/commitAddress", "good;"},
        {address, R"({"code": 3})", "services/commitAddress", "bad;"},
        {address, "{}", "services/commitAddress", "bad;"},
        {address, "", "services/commitAddress", "bad;"},
        {address, "[0]", "services/commitAddress", "bad;", true},
        {address, R"({"code": 0, "more": )" + std::string(50'000, '[') + std::string(50'000, ']') + "}",
         "services/commitAddress", "bad;", true},
        {address, "500", "services/commitAddress", "bad;", true},
        {lottery, R"({"code": "0", "rewardType": 4})", "services/lottery", "won 4;"},
        {lottery, R"({"code": 0})", "services/lottery", "won 0;"},
        {group, R"({"code": 0, "group": "B"})", "services/abtest", "group B;"},
        {group, R"({"code": 0})", "services/abtest", "group default;"},
        {group, "<html>", "services/abtest", "group default;", true},
    };
    for (auto& [call, reply, path, expected, isError] : cases) {
        WebServer server({reply});
        GameSettings::Instance().HttpUrl = server.url;
        // Must come before the call, as the error may be logged while waiting.
        if (isError) ExpectError(server.url);
        notes.clear();
        call();
        WaitUntil([&] { return !notes.empty(); });
        EXPECT_EQ(notes, expected) << reply;
        EXPECT_TRUE(server.Requests().at(0).starts_with("POST /" + path + " "));
    }
    // The player's name must not get into the log, not even with the replies that failed.
    EXPECT_EQ(CountInLog("Ann Bonny"), 0);
}

TEST_F(NetAPITest, TheServersConfigurationGoesBeforeTheSettings) {
    auto& config = NetConfigManager::Instance();
    EXPECT_EQ(config.GetQQNum(), "123");
    // One reply for each attempt: a server error, a refusal, then the configuration. Its number
    // 456 is read as text and its text "true" as a yes.
    WebServer server({"500", R"({"code": 1})",
                      R"({"code": 0, "config": {"androidQQNum": 456, "lotteryEnable": "true",
                          "lotteryStartTime": "2023-11-14", "lotteryEndTime": "2023-11-15"}})"});
    GameSettings::Instance().HttpUrl = server.url;
    ExpectError("HTTP 500");
    config.Init();
    WaitUntil([&] { return config.GetQQNum() == "456"; });
    EXPECT_EQ(server.Requests().size(), 3);
    EXPECT_EQ(config.GetLotteryActiveTime(), "2023年11月14日-2023年11月15日");

    // Midnight and the last second themselves are outside.
    static constexpr int64_t kBegin = 1'699'891'200'000, kEnd = 1'700'063'999'000;
    // The limits are 00:00:00 on the 14th and 23:59:59 on the 15th in UTC+8, so the lottery is
    // open for two days less a second, with both ends excluded.
    static constexpr struct {
        int64_t now;
        bool isOpen;
    } cases[] = {{kBegin, false}, {kBegin + 1, true}, {kEnd - 1, true}, {kEnd, false}};
    for (auto& [now, isOpen] : cases) {
        Clock::SetNow(now);
        // The lottery's state is worked out here from the clock, so this has to follow each change
        // of time.
        config.OnNetConfigLoaded();
        EXPECT_EQ(config.IsLotteryActiveOpen(), isOpen) << now;
    }
}

TEST_F(NetAPITest, AServerThatIsAwayIsAskedThreeTimes) {
    GameSettings::Instance().HttpUrl = "http://127.0.0.1:1/";
    for (int i = 0; i < 3; ++i) ExpectError("127.0.0.1:1");
    NetConfigManager::Instance().Init();
    // This message comes once the attempts are over; waiting for it makes the count of three below
    // final.
    WaitUntil([&] { return CountInLog("抽奖活动未开启") == 1; });
    EXPECT_EQ(CountInLog("加载服务器配置:"), 3);
    EXPECT_EQ(NetConfigManager::Instance().GetQQNum(), "123");
}

}  // namespace

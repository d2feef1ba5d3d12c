#include <thread>

#include "GameTest.h"
#include "PublisherServer.h"
#include "core/Constant.h"
#include "core/PlayerPrefsEx.h"
#include "platform/SDKManager.h"
#include "platform/sdk/KavoSettings.h"

namespace {

class LoginTest : public GameTest {
  protected:
    void StartWithServer() {
        game.reset();
        auto& settings = KavoGameSDK_Core::KavoSettings::Instance();
        settings.ServerUrl = server.Url();
        settings.SignSalt = PublisherServer::kSalt;
        Start();
        Run(2.5f);
    }
    // Lets the server answer, and game time pass as well, for whoever tries again later.
    template <class F>
    bool Await(F isSo) {
        for (int i = 0; i < 3000 && !isSo(); ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            EngineTest::Run(1 / 60.f);
        }
        return isSo();
    }
    static bool IsLoggedIn() { return !SDKManager::Instance().GetAccount().empty(); }

    PublisherServer server;
    const std::string refusal = WebServer::Reply(R"({"status": 401, "message": "go away"})");
};

TEST_F(LoginTest, ARefusedFirstLoginCanBeTriedAgain) {
    StartWithServer();
    ASSERT_TRUE(Await([] { return !SDKManager::Instance().IsInAppRateEnable(); }));  // the last answer of the start
    server.trouble = refusal;
    for (int times = 0; times < 2; ++times) {
        PressTwice("LoginDialog/guest");
        EXPECT_FALSE(IsShown("LoginDialog/guest"));
        EXPECT_TRUE(Await([] { return IsShown("LoginDialog/guest"); }));
        EXPECT_TRUE(IsShown("TextTip"));
        EXPECT_FALSE(IsShown("LoadingCricleComponent/rootNode"));
    }
    EXPECT_FALSE(PlayerPrefsEx::HasKey(Constant::KEY_LAST_LOGIN_TYPE));
    server.trouble.clear();
    Press("LoginDialog/guest");
    EXPECT_TRUE(Await(IsLoggedIn));
    Run(2);
    EXPECT_TRUE(IsShown("enterGame"));
}

TEST_F(LoginTest, AKnownPlayerIsLoggedInWhileAlreadyPlaying) {
    EnterGame();
    StartWithServer();
    EXPECT_TRUE(Await(IsLoggedIn)) << "nobody is asked again";

    game.reset();
    server.trouble = refusal;
    ExpectError("获取公共参数失败");
    StartWithServer();
    EXPECT_FALSE(IsShown("LoginDialog/guest"));
    EXPECT_FALSE(IsShown("enterGame"));
    Run(5);
    Press("enterGame");
    Run(3);
    EXPECT_EQ(Engine::Instance().sceneName, Constant::MainScene);
    EXPECT_FALSE(SDKManager::Instance().Logined().Done());
    server.trouble.clear();
    EXPECT_TRUE(Await(IsLoggedIn));
    EXPECT_TRUE(SDKManager::Instance().Logined().Done());
}

TEST_F(LoginTest, WithoutARecordTheServerIsAwaited) {
    PlayerPrefsEx::SetFolder(folder.path);
    PlayerPrefsEx::SetString(Constant::KEY_LAST_LOGIN_TYPE, "guest");
    server.trouble = refusal;
    ExpectError("获取公共参数失败");
    StartWithServer();
    Run(40);
    EXPECT_FALSE(IsShown("enterGame"));
    EXPECT_FALSE(IsShown("LoginDialog/guest"));
    server.trouble.clear();
    EXPECT_TRUE(Await([] { return IsShown("enterGame"); }));
}

}  // namespace

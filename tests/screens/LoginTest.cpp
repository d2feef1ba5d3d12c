/*
 * Plays the login from start to finish against the fixture's own PublisherServer, which a test can
 * make refuse, delay or recover between steps. StartWithServer drops the running game and starts a
 * new one pointed at that server, so calling it again stands for a later launch of the same
 * installation. Answers arrive in real time while the game's own waiting counts game time, so
 * Await lets both pass until a condition holds. Tests that need Facebook set network before the
 * start, and mayReplace tells Bind how to answer the popup.
 */
#include <thread>

#include "GameTest.h"
#include "PublisherServer.h"
#include "core/Constant.h"
#include "core/GameSettings.h"
#include "core/PlayerPrefsEx.h"
#include "platform/RemoteData.h"
#include "platform/SDKManager.h"
#include "platform/ScriptedNetwork.h"
#include "platform/sdk/KavoSettings.h"

namespace {

class LoginTest : public GameTest {
  protected:
    void StartWithServer() {
        // The old game has to be gone before the settings change, so that just the new one reads
        // them.
        game.reset();
        auto& settings = KavoGameSDK_Core::KavoSettings::Instance();
        settings.ServerUrl = server.Url();
        settings.SignSalt = PublisherServer::kSalt;
        // Null unless the test has set it, and then the login dialog has no Facebook button. It is
        // shared, so a test can still change what the network answers after the start.
        OutsideSdks::Instance().social = network;
        Start();
        Run(2.5f);
    }
    // Lets the server answer, and game time pass as well, for whoever tries again later.
    template <class F>
    bool Await(F isSo) {
        // Gives up after 20000 rounds, which is at least 20 seconds of real time and about 333
        // seconds of game time (20000 / 60). The condition is asked again at the end, so it must
        // bear being called once more after it has come true.
        for (int i = 0; i < 20000 && !isSo(); ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            EngineTest::Run(1 / 60.f);
        }
        return isSo();
    }
    // Every request of the start has been refused.
    bool IsRefused() { return CountInLog("获取公共参数失败") > 0 && CountInLog("登录失败，") > 0; }
    // An account name counts as being logged in. Static, so that it can be handed to Await by
    // name.
    static bool IsLoggedIn() { return !SDKManager::Instance().GetAccount().empty(); }

    // Answers "yes", or "no" where the player's record stays with the account that it had.
    std::string Bind(const std::string& loginType) {
        std::string answer;
        SDKManager::Instance().BindAccount(loginType, Always([&](bool isBound) { answer = isBound ? "yes" : "no"; }));
        // The popup may come up at any moment of the wait, so the condition itself answers it. If
        // no answer comes in time the result is "", which equals neither "yes" nor "no".
        Await([&] {
            if (IsShown("PopComponent/ok")) Press(mayReplace ? "PopComponent/ok" : "PopComponent/cancel");
            return !answer.empty();
        });
        return answer;
    }
    static std::string Account() { return SDKManager::Instance().GetAccount(); }

    PublisherServer server;
    // Has to be set before StartWithServer, which passes it on.
    std::shared_ptr<ScriptedNetwork> network;
    bool mayReplace = false;
    // Put into server.trouble to have requests refused, until trouble is cleared.
    const std::string refusal = WebServer::Reply(R"({"status": 401, "message": "go away"})");
};

TEST_F(LoginTest, ARefusedFirstLoginCanBeTriedAgain) {
    StartWithServer();
    ASSERT_TRUE(Await([] { return !SDKManager::Instance().IsInAppRateEnable(); }));  // the last answer of the start
    // Set after the start has had its answers, so that the refusal meets the login and not the
    // requests before it.
    server.trouble = refusal;
    // The second round shows that a retry which is refused as well leads back to the same buttons.
    for (int times = 0; times < 2; ++times) {
        PressTwice("LoginDialog/guest");
        EXPECT_FALSE(IsShown("LoginDialog/guest"));
        EXPECT_TRUE(Await([] { return IsShown("LoginDialog/guest"); }));
        EXPECT_TRUE(IsShown("TextTip"));
        EXPECT_FALSE(IsShown("LoadingCricleComponent/rootNode"));
    }
    // A refused login must not be remembered, or the next start would take it for a known player
    // and not show the buttons.
    EXPECT_FALSE(PlayerPrefsEx::HasKey(Constant::KEY_LAST_LOGIN_TYPE));
    server.trouble.clear();
    Press("LoginDialog/guest");
    EXPECT_TRUE(Await(IsLoggedIn));
    EXPECT_TRUE(Await([] { return IsShown("enterGame"); }));
}

TEST_F(LoginTest, AWheelTurnsForAsLongAsTheFirstLoginTakes) {
    // The server gets a pointer to it, so it is static and outlives the test body.
    static const PublisherServer::Mishap kSlow{"slow", {}, false, std::chrono::milliseconds(1000)};
    StartWithServer();
    GameSettings::Instance().SHOW_PERSONALPRIVACY = true;
    Press("LoginDialog/guest");
    Run(0.5f);
    Press("PrivacyDialog/Select");
    // Slowed right before the press that lets the login go on, so that nothing earlier is held up.
    server.Suffer("v1.index/token", &kSlow);
    Press("PrivacyDialog/Agree");
    // Three seconds of game time are simulated faster than the server's one real second, so the
    // answer is still on its way.
    Run(3);
    EXPECT_TRUE(IsShown("LoadingCricleComponent/cricle"));
    server.Recover();
    EXPECT_TRUE(Await([] { return IsShown("enterGame"); }));
    EXPECT_FALSE(IsShown("LoadingCricleComponent/cricle"));
}

TEST_F(LoginTest, AKnownPlayerIsLoggedInWhileAlreadyPlaying) {
    // Leaves a record in the folder, which makes the next start that of a known player.
    EnterGame();
    StartWithServer();
    EXPECT_TRUE(Await(IsLoggedIn)) << "nobody is asked again";

    game.reset();
    server.trouble = refusal;
    ExpectError("获取公共参数失败");
    StartWithServer();
    // At first there is neither a question nor a way in; a few seconds later the record is enough
    // to play on, although the server still refuses.
    EXPECT_FALSE(IsShown("LoginDialog/guest"));
    EXPECT_FALSE(IsShown("enterGame"));
    Run(5);
    Press("enterGame");
    Run(3);
    EXPECT_EQ(Engine::Instance().sceneName, Constant::MainScene);
    EXPECT_FALSE(SDKManager::Instance().Logined().Done());
    EXPECT_TRUE(Await([this] { return IsRefused(); }));
    server.trouble.clear();
    // Nobody presses anything here: the game time that Await lets pass brings the next try.
    EXPECT_TRUE(Await(IsLoggedIn));
    EXPECT_TRUE(SDKManager::Instance().Logined().Done());
}

TEST_F(LoginTest, TheTimeSinceTheStartIsReportedWhenThePlayerLeaves) {
    StartWithServer();
    Press("LoginDialog/guest");
    EXPECT_TRUE(Await(IsLoggedIn));
    Engine::Instance().FocusChanged(false);
    // The blank after the path keeps longer paths with the same beginning from matching.
    auto isReport = [](const std::string& request) { return request.starts_with("POST /api/v1.index/online "); };
    EXPECT_TRUE(Await([&] { return std::ranges::any_of(server.Requests(), isReport); }));
}

TEST_F(LoginTest, WithoutARecordTheServerIsAwaited) {
    // No game has run yet, so the preferences are pointed at the test's folder by hand before the
    // login type is written.
    PlayerPrefsEx::SetFolder(folder.path);
    PlayerPrefsEx::SetString(Constant::KEY_LAST_LOGIN_TYPE, "guest");
    server.trouble = refusal;
    ExpectError("获取公共参数失败");
    StartWithServer();
    // Far longer than the few seconds after which a player with a record gets in, so there is no
    // such way out here.
    Run(40);
    EXPECT_FALSE(IsShown("enterGame"));
    EXPECT_FALSE(IsShown("LoginDialog/guest"));
    EXPECT_TRUE(Await([this] { return IsRefused(); }));
    server.trouble.clear();
    EXPECT_TRUE(Await([] { return IsShown("enterGame"); }));
}

TEST_F(LoginTest, FacebookShowsWhereItExistsAndIsAskedOnce) {
    StartWithServer();
    EXPECT_FALSE(IsShown("LoginDialog/facebook"));
    network = std::make_shared<ScriptedNetwork>();
    StartWithServer();
    // Nobody has been chosen yet, so the first question ends as cancelled and the buttons stay.
    ExpectError("User cancelled login");
    Press("LoginDialog/facebook");
    EXPECT_TRUE(IsShown("LoginDialog/facebook"));
    network->chosen = "fb-7";
    Press("LoginDialog/facebook");
    EXPECT_TRUE(Await(IsLoggedIn));
    StartWithServer();
    EXPECT_TRUE(Await(IsLoggedIn));
    EXPECT_EQ(Account(), PublisherServer::UserOf("fb-7"));
    // One cancelled and one answered question; the last start logged in without a third.
    EXPECT_EQ(network->questions, 2);
}

TEST_F(LoginTest, ASignInThatHasRunOutIsAskedForOnce) {
    // Without a record there is nothing to play on with.
    for (bool hasRecord : {true, false}) {
        SCOPED_TRACE(hasRecord);
        if (hasRecord) EnterGame();
        game.reset();
        PlayerPrefsEx::SetFolder(folder.path);
        PlayerPrefsEx::SetString(Constant::KEY_LAST_LOGIN_TYPE, "facebook");
        // The folder still holds the record from the first round, so the second has to delete it.
        if (!hasRecord) PlayerPrefsEx::DeleteKey(Constant::KEY_USER_SAVE_DATA);
        network = std::make_shared<ScriptedNetwork>();
        ExpectError("User cancelled login");
        StartWithServer();
        EXPECT_EQ(IsShown("enterGame"), hasRecord);
        EXPECT_EQ(IsShown("LoginDialog/facebook"), !hasRecord);
        if (hasRecord) Press("enterGame");
        // Long enough for many retries, none of which may open the question again. The network is
        // new in each round, so its count starts over.
        Run(100);
        EXPECT_EQ(network->questions, 1);
    }
    // The game of the second round is still running, without a record and with its login dialog
    // open.
    network->chosen = "fb-7";
    Press("LoginDialog/facebook");
    EXPECT_TRUE(Await([] { return IsShown("enterGame"); }));
}

TEST_F(LoginTest, AnAccountWithASaveIsBoundOnlyWithAYes) {
    network = std::make_shared<ScriptedNetwork>();
    StartWithServer();
    Press("LoginDialog/guest");
    EXPECT_TRUE(Await([] { return IsShown("enterGame"); }));
    Press("enterGame");
    Run(3);
    std::string guest = Account(), friendly = PublisherServer::UserOf("fb-7");
    EXPECT_EQ(Bind("apple"), "no");
    EXPECT_EQ(Account(), guest);

    network->chosen = "fb-7";
    auto& sdk = SDKManager::Instance();
    std::string saved;
    // Gives the Facebook account a save of its own, then goes back to the guest, so that binding
    // meets two saves. The upload starts in the login's callback, because it needs the new
    // account.
    sdk.Login("facebook", Always([&] {
                  sdk.UploadGameData("hours of play", Always([&](bool isSaved) { saved = isSaved ? "yes" : "no"; }));
              }));
    EXPECT_TRUE(Await([&] { return saved == "yes"; }));
    sdk.Login("guest", nullptr);
    EXPECT_TRUE(Await([&] { return Account() == guest; }));

    EXPECT_EQ(Bind("facebook"), "no");
    // The account may change while the binding is tried, so the return to the guest is awaited.
    EXPECT_TRUE(Await([&] { return Account() == guest; }));
    mayReplace = true;
    EXPECT_EQ(Bind("facebook"), "yes");
    EXPECT_EQ(Account(), friendly);
    EXPECT_EQ(sdk.GetUserID(), friendly);
    // Until the upload is through, the server could still hand out the older save.
    EXPECT_TRUE(Await([&] { return !sdk.IsUploading(); }));
    sdk.RequestGameData(Always([&](bool, const std::string& save) { saved = save; }));
    // saved still holds "yes" from the upload, so any other text means that the save has arrived.
    EXPECT_TRUE(Await([&] { return saved != "yes"; }));
    EXPECT_TRUE(ReadRemoteData(saved).data) << "it has the player's record now";
    StartWithServer();
    EXPECT_TRUE(Await(IsLoggedIn));
    EXPECT_EQ(Account(), friendly);
}

}  // namespace

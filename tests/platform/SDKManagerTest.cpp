/*
 * Drives the SDK layer as the game would and checks what reaches the callbacks, the publisher's
 * test server and the log. BeginWithServer brings up SDKManager against that server; a test then
 * starts a request, lets WaitFor run frames until the answer is logged, and compares the
 * callbacks' results, which gather in notes, through Take. WaitFor counts from the start of the
 * test, where the parameters are answer 1, so each further request raises the number by one. The
 * last test runs a whole game instead, with a platform that refuses to start.
 */
#include "platform/SDKManager.h"

#include <thread>

#include "GameTest.h"
#include "PublisherServer.h"
#include "core/PlayerPrefsEx.h"
#include "platform/SDKInterfaceKavo.h"
#include "platform/sdk/DeviceInfo.h"
#include "platform/sdk/KavoBI.h"
#include "platform/sdk/KavoGame.h"
#include "platform/sdk/KavoGameServerData.h"
#include "platform/sdk/KavoGameServerLogin.h"
#include "platform/sdk/KavoSettings.h"

using namespace KavoGameSDK_Core;

namespace {

class SDKManagerTest : public EngineTest {
  protected:
    // The folder is a member and so exists before this body runs. Preferences then go to a place
    // of the test's own, and no test reads ids another one left behind.
    SDKManagerTest() { PlayerPrefsEx::SetFolder(folder.path); }

    void Begin() {
        Object::Make("sdk")->Add<SDKManager>();
        // Init returns a task that needs further frames. It is kept here, so that a test can run
        // them and then ask whether it is done.
        initialized = SDKManager::Instance().Init();
    }
    void BeginWithServer() {
        // These have to be set before Begin, because Init already asks the server for the
        // parameters.
        auto& settings = KavoSettings::Instance();
        settings.ServerUrl = server.Url();
        settings.SignSalt = PublisherServer::kSalt;
        settings.AppId = "game.treasure";
        Begin();
        Run(1.7f);
        ASSERT_TRUE(initialized.Done());
        WaitFor(1);  // the parameters
    }
    // Until so many requests were answered and every answer is here.
    void WaitFor(size_t answers) {
        // This marker stands in the log once for each answer, which makes the count cumulative.
        auto& log = "<<<---";
        // The sleep gives the connection real time and Run gives the engine a frame to hand the
        // answer on; either alone would not be enough. After 5000 rounds, at least 5 seconds, the
        // wait ends and the check below reports the shortfall.
        for (int i = 0; i < 5000 && CountInLog(log) < int(answers); ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            Run(0.001f, 0.001f);
        }
        // Equality also catches an answer too many, such as that of a request the test did not
        // expect.
        EXPECT_EQ(CountInLog(log), int(answers));
    }
    // Each call appends its own piece, ended by a semicolon, so a callback that runs twice shows
    // up as a longer text.
    Action<bool, std::string> Note() {
        return Always(
            [this](bool isGood, const std::string& text) { notes += (isGood ? "yes " : "no ") + text + ";"; });
    }
    Action<bool> NoteOnly() {
        return Always([this](bool isGood) { notes += isGood ? "yes;" : "no;"; });
    }
    std::string Take() { return std::exchange(notes, ""); }

    TempFolder folder;
    PublisherServer server;
    Task<> initialized;
    std::string notes;
};

TEST_F(SDKManagerTest, WithoutAServerEveryQuestionHasAnAnswer) {
    Begin();
    Run(0.05f);
    EXPECT_TRUE(initialized.Done());
    auto& sdk = SDKManager::Instance();
    sdk.Login("guest", Note());
    sdk.UploadGameData("save", NoteOnly());
    sdk.DeleteGameDdata(NoteOnly());
    // No frame runs between the calls and this line, so without a server the answers must come at
    // once: the login works, the upload fails and the deletion succeeds.
    EXPECT_EQ(Take(), "yes local_userId;no;yes;");
    std::string id = sdk.GetUserID();
    EXPECT_EQ(id.size(), 16);
    EXPECT_EQ(sdk.GetUserID(), id);
    // The id is stable only as long as the preferences hold it; after they are emptied a new one
    // is made.
    PlayerPrefsEx::DeleteAll();
    EXPECT_NE(sdk.GetUserID(), id);
    EXPECT_TRUE(server.Requests().empty());
}

TEST_F(SDKManagerTest, ThePublishersServerKeepsTheSaveOfAGuest) {
    BeginWithServer();
    auto& sdk = SDKManager::Instance();
    auto& data = KavoGameServerData::Instance();
    EXPECT_FALSE(sdk.IsInAppRateEnable());

    // The upload before the login is refused without a request, so its answer needs no WaitFor and
    // the login is still answer 2.
    ExpectError("user do not login");
    sdk.UploadGameData("too early", NoteOnly());
    EXPECT_EQ(Take(), "no;");
    sdk.Login("guest", Note());
    WaitFor(2);
    std::string uid = DeviceInfo::Instance().getUid();
    EXPECT_EQ(Take(), "yes " + PublisherServer::UserOf(uid) + ";");
    EXPECT_EQ(sdk.GetUserID(), PublisherServer::UserOf(uid));
    // A login is sent before there is a token, so its request must not carry the header.
    EXPECT_EQ(server.Requests().back().find("X-KAVO-TOKEN"), std::string::npos);

    sdk.UploadGameData("my treasure", NoteOnly());
    WaitFor(3);
    EXPECT_EQ(Take(), "yes;");
    auto request = [&] {
        data.requestGameData({Always([this](const std::string& save, const KavoRequestDataBean& details) {
                                  notes += save + " " + details.Version + ";";
                              }),
                              nullptr});
    };
    request();
    WaitFor(4);
    EXPECT_EQ(Take(), "my treasure " + Engine::Instance().version + ";");
    sdk.DeleteGameDdata(NoteOnly());
    WaitFor(5);
    request();
    WaitFor(6);
    // The deletion gives "yes;". The request after it gives an empty save, a space and an empty
    // version, hence " ;".
    EXPECT_EQ(Take(), "yes; ;");

    KVBIParam paid;
    // Only the revenue is set here. The uid and the currency are filled in on the way, and the
    // amount arrives as the same text under the name ecpm.
    paid.revenue = "0.0012";
    KavoBI::Instance().Event(paid);
    WaitFor(7);
    auto body = PublisherServer::BodyOf(server.Requests().back());
    EXPECT_EQ(body["uid"], uid);
    EXPECT_EQ(body["ecpm"], "0.0012");
    EXPECT_EQ(body["currency"], "USD");
    // The uid was in the request just checked and the save in the upload, yet neither may be
    // written to the log.
    for (auto& secret : {uid, std::string("token-1"), std::string("my treasure"), std::string("saltsalt12")})
        EXPECT_EQ(CountInLog(secret), 0) << secret;
}

TEST_F(SDKManagerTest, EveryTroubleOfTheServerIsAFailureOnce) {
    BeginWithServer();
    // The brackets balance, so this is valid JSON. What makes it unreadable is its depth of 50,000
    // levels, which must end in an error and not exhaust the stack.
    static const std::string kDeep = std::string(50'000, '[') + std::string(50'000, ']');
    // A status in the body passes on its own code and message, an HTTP status becomes 1002 or
    // 1001, and a body that is no usable answer becomes -3. That includes well-formed JSON of the
    // wrong shape, such as a list or a null userid.
    static const struct {
        std::string reply, expected;
    } cases[] = {
        {WebServer::Reply(R"({"status": 401, "message": "go away"})"), "[code=401,msg=go away]"},
        {WebServer::Reply("", "500 No"), "[code=1002,msg=HTTP 500]"},
        {WebServer::Reply("", "204 No"), "[code=1001,msg=HTTP 204]"},
        {WebServer::Reply("<html>"), "[code=-3,msg=the answer can't be read]"},
        {WebServer::Reply(R"({"status": 200, "data": )" + kDeep + "}"), "[code=-3,msg=the answer can't be read]"},
        {WebServer::Reply("[]"), "[code=-3,msg=the answer can't be read]"},
        {WebServer::Reply(R"({"status": 200, "data": {"token": "a", "userid": null, "cur_time": 1}})"),
         "[code=-3,msg=the answer can't be read]"},
    };
    size_t answers = 1;
    for (auto& [reply, expected] : cases) {
        server.trouble = reply;
        KavoGameServerLogin::Instance().login("me", Note());
        WaitFor(++answers);
        EXPECT_EQ(Take(), "no " + expected + ";");
        // This holds for the last case too, where a token did arrive: a half-read answer must not
        // count as a login.
        EXPECT_FALSE(KavoGameServerLogin::Instance().isLogin());
    }
    // Types may be swapped without harm: a status sent as text and a userid sent as a number are
    // both accepted.
    server.trouble = WebServer::Reply(R"({"status": "200", "data": {"token": "a", "userid": 7}})");
    KavoGameServerLogin::Instance().login("me", Note());
    WaitFor(++answers);
    EXPECT_EQ(Take(), "yes 7;");
    KavoSettings::Instance().ServerUrl = "http://example.com";
    KavoGameServerLogin::Instance().login("me", Note());
    // There is no WaitFor, because an address without https is refused before anything is sent.
    EXPECT_EQ(Take(), "no [code=1002,msg=the server's address must begin with https://];");
}

TEST_F(SDKManagerTest, WhoHasNoSaveYetGetsAnEmptyOne) {
    // The first four are ways to say that there is no save, and succeed with an empty text. An
    // object with an error instead of data has to fail, or a failed read would pass for a new
    // player.
    static constexpr struct {
        const char *data, *expected;
    } cases[] = {{"null", "yes ;"},
                 {R"("")", "yes ;"},
                 {"[]", "yes ;"},
                 {R"({"data": null})", "yes ;"},
                 {R"({"data": "my treasure"})", "yes my treasure;"},
                 {R"({"error": "no disk"})", "no the answer can't be read;"}};
    BeginWithServer();
    auto& sdk = SDKManager::Instance();
    sdk.Login("guest", Note());
    size_t answers = 2;
    WaitFor(answers);
    Take();
    for (auto& [data, expected] : cases) {
        // Doubled braces are fmt's way to write single ones: "null" becomes {"status": 200,
        // "data": null}.
        server.trouble = WebServer::Reply(fmt::format(R"({{"status": 200, "data": {}}})", data));
        sdk.RequestGameData(Note());
        WaitFor(++answers);
        EXPECT_EQ(Take(), expected) << data;
    }
    server.trouble = WebServer::Reply(R"({"status": 200})");
    sdk.UploadGameData("my treasure", NoteOnly());
    WaitFor(++answers);
    EXPECT_EQ(Take(), "yes;");
}

TEST_F(SDKManagerTest, ATokenThatHasRunOutIsRenewed) {
    BeginWithServer();
    auto& sdk = SDKManager::Instance();
    sdk.Login("guest", Note());
    size_t answers = 2;
    WaitFor(answers);
    Take();
    // The array is static, and Suffer gets a pointer into it. The first refusal has no reply of
    // its own; the second is a bare HTTP 401.
    static const PublisherServer::Mishap kRefusals[] = {{"in its own words", {}},
                                                        {"as web servers do", WebServer::Reply("", "401 No")}};
    for (auto& refusal : kRefusals) {
        SCOPED_TRACE(refusal.name);
        server.ForgetTokens();
        server.Suffer("v1.user/saveFile", &refusal);
        sdk.UploadGameData("my treasure", NoteOnly());
        // Two answers come, the refusal and that of the new login. The upload itself is not
        // repeated, so its caller hears "no" and has to try again; in the first round the count
        // goes from 2 to 4, then to 5.
        WaitFor(answers += 2);  // it asks for a new one
        EXPECT_EQ(Take(), "no;");
        server.Recover();
        sdk.UploadGameData("my treasure", NoteOnly());
        WaitFor(++answers);
        EXPECT_EQ(Take(), "yes;");
    }
}

TEST_F(SDKManagerTest, TimePlayedBeforeTheLoginCounts) {
    BeginWithServer();
    auto& game = KavoGame::Instance();
    game.gameActive(true);
    Run(10, 0.1f);
    game.gameActive(false);
    game.gameActive(true);
    SDKManager::Instance().Login("guest", Note());
    WaitFor(2);
    Run(10, 0.1f);
    game.gameActive(false);
    WaitFor(3);
    // One report carries both stretches, 10 seconds before the login and 10 after it. WaitFor(2)
    // can add up to 5000 frames of 0.001 seconds, at most 5 seconds, which the upper bound of 25
    // leaves room for.
    int seconds = std::stoi(PublisherServer::BodyOf(server.Requests().back())["length"].get<std::string>());
    EXPECT_TRUE(seconds >= 20 && seconds <= 25) << seconds;
}

TEST_F(SDKManagerTest, AGuestIsKnownAfterTheSaveIsDamaged) {
    std::string uid = DeviceInfo::Instance().getUid();
    EXPECT_EQ(uid.size(), 32);
    // The key is removed in two ways and the id asked for after each, so neither loss alone may
    // change who the guest is.
    PlayerPrefsEx::DeleteKey("KEY_DEVICE_UID");
    EXPECT_EQ(DeviceInfo::Instance().getUid(), uid);
    PlayerPrefsEx::PreferenceStore().Delete("KEY_DEVICE_UID");
    EXPECT_EQ(DeviceInfo::Instance().getUid(), uid);
}

TEST_F(GameTest, APlatformThatDoesNotStartAsksThePlayerToTryAgain) {
    Start();
    struct : SDKInterfaceKavo {
        int tries = 0;
        // The first five tries fail and the sixth succeeds.
        void StartSDK(const Action<bool>& callback) override { callback(++tries > 5); }
    } platform;
    ExpectError("sdk do not init");
    ExpectError("获取公共参数失败");
    auto initialized = platform.Init();
    Run(3);
    // Init makes four tries by itself before it asks the player. Each press of ok then adds one:
    // the fifth fails and brings the question back, the sixth ends Init.
    EXPECT_EQ(platform.tries, 4);
    Press("PopComponent/ok");
    Run(0.5f);
    EXPECT_EQ(platform.tries, 5);
    Press("PopComponent/ok");
    Run(0.5f);
    EXPECT_TRUE(initialized.Done());
}

}  // namespace

/*
 * Plugs scripted services into OutsideSdks and checks what the game tells them and how it takes
 * their answers. The scripts either note the events they are sent, which Take reads, or hold a
 * callback until the test releases it. Restart stands for the next launch: stored facts remain,
 * but the services have to be plugged in again. This separates what is told once ever from what is
 * told at each launch, and covers consent, signing in and store ratings as well.
 */
#include "platform/sdk/OutsideSdks.h"

#include "ReportedGame.h"
#include "ScriptedNetwork.h"
#include "StaticData/StaticGuide.h"
#include "core/PlayerPrefsEx.h"
#include "platform/DataAnalyticsManager.h"
#include "platform/SDKInterfaceKavo.h"
#include "platform/sdk/KavoApple.h"
#include "platform/sdk/KavoAppsFlyer.h"
#include "platform/sdk/KavoFirebase.h"
#include "platform/sdk/KavoGameServerLogin.h"
#include "platform/sdk/KavoGoogleCMP.h"
#include "platform/sdk/KavoSettings.h"

namespace {

using KavoGameSDK_CMP::KavoConsentParam;
using KavoGameSDK_CMP::KavoGoogleCMP;
using KavoGameSDK_Firebase::KavoFirebase;

struct ScriptedAnalytics : AnalyticsSdk, Sent {
    // An empty text means that the service is ready; anything else is the reason why it isn't.
    void CheckDependencies(const Action<std::string>& answer) override { answer(trouble); }
    void LogEvent(const std::string& name, const TextMap& parameters) override { Add(name, parameters); }
    std::string trouble;
};
struct ScriptedAttribution : AttributionSdk, Sent {
    void Start(const std::string&, const std::string&) override {}
    void SendEvent(const std::string& name, const TextMap& values) override { Add(name, values); }
    std::string InstallId() override { return "af"; }
};
class OutsideSdksTest : public ReportedGame {
  protected:
    // Needed again after each Restart. Starting Firebase comes last, since it asks the analytics
    // service at once whether it is ready.
    void PlugIn() {
        auto& sdks = OutsideSdks::Instance();
        sdks.analytics = analytics;
        sdks.attribution = attribution;
        sdks.social = social;
        social->isStarted = true;
        KavoFirebase::Instance().initSDK(nullptr);
    }
    std::shared_ptr<ScriptedAnalytics> analytics = std::make_shared<ScriptedAnalytics>();
    std::shared_ptr<ScriptedAttribution> attribution = std::make_shared<ScriptedAttribution>();
    std::shared_ptr<ScriptedNetwork> social = std::make_shared<ScriptedNetwork>();
};

TEST_F(OutsideSdksTest, HearOfAFirstTimeOnce) {
    // A launch that no service heard must not use up the first time, or the events below would
    // never be sent.
    DataAnalyticsManager::Launch();  // nobody is there to hear it
    PlugIn();
    DataAnalyticsManager::Launch();
    EXPECT_EQ(analytics->Take(), "Login_in");
    EXPECT_EQ(attribution->Take(), "af_login");
    EXPECT_EQ(social->Take(), "fb_mobile_launch");
    Restart();
    PlugIn();
    DataAnalyticsManager::Launch();
    // The first login was told before the restart, so these two stay quiet, while the social
    // network hears of each launch.
    EXPECT_EQ(analytics->Take() + attribution->Take(), "");
    EXPECT_EQ(social->Take(), "fb_mobile_launch");

    // Two views give one "viewer" for each service, but an impression and its revenue for both;
    // analytics gets neither.
    DataAnalyticsManager::AdImpressiom(0.5);
    DataAnalyticsManager::AdImpressiom(0.5);
    EXPECT_EQ(social->Take(),
              "fb_mobile_ad_viewer|fb_mobile_ad_impressiom|fb_mobile_ad_impressiom revenue revenue=0.5|"
              "fb_mobile_ad_impressiom revenue revenue=0.5");
    EXPECT_EQ(attribution->Take(),
              "af_ad_viewer|af_ad_impressiom|af_ad_impressiom_revenue revenue=0.5|af_ad_impressiom|"
              "af_ad_impressiom_revenue revenue=0.5");
    // Going through the whole guide must lead to a single event, told when it is completed.
    for (auto* step : StaticDataInterface::Guide->Where([](auto&) { return true; }))
        DataAnalyticsManager::OnGuideEvent(step->ID, step->Index, step->Remark);
    EXPECT_EQ(analytics->Take(), "Tutorial_Completed");
}

TEST_F(OutsideSdksTest, AttributionHearsWhoLoggedIn) {
    PlugIn();
    // Needs no login beforehand: the uid is there already, while appid and userid are still empty.
    KavoGameSDK_AppsFlyer::KavoAppsFlyer::Instance().loginEvent();
    auto uid = KavoGameSDK_Core::KavoGameServerLogin::Instance().getUid();
    EXPECT_FALSE(uid.empty());
    EXPECT_EQ(attribution->Take(), "af_login|login uid=" + uid + " appid= userid= afid=af");
}

TEST_F(OutsideSdksTest, EachFullCentIsReportedOnceMore) {
    analytics->trouble = "too old";
    ExpectError("too old");
    PlugIn();
    ExpectError("SDK Not Initialized");
    // Dropped with an error, not kept for later: after the second PlugIn it doesn't turn up.
    KavoFirebase::Instance().logEvent("lost", {});
    analytics->trouble.clear();
    PlugIn();

    // A stored "nan" has to count as nothing. Added to, it would stay NaN, and no total would ever
    // reach a cent.
    PlayerPrefsEx::PreferenceStore().Set("local_revenue_cache", std::string("nan"));
    // The sums are 0.004, 0.008 and 0.012. The third passes 0.01, so the total is reported along
    // with it, and the fourth view starts below a cent again.
    const char* expected[] = {"Ad_Impression_Revenue currency=USD value=0.004",
                              "Ad_Impression_Revenue currency=USD value=0.004",
                              ("Ad_Impression_Revenue currency=USD value=0.004|"
                               "Total_Ads_Revenue_001 currency=USD value=0.012"),
                              "Ad_Impression_Revenue currency=USD value=0.004"};
    for (auto* one : expected) {
        KavoFirebase::Instance().adsRevenueEvent(0.004);
        EXPECT_EQ(analytics->Take(), one);
    }
}

TEST_F(OutsideSdksTest, ConsentIsGatheredOnce) {
    struct Scripted : ConsentSdk {
        // Keeps the answer, so the test decides when the update has arrived.
        void Update(const Request&, const Action<std::string>& answer) override { updated = answer; }
        // The form closes at once without an error and leaves known as it was, which after a reset
        // amounts to a refusal.
        void ShowFormIfRequired(const Action<std::string>& closed) override { ++forms, closed(""); }
        bool CanRequestAds() override { return known; }
        void Reset() override { known = false; }
        Action<std::string> updated;
        bool known = true;
        int forms = 0;
    };
    auto sdk = std::make_shared<Scripted>();
    auto& consent = KavoGoogleCMP::Instance();
    int ends = 0;
    KavoConsentParam param{.completeHandle = Always([&] { ++ends; })};
    consent.gatherConsent(param);
    EXPECT_EQ(ends, 1) << "without a service nobody waits for it";

    OutsideSdks::Instance().consent = sdk;
    // With consent from earlier the handler is called without waiting for the update; the update
    // arriving afterwards must not call it again.
    consent.gatherConsent(param);
    EXPECT_EQ(ends, 2) << "it was given earlier";
    sdk->updated("");
    EXPECT_EQ(ends, 2);

    // Now nothing is known, so the handler has to wait for the update and the form.
    consent.resetConsent();
    consent.gatherConsent(param);
    EXPECT_EQ(ends, 2);
    sdk->updated("");
    EXPECT_EQ(ends, 3) << "a refusal ends it, too";
    // One form for each of the two updates that succeeded.
    EXPECT_EQ(sdk->forms, 2);

    consent.gatherConsent(param);
    ExpectError("OnConsentInfoUpdated Error: away");
    // A failed update must end the gathering as well, or the game would wait forever.
    sdk->updated("away");
    EXPECT_EQ(ends, 4);
}

struct ScriptedApple : AppleSdk {
    // Takes the action out before running it, so that it can leave a new one in pending.
    void Update() override { std::exchange(pending, nullptr)(); }
    void CheckCredential(const std::string&, const Action<Credential>& state, const Action<Failure>&) override {
        // The credential is read when Update runs this, not when the question was put.
        pending = Always([=, this] { state(credential); });
    }
    void SignIn(const Action<std::string>& signedIn, const Action<Failure>& fail) override {
        // Counts how often the player is asked, as opposed to a stored account being checked.
        ++questions;
        pending = Always([=, this] { isCancelled ? fail({"Canceled", "closed"}) : signedIn("apple-7"); });
    }
    Action<> pending;
    Credential credential = Credential::Authorized;
    bool isCancelled = false;
    int questions = 0;
};

// The publisher's server isn't there: its refusal shows that the account was found.
TEST_F(OutsideSdksTest, AnAppleAccountIsAskedForOnceUntilItIsRevoked) {
    using KavoGameSDK_Apple::KavoApple;
    std::string answer;
    auto noted = Always([&](bool isGood, const std::string& text = "") { answer = (isGood ? "yes " : "no ") + text; });
    // One whole attempt: initialise, let the answer arrive through Update, log in, and let that
    // answer arrive, too. It returns what was noted last and empties it, so attempts don't mix.
    auto signIn = [&] {
        auto& apple = KavoApple::Instance();
        apple.initSDK(Always([&](bool isReady) { answer = isReady ? "ready" : "none"; }));
        apple.Update();
        // Without Apple's service the attempt ends here, before login.
        if (answer != "ready") return std::exchange(answer, "");
        apple.login(noted);
        apple.Update();
        return std::exchange(answer, "");
    };
    EXPECT_EQ(signIn(), "none");
    auto sdk = std::make_shared<ScriptedApple>();
    OutsideSdks::Instance().apple = sdk;
    sdk->isCancelled = true;
    ExpectError("Canceled");
    EXPECT_EQ(signIn(), "no [code=-1,msg=Sign in with Apple failed: Canceled | closed]");
    sdk->isCancelled = false;

    static constexpr char kServer[] = "no [code=-1,msg=sdk do not init]";
    // One refusal for the sign-in right below and one for each of the three restarts.
    for (int i = 0; i < 4; ++i) ExpectError("login: sdk do not init");
    EXPECT_EQ(signIn(), kServer);
    // The cancelled question and the successful one.
    EXPECT_EQ(sdk->questions, 2);
    // A credential that is authorized or transferred lets the stored account go on, so the count
    // stays at 2. A revoked one drops the account, and the player is asked a third time.
    for (auto [credential, questions] :
         {std::pair(AppleSdk::Credential::Authorized, 2), std::pair(AppleSdk::Credential::Transferred, 2),
          std::pair(AppleSdk::Credential::Revoked, 3)}) {
        Restart();
        OutsideSdks::Instance().apple = sdk;
        sdk->credential = credential;
        if (credential == AppleSdk::Credential::Revoked) ExpectError("Revoked or NotFound");
        EXPECT_EQ(signIn(), kServer);
        EXPECT_EQ(KavoApple::Instance().getUserId(), "apple-7");
        EXPECT_EQ(sdk->questions, questions);
    }
}

TEST_F(OutsideSdksTest, StartWithThePlatformAndUntilTheyAreReady) {
    struct : SDKInterfaceKavo {
        // The platform's own start succeeds at once, so what is left to wait for is the services.
        void StartSDK(const Action<bool>& callback) override { callback(true); }
    } platform;
    auto& sdks = OutsideSdks::Instance();
    sdks.analytics = analytics;
    sdks.attribution = attribution;
    KavoGameSDK_Core::KavoSettings::Instance().AppsFlyerDevKey = "key";
    // Analytics refuses at first, while attribution can start.
    analytics->trouble = "too old";
    ExpectError("too old");
    for (auto* error : {"sdk do not init", "获取公共参数失败"}) ExpectError(error);
    platform.Init();
    Run(0.3f);
    // The opening reaches attribution without waiting for analytics.
    EXPECT_EQ(attribution->Take(), "af_app_opened");
    EXPECT_EQ(analytics->Take(), "");
    // Once the trouble is gone, another second is enough for a new attempt, and the first opening,
    // held back until then, is told.
    analytics->trouble.clear();
    Run(1);
    EXPECT_EQ(analytics->Take(), "first_open");
    platform.OnClickAdButton("here");
    EXPECT_EQ(analytics->Take() + "|" + attribution->Take(),
              "click_button adPosition=here|click_button adPosition=here");
}

TEST_F(OutsideSdksTest, OneQuestionForStarsAtATime) {
    struct Scripted : ReviewSdk {
        void Request(const Action<std::string>& answer) override { requested = answer; }
        void Launch(const Action<std::string>& answer) override { ++launches, answer(""); }
        Action<std::string> requested;
        int launches = 0;
    };
    SDKInterfaceKavo platform;
    EXPECT_FALSE(platform.InAppRating()) << "there is no store";
    auto sdk = std::make_shared<Scripted>();
    OutsideSdks::Instance().review = sdk;
    // True means that the question was put to the store, not that it was answered.
    EXPECT_TRUE(platform.InAppRating());
    ExpectError("应用内评分：重复请求");
    // The first request has no answer yet, so a second one is refused.
    EXPECT_FALSE(platform.InAppRating());
    ExpectError("应用内评分请求失败：away");
    // A failure frees the way for the next question but launches nothing.
    sdk->requested("away");
    EXPECT_TRUE(platform.InAppRating());
    sdk->requested("");
    // Just the successful request led to a launch, and after it a further question may be asked.
    EXPECT_EQ(sdk->launches, 1);
    EXPECT_TRUE(platform.InAppRating());
}

}  // namespace

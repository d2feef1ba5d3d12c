#include "platform/sdk/OutsideSdks.h"

#include "ReportedGame.h"
#include "core/PlayerPrefsEx.h"
#include "platform/DataAnalyticsManager.h"
#include "platform/sdk/KavoAppsFlyer.h"
#include "platform/sdk/KavoFirebase.h"
#include "platform/sdk/KavoGameServerLogin.h"
#include "platform/sdk/KavoGoogleCMP.h"

namespace {

using KavoGameSDK_CMP::KavoConsentParam;
using KavoGameSDK_CMP::KavoGoogleCMP;
using KavoGameSDK_Firebase::KavoFirebase;

// What was sent since the last call: "name key=value key=value|name".
struct Sent {
    std::string Take() { return std::exchange(lines, ""); }
    void Add(const std::string& name, const TextMap& values) {
        lines += (lines.empty() ? "" : "|") + name;
        for (auto& [key, value] : values) lines += " " + key + "=" + value;
    }
    std::string lines;
};

struct ScriptedAnalytics : AnalyticsSdk, Sent {
    void CheckDependencies(const Action<std::string>& answer) override { answer(trouble); }
    void LogEvent(const std::string& name, const TextMap& parameters) override { Add(name, parameters); }
    std::string trouble;
};
struct ScriptedAttribution : AttributionSdk, Sent {
    void Start(const std::string&, const std::string&) override {}
    void SendEvent(const std::string& name, const TextMap& values) override { Add(name, values); }
    std::string InstallId() override { return "af"; }
};
struct ScriptedNetwork : SocialSdk, Sent {
    void LogAppEvent(const std::string& name, const EventData& data) override { Add(name, EventTexts(data)); }
};

class OutsideSdksTest : public ReportedGame {
  protected:
    void PlugIn() {
        auto& sdks = OutsideSdks::Instance();
        sdks.analytics = analytics;
        sdks.attribution = attribution;
        sdks.social = social;
        KavoFirebase::Instance().initSDK(nullptr);
    }
    std::shared_ptr<ScriptedAnalytics> analytics = std::make_shared<ScriptedAnalytics>();
    std::shared_ptr<ScriptedAttribution> attribution = std::make_shared<ScriptedAttribution>();
    std::shared_ptr<ScriptedNetwork> social = std::make_shared<ScriptedNetwork>();
};

TEST_F(OutsideSdksTest, HearOfAFirstTimeOnce) {
    DataAnalyticsManager::Launch();  // nobody is there to hear it
    PlugIn();
    DataAnalyticsManager::Launch();
    EXPECT_EQ(analytics->Take(), "Login_in");
    EXPECT_EQ(attribution->Take(), "af_login");
    EXPECT_EQ(social->Take(), "fb_mobile_launch");
    Restart();
    PlugIn();
    DataAnalyticsManager::Launch();
    EXPECT_EQ(analytics->Take() + attribution->Take(), "");
    EXPECT_EQ(social->Take(), "fb_mobile_launch");

    DataAnalyticsManager::AdImpressiom(0.5);
    DataAnalyticsManager::AdImpressiom(0.5);
    EXPECT_EQ(social->Take(),
              "fb_mobile_ad_viewer|fb_mobile_ad_impressiom|fb_mobile_ad_impressiom revenue revenue=0.5|"
              "fb_mobile_ad_impressiom revenue revenue=0.5");
    EXPECT_EQ(attribution->Take(),
              "af_ad_viewer|af_ad_impressiom|af_ad_impressiom_revenue revenue=0.5|af_ad_impressiom|"
              "af_ad_impressiom_revenue revenue=0.5");
    DataAnalyticsManager::OnGuideEvent(109, 6, "");
    EXPECT_EQ(analytics->Take(), "Tutorial_Completed");
}

TEST_F(OutsideSdksTest, AttributionHearsWhoLoggedIn) {
    PlugIn();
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
    KavoFirebase::Instance().logEvent("lost", {});
    analytics->trouble.clear();
    PlugIn();

    PlayerPrefsEx::PreferenceStore().Set("local_revenue_cache", std::string("nan"));
    const char* expected[] = {"Ad_Impression_Revenue currency=USD value=0.004",
                              "Ad_Impression_Revenue currency=USD value=0.004",
                              "Ad_Impression_Revenue currency=USD value=0.004|"
                              "Total_Ads_Revenue_001 currency=USD value=0.012",
                              "Ad_Impression_Revenue currency=USD value=0.004"};
    for (auto* one : expected) {
        KavoFirebase::Instance().adsRevenueEvent(0.004);
        EXPECT_EQ(analytics->Take(), one);
    }
}

TEST_F(OutsideSdksTest, ConsentIsGatheredOnce) {
    struct Scripted : ConsentSdk {
        void Update(const Request&, const Action<std::string>& answer) override { updated = answer; }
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
    consent.gatherConsent(param);
    EXPECT_EQ(ends, 2) << "it was given earlier";
    sdk->updated("");
    EXPECT_EQ(ends, 2);

    consent.resetConsent();
    consent.gatherConsent(param);
    EXPECT_EQ(ends, 2);
    sdk->updated("");
    EXPECT_EQ(ends, 3) << "a refusal ends it, too";
    EXPECT_EQ(sdk->forms, 2);

    consent.gatherConsent(param);
    ExpectError("OnConsentInfoUpdated Error: away");
    sdk->updated("away");
    EXPECT_EQ(ends, 4);
}

}  // namespace

/*
 * Drives the mediation-backed advertisement interface through AdManager, with a scripted SDK that
 * keeps the listener it is given. Loads and displays are answered at once; the test itself tells
 * the listener of a reward and of the closing, so it decides how each view ends. A second fixture
 * starts the game with and without a mediation kit and looks at which kind of advertisement it
 * chose.
 */
#include "platform/AdInterfaceKavo.h"

#include "GameTest.h"
#include "ReportedGame.h"
#include "core/GameSettings.h"
#include "platform/AdManager.h"
#include "platform/sdk/KavoSettings.h"
#include "platform/sdk/OutsideSdks.h"

namespace {

struct ScriptedMediation : MediationSdk {
    void SetIsAgeRestrictedUser(bool) override {}
    void SetHasUserConsent(bool) override {}
    void SetDoNotSell(bool) override {}
    // Fails the first start and grants later ones, so nothing can be loaded unless the interface
    // tries again.
    void Start(const std::string&, const Action<bool>& answer) override { answer(++starts > 1); }
    void SetListener(const Listener& only) override { listener = only; }
    void ShowDebugger() override {}
    // Ready is set before the listener hears of it, as the listener may ask back at once.
    void LoadRewardedAd(const std::string&) override { isReady = true, listener.loaded(); }
    void ShowRewardedAd(const std::string&) override {
        isReady = false;
        isBroken ? listener.displayFailed("broken") : listener.displayed();
    }
    bool IsRewardedAdReady(const std::string&) override { return isReady; }
    std::string CountryCode() override { return "SE"; }
    Listener listener;
    int starts = 0;
    bool isReady = false, isBroken = false;
};

class AdInterfaceKavoTest : public ReportedGame {};

TEST_F(AdInterfaceKavoTest, EachViewPaysForItselfOnly) {
    GameSettings::Instance().AdShowType = TQ::Settings::AD_SHOW_TYPE::Real;
    KavoGameSDK_Core::KavoSettings::Instance().AdSdkKey = "key";
    auto sdk = std::make_shared<ScriptedMediation>();
    OutsideSdks::Instance().mediation = sdk;
    auto ads = std::make_shared<AdInterfaceKavo>();
    ads->Init();
    AdManager::Instance().Init(ads);
    int rewards = 0;
    // Each starts with the next one loaded; true: the player stays to the end.
    for (bool isWatched : {true, false, true}) {
        // Game time for the manager's timer to load the next one; in the first round the second
        // start has to fit in as well.
        Run(11);
        int before = rewards;
        AdManager::Instance().ShowRewardAd("here", Always([&](AdCloseType) { ++rewards; }));
        if (isWatched)
            sdk->listener.rewarded();
        else
            ExpectError("广告未播放完成");
        sdk->listener.hidden();
        // The bool counts as 1 or 0, so an abandoned view must add nothing.
        EXPECT_EQ(rewards - before, isWatched);
        EXPECT_EQ(Toasts(), "");
    }
    Run(11);
    sdk->isBroken = true;
    // Announced beforehand, because the failure is told from within ShowRewardAd.
    for (auto* told : {"FailedToDisplayEvent: broken", "OnAdShowFail :msg=broken"}) ExpectError(told);
    AdManager::Instance().ShowRewardAd("here", Always([&](AdCloseType) { ++rewards; }));
    // Two of the three views were watched; the broken one adds none.
    EXPECT_EQ(rewards, 2);
    EXPECT_NE(Toasts(), "");
    EXPECT_EQ(sdk->starts, 2) << "the first had failed";
}

struct ShippedGame : GameTest {};

TEST_F(ShippedGame, ItsAdvertisementsAreRealOnceABuildBringsAKitAlong) {
    using TQ::Settings::AD_SHOW_TYPE;
    for (bool hasKit : {false, true}) {
        game.reset();
        KavoGameSDK_Core::KavoSettings::Instance().ServerUrl = "http://localhost:1";  // nobody answers there
        if (hasKit) OutsideSdks::Instance().mediation = std::make_shared<ScriptedMediation>();
        Start();
        EXPECT_EQ(GameSettings::Instance().AdShowType, hasKit ? AD_SHOW_TYPE::Real : AD_SHOW_TYPE::Simulation);
    }
}

}  // namespace

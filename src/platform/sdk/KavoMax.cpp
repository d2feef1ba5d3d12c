/*
 * Passes the game's calls for rewarded advertisements on to the mediation service and turns its
 * reports into the events of RewardedCallback. Privacy settings belong before initSDK, which fills
 * in those not set and installs the listener once the service has answered. After that,
 * revenuePaid updates mRevenue, rewarded marks isReward, and hidden decides between completion and
 * failure. Without the service the calls do nothing, and initSDK answers false.
 */
#include "KavoMax.h"

#include "KavoBI.h"

namespace KavoGameSDK_Max {

static void LogMax(const std::string& text) { LogInfo("KavoGameSDK--------->>>>>>KavoMax" + text); }
static void FailMax(const std::string& text) { LogError("KavoGameSDK--------->>>>>>KavoMax" + text); }

void KavoMax::setIsAgeRestrictedUser(bool value) {
    if (auto& sdk = OutsideSdks::Instance().mediation) sdk->SetIsAgeRestrictedUser(value);
}

void KavoMax::setHasUserConsent(bool value) {
    // Noted even when value is false or the service is missing, so that initSDK doesn't put its
    // default over a choice already made.
    hasSetUserConsent = true;
    if (auto& sdk = OutsideSdks::Instance().mediation) sdk->SetHasUserConsent(value);
}

void KavoMax::setDoNotSell(bool value) {
    hasSetDoNotSell = true;
    if (auto& sdk = OutsideSdks::Instance().mediation) sdk->SetDoNotSell(value);
}

void KavoMax::initSDK(const std::string& sdk_key, bool isShowDebugger, const Action<bool>& action) {
    // Blanks count as no key: three spaces fail here just as an empty text does, before the
    // service is touched.
    if (sdk_key.find_first_not_of(" \t\r\n") == std::string::npos) {
        FailMax(": initSDK sdk_key is null");
        return action(false);
    }
    auto& sdk = OutsideSdks::Instance().mediation;
    if (!sdk) return action(false);
    // Defaults go in before Start, and just for what no setter has named: true for consent, false
    // for do-not-sell.
    if (!hasSetUserConsent) sdk->SetHasUserConsent(true);
    if (!hasSetDoNotSell) sdk->SetDoNotSell(false);
    sdk->Start(sdk_key, Always([this, action](bool isInit) {
                   LogMax(fmt::format(": initSDK isInit: {}", isInit ? "True" : "False"));
                   action(isInit);
                   // The only listener, however often it takes to start: each event comes once.
                   OutsideSdks::Instance().mediation->SetListener(Listen());
               }));
    if (isShowDebugger) sdk->ShowDebugger();
}

void KavoMax::loadRewardAd(const std::string& adId) {
    // Kept for showRewardAd and isRewardAdReady, which take no id. Loading another unit redirects
    // both to it.
    mRewardAdId = adId;
    if (auto& sdk = OutsideSdks::Instance().mediation) sdk->LoadRewardedAd(adId);
}

void KavoMax::showRewardAd() {
    if (auto& sdk = OutsideSdks::Instance().mediation) sdk->ShowRewardedAd(mRewardAdId);
}

bool KavoMax::isRewardAdReady() {
    auto& sdk = OutsideSdks::Instance().mediation;
    return sdk && sdk->IsRewardedAdReady(mRewardAdId);
}

MediationSdk::Listener KavoMax::Listen() {
    // The lambdas that capture this reference are bound to the member itself, so they stay valid
    // after Listen has returned, as long as this object lives.
    auto& events = RewardedCallback;
    return {.loaded = Always([&events] {
                LogMax(" rewardAd: OnRewardedAdLoadedEvent");
                events.OnAdLoadedEvent();
            }),
            .loadFailed = Always([&events](const std::string& error) {
                FailMax(" rewardAd: OnRewardedAdLoadFailedEvent: " + error);
                events.OnAdLoadFailedEvent(error);
            }),
            .displayed = Always([this] {
                LogMax(" rewardAd: OnRewardedAdDisplayedEvent");
                // mRevenue is what the last payment report left: 0 before the first one, and that
                // of an earlier advertisement while this one's report is still to come.
                RewardedCallback.OnAdDisplayedEvent(mRevenue);
            }),
            .displayFailed = Always([&events](const std::string& error) {
                FailMax(" rewardAd: OnRewardedAdFailedToDisplayEvent: " + error);
                events.OnAdFailedToDisplayEvent(error);
            }),
            .clicked = Always([this] {
                LogMax(" rewardAd: OnRewardedAdClickedEvent");
                RewardedCallback.OnAdClickedEvent(mRevenue);
            }),
            .rewarded = Always([this] {
                LogMax(" rewardAd: OnRewardedAdReceivedRewardEvent");
                // Just noted here; Hidden tells of the completion when the advertisement closes.
                isReward = true;
            }),
            .revenuePaid = Always([this](const AdRevenue& revenue) { Paid(revenue); }),
            .hidden = Always([this] { Hidden(); })};
}

void KavoMax::Paid(const AdRevenue& revenue) {
    mRevenue = revenue.Revenue;
    LogMax(fmt::format(" rewardAd: OnRewardedAdRevenuePaidEvent mRevenue: {}", mRevenue));
    KavoGameSDK_Core::KavoBI::Instance().Event({.eventType = "ads",
                                                .revenue = fmt::format("{}", mRevenue),
                                                .countryCode = OutsideSdks::Instance().mediation->CountryCode(),
                                                .networkName = revenue.NetworkName,
                                                .adUnitId = revenue.AdUnitId,
                                                .adFormat = revenue.AdFormat,
                                                .placement = revenue.Placement,
                                                .networkPlacement = revenue.NetworkPlacement});
    RewardedCallback.OnAdRevenuePaidEvent(revenue);
}

void KavoMax::Hidden() {
    LogMax(" rewardAd: OnRewardedAdHiddenEvent");
    // Reading the mark also clears it, so a reward earned in one showing can't count for the next.
    if (std::exchange(isReward, false))
        RewardedCallback.OnAdCompletedEvent(mRevenue);
    else
        RewardedCallback.OnAdFailedToDisplayEvent("广告未播放完成");
}

}  // namespace KavoGameSDK_Max

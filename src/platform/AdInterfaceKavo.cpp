/*
 * Translates the events of the KavoMax mediation into the answers that callers of AdInterface wait
 * for. Init has to succeed first, as the events are subscribed only then. LoadAd and ShowAd store
 * their callbacks, and the events call them later. There is one place for each callback, so a new
 * call replaces the one before.
 */
#include "AdInterfaceKavo.h"

#include "AdManager.h"
#include "DataAnalyticsManager.h"
#include "core/GameSettings.h"
#include "sdk/KavoAppsFlyer.h"
#include "sdk/KavoFirebase.h"
#include "sdk/KavoMax.h"
#include "sdk/KavoSettings.h"

using KavoGameSDK_Core::KavoSettings;
using KavoGameSDK_Max::KavoMax;

Task<> AdInterfaceKavo::Init() {
    // Checked again before each try; without a key or mediation the task ends and nothing is
    // subscribed.
    while (!KavoSettings::Instance().AdSdkKey.empty() && OutsideSdks::Instance().mediation) {
        Task<bool> answer;
        KavoMax::Instance().initSDK(KavoSettings::Instance().AdSdkKey, GameSettings::Instance().GM_TOOL_ENBALE,
                                    Always([answer](bool isInit) { answer.Complete(isInit); }));
        bool isInit = co_await answer;
        if (isInit) {
            LogInfo("KavoAd初始化成功");
            // Done after success and right before the end, so that failed tries don't leave
            // handlers behind that would answer twice.
            Subscribe();
            co_return;
        }
        LogWarning("KavoAd初始化失败");
        co_await Seconds(1);
    }
}

void AdInterfaceKavo::Subscribe() {
    auto& events = KavoMax::Instance().RewardedCallback;
    events.OnAdLoadedEvent.Add(On(this, [this] { Loaded(true); }));
    events.OnAdLoadFailedEvent.Add(On(this, [this](const std::string& message) {
        LogWarning("【AdKavo】OnRewardLoadFaied:" + message);
        Loaded(false);
    }));
    events.OnAdDisplayedEvent.Add(On(this, [this](double revenue) {
        LogInfo(fmt::format("【AdKavo】OnRewardedAdShow:{}", revenue));
        // Emptied at the first display. The handler of a failed display reads from this whether
        // anything had been shown.
        std::exchange(mOnAdShowCallback, nullptr)();
    }));
    events.OnAdFailedToDisplayEvent.Add(On(this, [this](const std::string& message) {
        LogError("【AdKavo】OnAdShowFail :msg=" + message);
        mAdShowCallback(AdCloseType::LOAD_FAILED, 0);
        if (std::exchange(mOnAdShowCallback, nullptr)) AdManager::TellLoading();  // not to whoever has closed it early
    }));
    events.OnAdClickedEvent.Add(On(this, [](double) { LogInfo("【AdKavo】OnRewardClick"); }));
    events.OnAdCompletedEvent.Add(On(this, [this](double revenue) { OnRewardVerify(revenue); }));
    events.OnAdRevenuePaidEvent.Add(On(this, [this](const AdRevenue& paid) { OnAdRevenuePaidEvent(paid.Revenue); }));
}

void AdInterfaceKavo::Loaded(bool success) {
    LogInfo(fmt::format("【AdKavo】OnRewardLoaded:{}", success));
    // Emptied before the call, so a load that starts within the answer keeps its own callback.
    std::exchange(mAdLoadCallback, nullptr)(success);
}

void AdInterfaceKavo::OnRewardVerify(double revenue) {
    LogInfo(fmt::format("【AdKavo】OnAdCompletedEvent--revenue = {}", revenue));
    // FINISHED has to come first: AdManager pays the reward on it and resets its state on CLOSE.
    // The revenue goes with FINISHED, and CLOSE carries 0.
    mAdShowCallback(AdCloseType::FINISHED, revenue);
    mAdShowCallback(AdCloseType::CLOSE, 0);
    DataAnalyticsManager::AdImpressiom(revenue);
}

void AdInterfaceKavo::OnAdRevenuePaidEvent(double revenue) {
    KavoGameSDK_AppsFlyer::KavoAppsFlyer::Instance().sendEvent(
        "af_rv_ad_view",
        {{"adPosition", mAdPosition}, {"af_revenue", fmt::format("{}", revenue)}, {"af_currency", "USD"}});
    KavoGameSDK_Firebase::KavoFirebase::Instance().adsRevenueEvent(revenue);
}

// The name plays no part, since one rewarded advertisement serves all positions.
bool AdInterfaceKavo::IsReadying(const std::string&) {
    bool isReady = KavoMax::Instance().isRewardAdReady();
    LogInfo(fmt::format("【AdKavo】 IsReadying:{}", isReady));
    return isReady;
}

void AdInterfaceKavo::LoadAd(const Action<bool>& callback) {
    LogInfo("【AdKavo】 LoadAd");
    mAdLoadCallback = callback;
    KavoMax::Instance().loadRewardAd(KavoSettings::Instance().RewardAdId);
}

void AdInterfaceKavo::ShowAd(const std::string& adPosition, const Action<AdCloseType, double>& callback,
                             const Action<>& onAdShow) {
    // Stored before the showing starts, because the events of the display and the reward rely on
    // them.
    mAdShowCallback = callback;
    mOnAdShowCallback = onAdShow;
    mAdPosition = adPosition;
    if (KavoMax::Instance().isRewardAdReady()) {
        LogInfo("【AdKavo】ShowAd:" + adPosition);
        return KavoMax::Instance().showRewardAd();
    }
    // Answers within the call itself, so the caller must have its state ready before ShowAd.
    callback(AdCloseType::LOAD_FAILED, 0);
    AdManager::TellLoading();
}

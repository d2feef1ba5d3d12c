/*
 * Loads a rewarded advertisement ahead of time, shows it on request and pays through the caller's
 * callback. Init takes the network and, after the question of consent, starts a timer that calls
 * PreLoadAd whenever none is ready. ShowRewardAd covers the game and hands over to the network,
 * whose answers all pass through Closed. Timers release loading, showing and cover if no answer
 * comes.
 */
#include "AdManager.h"

#include "DataAnalyticsManager.h"
#include "SDKManager.h"
#include "StaticData/StaticTranslationText.h"
#include "core/AudioManager.h"
#include "core/GameSettings.h"
#include "core/PlayerPrefsEx.h"
#include "engine/Engine.h"
#include "engine/input/Input.h"
#include "engine/object/Register.h"
#include "ui/DialogManager.h"

COMPONENT(AdManager)

using TQ::Settings::AD_SHOW_TYPE;

static constexpr float kPatience = 30;  // with a network that may never answer
static constexpr float kCover = 10;     // then the game is free again, whether an advertisement has come or not

// Some phones show an advertisement over the game, which goes on below it.
static void HushMusic(bool isCovered) {
    if (!AudioManager::Exists()) return;
    auto& audio = AudioManager::Instance();
    isCovered ? audio.PauseMusic() : audio.ResumePause();
}

void AdManager::TellLoading() { DialogManager::Instance().AddTipDialog(Translated("广告正在加载中") + "..."); }

void AdManager::Created() {
    KeepAlive(object);
    Input::Instance().pressed.Add(On(this, [] { HushMusic(false); }));  // nobody told that it was closed
}

void AdManager::Init(std::shared_ptr<AdInterface> adInterface) {
    mAdInterface = std::move(adInterface);
    mTotalShowAdsNum = PlayerPrefsEx::GetInt(SaveKey_Total_Show_Ads_Num, 0);
    // Whatever the player answers: the network asks what they have allowed.
    auto asked = [this] { After(1, [this] { StartLoadAd(); }); };
    SDKManager::Instance().CMPGatherConsent(On(this, asked));
}

// --- Loading

void AdManager::StartLoadAd() {
    Every(1, [this] {
        // Runs once a second. The count normally restarts at 10, but other methods lower it to 2,
        // which brings the next load to the second tick.
        if (--mIntervalTime > 0) return;
        mIntervalTime = 10;
        if (!mIsAdReady) PreLoadAd();
    });
}

void AdManager::PreLoadAd() {
    if (mIsLoadingAd) return;
    LogInfo("【AdManager】PreLoadAd");
    mIsLoadingAd = true;
    DataAnalyticsManager::OnRewardVideoRequest();
    // Gives up waiting so that the timer may try again; the load itself isn't cancelled.
    mWatchdog = After(kPatience, [this] {
        mIsLoadingAd = false;
        LogWarning("【AdManager】PreLoadAd 回调超时");
    });
    mAdInterface->LoadAd(On(this, [this](bool success) { Loaded(success); }));
}

// An answer that comes after the watchdog still counts.
void AdManager::Loaded(bool success) {
    mIsLoadingAd = false;
    if (success) mIsAdReady = true;
    RemoveScheduler(mWatchdog);
}

// --- Showing

void AdManager::ShowRewardAd(const std::string& adPosition, const Action<AdCloseType>& callback) {
    // Stored before any check, since the simulated modes pay through it too and a second tap has
    // to replace the first one's callback.
    mRewardAdCallback = callback;
    mAdPosition = adPosition;
    auto type = GameSettings::Instance().AdShowType;
    if (type != AD_SHOW_TYPE::Real) {
        DialogManager::Instance().AddTipDialog(type == AD_SHOW_TYPE::Pass ? "广告模式：跳过" : "广告模式：模拟");
        RewardSend(0);
        return ResetStatus();
    }
    // Tapped again before the advertisement covers the screen: it pays for this tap.
    if (mIsShowing) return TellLoading();
    // The network is asked as well, because what it had loaded may no longer be ready.
    if (!mIsAdReady || !mAdInterface->IsReadying(adPosition)) return TellNotReady();
    // State, watchdog and cover come before ShowAd, which may answer LOAD_FAILED within the call;
    // Closed then finds them all to undo.
    mIsShowing = true;
    // Frees the state for later taps but keeps the callback, so a late FINISHED still pays.
    mShowWatchdog = After(kPatience, [this] { ResetStatus(); });
    Cover();
    mAdInterface->ShowAd(adPosition,
                         On(this, [this](AdCloseType closeType, double revenue) { Closed(closeType, revenue); }),
                         On(this, [this] {
                             Uncover();
                             HushMusic(true);
                             LogInfo("【AdManager】OnRewardedAdShow");
                             DataAnalyticsManager::OnRewardVideoShow(mAdPosition);
                         }));
}

// Whoever taps something else now might leave what the advertisement pays for.
void AdManager::Cover() {
    if (DialogManager::Instance().AddLoadingCricle(0.5f)) mCover = After(kCover, [this] { Uncover(); });
}

void AdManager::Uncover() {
    // Called on display, on each answer and by the timer. A set mCover means that the circle is
    // still there, so it is removed once.
    if (!mCover) return;
    RemoveScheduler(std::exchange(mCover, 0));
    DialogManager::Instance().RemoveLoadingCricle();
}

void AdManager::TellNotReady() {
    mAdPosition.clear();
    mRewardAdCallback = nullptr;
    mIsAdReady = false;
    TellLoading();
    // Brings the next load forward but never delays it: 7 becomes 2, and 1 stays. A load under way
    // needs no other.
    if (!mIsLoadingAd) mIntervalTime = std::min(mIntervalTime, 2);
}

void AdManager::Closed(AdCloseType closeType, double revenue) {
    Uncover();
    HushMusic(false);
    switch (closeType) {
        case AdCloseType::NONE:
            return;
        case AdCloseType::LOAD_FAILED:
            DataAnalyticsManager::OnRewardVideoShowEnd(mAdPosition, closeType, revenue);
            // Dropped without a call: whoever asked gets no reward, and no later answer can pay
            // it.
            mRewardAdCallback = nullptr;
            ResetStatus();
            return LogInfo("【AdManager】OnRewardedAdError");
        case AdCloseType::CLOSE:
            ResetStatus();
            // The next advertisement is loaded soon, without waiting for the rest of the usual 10
            // seconds.
            mIntervalTime = 2;
            return LogInfo("【AdManager】OnRewardedAdClose");
        case AdCloseType::FINISHED:
            // Cleared before the reward is paid, as the callback may itself ask for another
            // showing.
            mIsShowing = mIsAdReady = false;  // whoever taps now wants another one
            RewardSend(revenue);
            LogInfo("【AdManager】OnRewardedAdComplete");
            return UpdateShowAdsNum();
    }
}

void AdManager::RewardSend(double revenue) {
    // Taken out before the call, so a repeated FINISHED pays nothing and a request made within the
    // callback isn't lost.
    auto callback = std::exchange(mRewardAdCallback, nullptr);
    if (!callback) return;
    LogInfo("【AdManager】RewardSend");
    callback(AdCloseType::FINISHED);
    DataAnalyticsManager::OnRewardVideoShowEnd(mAdPosition, AdCloseType::FINISHED, revenue);
}

void AdManager::ResetStatus() {
    mIsLoadingAd = mIsAdReady = mIsShowing = false;
    // Otherwise the watchdog of this showing could reset the next one halfway.
    RemoveScheduler(mShowWatchdog);
    LogInfo("【AdManager】ResetStatus");
}

void AdManager::UpdateShowAdsNum() { PlayerPrefsEx::SetInt(SaveKey_Total_Show_Ads_Num, ++mTotalShowAdsNum); }

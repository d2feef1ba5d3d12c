#pragma once
// Rewarded advertisements of many networks through one service, which picks the best paid.

#include "OutsideSdks.h"
#include "engine/object/Event.h"

namespace KavoGameSDK_Max {

class KavoMax : public Singleton<KavoMax> {
  public:
    void setIsAgeRestrictedUser(bool value);
    void setHasUserConsent(bool value);
    void setDoNotSell(bool value);
    void initSDK(const std::string& sdk_key, bool isShowDebugger, const Action<bool>& action);
    void loadRewardAd(const std::string& adId);
    void showRewardAd();
    bool isRewardAdReady();

    // Revenues are those last heard of, in US dollars.
    struct {
        engine::Event<AdRevenue> OnAdRevenuePaidEvent;
        engine::Event<> OnAdLoadedEvent;
        engine::Event<std::string> OnAdLoadFailedEvent;
        engine::Event<double> OnAdDisplayedEvent;
        engine::Event<std::string> OnAdFailedToDisplayEvent;  // or closed before the reward was earned
        engine::Event<double> OnAdClickedEvent;
        engine::Event<double> OnAdCompletedEvent;
    } RewardedCallback;

  private:
    MediationSdk::Listener Listen();
    void Paid(const AdRevenue& revenue);
    void Hidden();

    bool hasSetUserConsent = false, hasSetDoNotSell = false;
    std::string mRewardAdId;
    double mRevenue = 0;
    bool isReward = false;  // the advertisement on screen has earned it
};

}  // namespace KavoGameSDK_Max

#pragma once
// Shows advertisements and pays for those that were watched to the end, once each. One is always loaded ahead. The
// game's settings may have a reward paid without any advertisement.

#include "AdInterface.h"
#include "core/CustomBehaviour.h"

class AdManager : public CustomBehaviour, public SingleComponent<AdManager> {
  public:
    static constexpr char SaveKey_Total_Show_Ads_Num[] = "SaveKey_Total_Show_Ads_Num";

    void Created() override;
    // Only where the settings ask for real advertisements.
    void Init(std::shared_ptr<AdInterface> adInterface);
    // Answers only once a reward is earned. Of those who ask while one is shown, the last is answered.
    void ShowRewardAd(const std::string& adPosition, const Action<AdCloseType>& callback);
    static void TellLoading();                                   // a note that there is none to show yet
    int GetTotalShowAdsNum() const { return mTotalShowAdsNum; }  // watched to the end since the game was installed

  private:
    void StartLoadAd();
    void PreLoadAd();
    void Loaded(bool success);
    void Closed(AdCloseType closeType, double revenue);
    void RewardSend(double revenue);
    void ResetStatus();
    void UpdateShowAdsNum();
    void TellNotReady();
    void Cover();
    void Uncover();

    std::shared_ptr<AdInterface> mAdInterface = std::make_shared<AdInterfaceDefault>();
    std::string mAdPosition;
    Action<AdCloseType> mRewardAdCallback;
    bool mIsLoadingAd = false;
    bool mIsAdReady = false;
    bool mIsShowing = false;
    int mIntervalTime = 0;                     // seconds until the next look whether one has to be loaded
    int64_t mWatchdog = 0, mShowWatchdog = 0;  // the timers of a load and of a view that may never end
    int64_t mCover = 0;                        // that of the cover, while it is on for an advertisement
    int mTotalShowAdsNum = 0;
};

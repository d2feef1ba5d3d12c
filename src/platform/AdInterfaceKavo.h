#pragma once
// Advertisements through the publisher's mediation.

#include "AdInterface.h"
#include "engine/object/Task.h"

class AdInterfaceKavo : public AdInterface, public Mortal, public engine::TaskOwner {
  public:
    // Tries until the service has started, unless the settings have no key for it.
    Task<> Init();
    bool IsReadying(const std::string& adName) override;
    void LoadAd(const Action<bool>& callback) override;
    void ShowAd(const std::string& adPosition, const Action<AdCloseType, double>& callback,
                const Action<>& onAdShow) override;

  private:
    void Subscribe();
    void Loaded(bool success);
    void OnRewardVerify(double revenue);
    void OnAdRevenuePaidEvent(double revenue);

    Action<bool> mAdLoadCallback;
    Action<AdCloseType, double> mAdShowCallback;
    Action<> mOnAdShowCallback;
    std::string mAdPosition;
};

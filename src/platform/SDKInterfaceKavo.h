#pragma once
// The game with the publisher's server behind it.

#include "SDKInterface.h"

class SDKInterfaceKavo : public SDKInterface {
  public:
    Task<> Init() override;
    void OnLogined() override;
    void ResetCMP() override;
    std::string GetUserID() override;  // of the account; without a connection that of the last one
    std::string GetAccount() override { return mUserID; }
    bool IsInAppRateEnable() override { return mIsInAppRateEnable; }
    void CMPGatherConsent(const Action<bool>& callback) override { callback(true); }
    void Login(const std::string& loginType, const Action<bool, std::string>& callback) override;
    void RequestGameData(const Action<bool, std::string>& callback) override;
    void UploadGameData(const std::string& data, const Action<bool>& callback) override;
    void DeleteGameData(const Action<bool>& callback) override;

  protected:
    virtual void StartSDK(const Action<bool>& callback);

  private:
    Task<> InitSDK();
    void GetConfigs();

    std::string mUserID;  // "" until a login succeeds
    bool mIsInAppRateEnable = true;
};

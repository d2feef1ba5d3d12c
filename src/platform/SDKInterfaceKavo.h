#pragma once
// The game with the publisher's server behind it, and the services of others that this build brings along.

#include "SDKInterface.h"

class SDKInterfaceKavo : public SDKInterface {
  public:
    Task<> Init() override;
    void OnGameAwake() override;
    void OnClickAdButton(const std::string& adPosition) override;
    void OnRewardAdShowStart(const std::string& adPosition) override;
    void OnRewardAdShowEnd(const std::string& adPosition) override;
    void OnLogined() override;
    void ReportEvent(const std::string& eventName, const EventData& data) override;
    bool InAppRating() override;
    bool IsInAppRateEnable() override { return mIsInAppRateEnable; }
    void CMPGatherConsent(const Action<bool>& callback) override;
    void ResetCMP() override;
    void Update() override;

    std::string GetUserID() override;  // of the account; without a connection that of the last one
    bool HasFacebookLogin() override;
    std::string GetAccount() override { return mUserID; }
    void Login(const std::string& loginType, const Action<bool, std::string>& callback) override;
    bool IsLoginDeclined() override { return mIsLoginDeclined; }
    void RequestGameData(const Action<bool, std::string>& callback) override;
    void UploadGameData(const std::string& data, const Action<bool>& callback) override;
    void DeleteGameData(const Action<bool>& callback) override;

  protected:
    virtual void StartSDK(const Action<bool>& callback);

  private:
    Task<> InitSDK();
    void InitTD();
    Task<> InitAppsFlyer();
    Task<> InitFirebase();
    void GetConfigs();
    Task<> Rate();

    std::string mUserID;  // "" until a login succeeds
    bool mIsLoginDeclined = false;
    bool mIsInAppRateEnable = true;
    bool mIsRating = false;
};

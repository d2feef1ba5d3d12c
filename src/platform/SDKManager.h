#pragma once
// The platform's services. Which platform answers depends on the settings: the publisher's, where they name its server.

#include "SDKInterface.h"
#include "core/CustomBehaviour.h"

class SDKManager : public CustomBehaviour, public SingleComponent<SDKManager> {
  public:
    void Created() override;
    void Update() override { mSDKInterface->Update(); }
    void FocusChanged(bool focused) override { mSDKInterface->OnGamePause(!focused); }

    Task<> Init() { return mSDKInterface->Init(); }
    // Settles which record of the player goes on, the phone's or the one in the cloud.
    Task<> ExecRequestGameData();

    void OnGameLoadingShow() { mSDKInterface->OnGameLoadingShow(); }
    void OnGameAppShow() { mSDKInterface->OnGameAppShow(); }
    void OnGameLevelStart(const std::string& levelId) { mSDKInterface->OnGameLevelStart(levelId); }
    void OnGameLevelFinished(const std::string& levelId, int score) {
        mSDKInterface->OnGameLevelFinished(levelId, score);
    }
    void OnGameLevelFail(const std::string& levelId, int score) { mSDKInterface->OnGameLevelFail(levelId, score); }
    void OnClickAdButton(const std::string& adPosition) { mSDKInterface->OnClickAdButton(adPosition); }
    void OnRewardAdShowStart(const std::string& adPosition) { mSDKInterface->OnRewardAdShowStart(adPosition); }
    void OnRewardAdShowEnd(const std::string& adPosition) { mSDKInterface->OnRewardAdShowEnd(adPosition); }
    void OnLogined() { mSDKInterface->OnLogined(); }
    virtual void ReportEvent(const std::string& eventName, const EventData& data) {
        mSDKInterface->ReportEvent(eventName, data);
    }

    std::string GetUserID() { return mSDKInterface->GetUserID(); }
    // They open a page on the web, if the settings name one.
    bool OpenPersonalPrivacySettingWindow() { return mSDKInterface->OpenPersonalPrivacySettingWindow(); }
    bool OpenUserProtocol() { return mSDKInterface->OpenUserProtocol(); }
    // The key of a text; "": the platform has none of its own.
    std::string FetchAgeLimitTips() { return mSDKInterface->FetchAgeLimitTips(); }
    void VerifySensitiveWords(const std::string& words, const Action<bool>& callback) {
        mSDKInterface->VerifySensitiveWords(words, callback);
    }
    std::string FilterSensitiveWords(const std::string& words) { return mSDKInterface->FilterSensitiveWords(words); }
    bool InAppRating() { return mSDKInterface->InAppRating(); }  // false: there is no store to rate the game in
    bool IsInAppRateEnable() { return mSDKInterface->IsInAppRateEnable(); }
    void CMPGatherConsent(const Action<bool>& callback) { mSDKInterface->CMPGatherConsent(callback); }
    void ResetCMP() { mSDKInterface->ResetCMP(); }
    void QuitGame() { mSDKInterface->QuitGame(); }

    // The text is the user id, or what went wrong.
    void Login(const std::string& loginType, const Action<bool, std::string>& callback);
    // The login at the game's start. Who was let in once logs in the same way the next time.
    Task<bool> ExecLogin(std::string loginType);
    // The same until it works, if need be while the game is already being played. A player who is asked for an outside
    // account and gives none isn't asked again: until the next start they play without the cloud.
    Task<> KeepLoggingIn(std::string loginType);
    // From now on the player's record belongs to another account, of "facebook" or "apple". Answers whether it does:
    // players may not want to lose what that account has saved.
    Task<> BindAccount(std::string loginType, Action<bool> callback);
    bool HasFacebookLogin() { return mSDKInterface->HasFacebookLogin(); }
    // Done once the player is logged in.
    Task<> Logined() const { return mLogined; }
    // Whose account the player is logged in to; "": nobody's yet, or the platform has no accounts. It may change.
    std::string GetAccount() { return mSDKInterface->GetAccount(); }
    // The server has had 5 s since the login began, and there is a record to play on with.
    bool StartsWithoutServer() const;
    // Waits for what the start needs of the server. If it takes longer than that, the player reads why.
    Task<> AwaitServer(std::function<bool()> isOver);
    // How many seconds to wait after so many failures in a row.
    static float RetryPause(int failures);

    void RequestGameData(const Action<bool, std::string>& callback) { mSDKInterface->RequestGameData(callback); }
    void UploadGameData(const std::string& data, const Action<bool>& callback);
    bool IsUploading() const { return mUploads > 0; }
    // Answers whether no copy is left in the cloud. An upload would bring it back: one that is under way ends first,
    // and no other begins.
    Task<> DeleteGameDdata(Action<bool> callback);

  private:
    Task<bool> TryLogin(std::string loginType);
    void GiveServerTime();
    Task<bool> MayReplaceSave();

    std::unique_ptr<SDKInterface> mSDKInterface;
    int mUploads = 0, mDeletions = 0;  // under way
    Task<> mLogined;
    bool mIsServerLate = false;
    int64_t mServerTime = 0;  // the timer that ends it
};

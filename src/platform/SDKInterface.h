#pragma once
// What the game may ask of the platform it runs on. The answers here are those of a platform that offers nothing.

#include "EventData.h"
#include "Prelude.h"
#include "engine/object/Task.h"

class SDKInterface : public Mortal, public engine::TaskOwner {
  public:
    virtual Task<> Init() = 0;  // done once the platform can be used

    // What happens in the game.
    virtual void OnGameAwake() { Tell("OnGameAwake"); }
    virtual void OnGamePause(bool) { Tell("OnGamePause"); }
    virtual void OnGameLoadingShow() { Tell("OnGameLoadingShow"); }
    virtual void OnGameAppShow() { Tell("OnGameAppShow"); }
    virtual void OnGameLevelStart(const std::string& levelId) { Tell("OnGameLevelStart=" + levelId); }
    virtual void OnGameLevelFinished(const std::string& levelId, int score) {
        Tell(fmt::format("OnGameLevelFinished={},{}", levelId, score));
    }
    virtual void OnGameLevelFail(const std::string& levelId, int score) {
        Tell(fmt::format("OnGameLevelFail={},{}", levelId, score));
    }
    virtual void OnClickAdButton(const std::string& adPosition) { Tell("OnClickAdButton=" + adPosition); }
    virtual void OnRewardAdShowStart(const std::string& adPosition) { Tell("OnRewardAdShowStart=" + adPosition); }
    virtual void OnRewardAdShowEnd(const std::string& adPosition) { Tell("OnRewardAdShowEnd=" + adPosition); }
    virtual void OnLogined() { Tell("OnLogined"); }
    virtual void ReportEvent(const std::string& eventName, const EventData& data);

    virtual void QuitGame();
    virtual std::string GetUserID();
    virtual bool OpenPersonalPrivacySettingWindow();
    virtual bool OpenUserProtocol();
    virtual std::string FetchAgeLimitTips();
    virtual void VerifySensitiveWords(const std::string& words, const Action<bool>& callback);
    virtual std::string FilterSensitiveWords(const std::string& words);
    virtual bool InAppRating();
    virtual bool IsInAppRateEnable() { return true; }
    virtual void CMPGatherConsent(const Action<bool>& callback) { callback(true); }  // nobody needs to be asked here
    virtual void ResetCMP() {}
    virtual void Update() {}

    virtual bool HasFacebookLogin() { return false; }
    // Whose account the player is logged in to; "": nobody's, or there are no accounts here.
    virtual std::string GetAccount() { return ""; }
    // The text is the user id, or what went wrong.
    virtual void Login(const std::string& loginType, const Action<bool, std::string>& callback);
    // The last login failed because the player was asked for an account and gave none.
    virtual bool IsLoginDeclined() { return false; }
    // The copy of the save in the cloud; "": there is none.
    virtual void RequestGameData(const Action<bool, std::string>& callback);
    virtual void UploadGameData(const std::string& data, const Action<bool>& callback);
    virtual void DeleteGameData(const Action<bool>& callback);

  private:
    static void Tell(const std::string& event) { LogInfo("GameEvent: " + event); }
};

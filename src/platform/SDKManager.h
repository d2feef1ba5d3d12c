#pragma once
// The platform's services. Without a platform there is nothing to wait for and no copy of the save in a cloud.

#include "EventData.h"
#include "core/CustomBehaviour.h"

class SDKManager : public CustomBehaviour, public SingleComponent<SDKManager> {
  public:
    void Created() override;
    engine::Task<> Init();
    // Replaces the player's record by a newer copy from the cloud.
    engine::Task<> ExecRequestGameData();
    // Answers whether no copy is left there.
    void DeleteGameDdata(const Action<bool>& callback);

    std::string GetUserID();  // 16 letters and digits, made once for each installation
    // They open a page on the web, if the settings name one.
    bool OpenPersonalPrivacySettingWindow();
    bool OpenUserProtocol();
    std::string FetchAgeLimitTips() { return ""; }  // the key of a text; "": the platform has none of its own
    bool InAppRating();                             // false: there is no store to rate the game in
    void QuitGame();
    virtual void ReportEvent(const std::string& eventName, const EventData& data);
};

#pragma once
// The switches of a build: log, developer tools, guides, advertisements, network, loading, time. They stand in a
// settings file of content/, so that a build is changed without compiling.

#include "Prelude.h"
#include "SettingsEnums.h"

enum class LogType { Log, Warning, Error };
ENUM_NAMES(LogType, Log, Warning, Error)

class GameSettings : public Singleton<GameSettings> {
  public:
    static constexpr char GameSetingsObjectName[] = "GameSettingsObject";
    static constexpr char GameSetingsObjectNameAndroid[] = "GameSetingsObjectAndroid";
    static constexpr char GameSetingsObjectIOS[] = "GameSettingsObjectIOS";
    static constexpr char GameSetingsObjectWEBGL[] = "GameSettingsObjectWEBGL";

    // Reads the settings of this platform, else the common ones.
    GameSettings();
    // Applies what concerns the whole game. The boot calls it once.
    void Init();
    static bool IsPlatfromEnable(TQ::Settings::PLATFORM flags);

    bool LOG_ENALE = true;
    LogType LOG_TYPE = LogType::Log;
    bool DEBUGGER_ENALE = true;  // the log can be read in the game
    bool GAME_GUIDE_OFF = false;
    bool GAME_GUIDE_SHOW_TEMPAREA = false;
    bool SIMULATION_NOTCH = false;
    bool SHOW_FPS = false;
    bool SHOW_PERSONALPRIVACY = true;
    TQ::Settings::LANGUAGE Language = TQ::Settings::LANGUAGE::Default;
    bool FIVE_START_ENABLED = false;
    bool GM_TOOL_ENBALE = true;
    int GM_TOOL_CLEAR_TIME = -1;  // hours; 0 or less: never
    TQ::Settings::SaveDataKey TestSaveDataKey = TQ::Settings::SaveDataKey::Default;
    int TestTimeOff = 0;
    TQ::Settings::AD_SHOW_TYPE AdShowType = TQ::Settings::AD_SHOW_TYPE::Real;
    bool CustomAdId = true;
    std::string AdId_Android, AdId_IOS;
    bool NetEnable = true;
    std::string HttpUrl;
    std::string PrivacyUrl, UserProtocolUrl, ICPUrl;  // pages on the web; the last is the register of games
    bool QQEnable = true;
    std::string QQGroupUrl;  // the group's key follows it
    std::string QQNumAndroid, QQKeyAndroid, QQNumIOS, QQKeyIOS;
    ABTestGroup DefaultABTestGroup = ABTestGroup::Default;
    bool ABTestEnable = false;
    bool LotteryEnable = true;
    std::string LotteryStartTime = "2023-06-16", LotteryEndTime = "2023-06-22";
    std::vector<std::string> mPreloadFileList{"Assets/Game/Scene/MainScene.scene"};
    std::vector<std::string> mPreloadFolderList{"Assets/Game/Common"};
    std::vector<std::string> mAutoCreateSpriteAltasFolderList{"Assets/Game/Dialog", "Assets/Game/Scene",
                                                              "Assets/Game/CommonImage"};
    std::string mTextureFormat = "ASTC_6x6";
    std::vector<TQ::Settings::FolderFormat> mFolderFormatList;
    TQ::Settings::RES_LOAD_MODE ResLoadMode = TQ::Settings::RES_LOAD_MODE::Addressed;
    bool ASSET_DATA_BASE_DISABLE = false;
    float RES_LOAD_DELAY = 0;
    bool AutoReleaseResEnable = false;
    float ResCacheTime = 180;  // seconds
    std::vector<std::string> mWholeAddFolderList{"Assets/Game/Common", "Assets/Game/Sound"};
    std::vector<std::string> mSubAddFolderList{"Assets/Game/Dialog", "Assets/Game/SpineRes", "Assets/Game/SpriteAtlas",
                                               "Assets/Game/Scene"};
    std::vector<std::string> mMoveToResourcesFolderList{"Assets/Game/Common", "Assets/Game/Sound", "Assets/Game/Dialog",
                                                        "Assets/Game/Scene", "Assets/Game/SpriteAtlas"};
    bool ICPShow = false;
    std::string ICPNumber, ICPCompany;
    bool SYNC_LOAD_RES = false;
    int TIMEZONE_OFFSET_HOUR = 8;
    bool NTP_CHECK_ENABLE = true;
    std::vector<std::string> NTP_SERVERS;  // "host" or "host:port"
    int GAME_FRAME = 60;

    FIELDS(LOG_ENALE, LOG_TYPE, DEBUGGER_ENALE, GAME_GUIDE_OFF, GAME_GUIDE_SHOW_TEMPAREA, SIMULATION_NOTCH, SHOW_FPS,
           SHOW_PERSONALPRIVACY, Language, FIVE_START_ENABLED, GM_TOOL_ENBALE, GM_TOOL_CLEAR_TIME, TestSaveDataKey,
           TestTimeOff, AdShowType, CustomAdId, AdId_Android, AdId_IOS, NetEnable, HttpUrl, PrivacyUrl, UserProtocolUrl,
           ICPUrl, QQEnable, QQGroupUrl, QQNumAndroid, QQKeyAndroid, QQNumIOS, QQKeyIOS, DefaultABTestGroup,
           ABTestEnable, LotteryEnable, LotteryStartTime, LotteryEndTime, mPreloadFileList, mPreloadFolderList,
           mAutoCreateSpriteAltasFolderList, mTextureFormat, mFolderFormatList, ResLoadMode, ASSET_DATA_BASE_DISABLE,
           RES_LOAD_DELAY, AutoReleaseResEnable, ResCacheTime, mWholeAddFolderList, mSubAddFolderList,
           mMoveToResourcesFolderList, ICPShow, ICPNumber, ICPCompany, SYNC_LOAD_RES, TIMEZONE_OFFSET_HOUR,
           NTP_CHECK_ENABLE, NTP_SERVERS, GAME_FRAME)

  private:
    // Tells everyone that this is no build for players, and wipes its saves after the set time.
    void CheckGM();
};

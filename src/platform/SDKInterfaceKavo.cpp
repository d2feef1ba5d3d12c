/*
 * Passes the game's requests on to the publisher's SDK and to the outside services, and turns
 * their success and failure callbacks into the one answer that the game expects. The start waits
 * for the publisher's SDK alone; attribution and analytics go on trying by themselves. A login
 * fills mUserID, which later tells whose account and which user id it is. Outside services may be
 * missing from OutsideSdks, so several methods look there first and do without. Waiting is done by
 * a Task that the callback completes.
 */
#include "SDKInterfaceKavo.h"

#include "AdInterfaceKavo.h"
#include "AdManager.h"
#include "DataAnalyticsManager.h"
#include "SDKManager.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Constant.h"
#include "core/GameSettings.h"
#include "core/PlayerPrefsEx.h"
#include "sdk/KavoApple.h"
#include "sdk/KavoAppsFlyer.h"
#include "sdk/KavoFacebookLogin.h"
#include "sdk/KavoFirebase.h"
#include "sdk/KavoGame.h"
#include "sdk/KavoGameServerData.h"
#include "sdk/KavoGameServerLogin.h"
#include "sdk/KavoGoogleCMP.h"
#include "sdk/KavoSettings.h"
#include "ui/DialogManager.h"

using namespace KavoGameSDK_Core;
using KavoGameSDK_Apple::KavoApple;
using KavoGameSDK_AppsFlyer::KavoAppsFlyer;
using KavoGameSDK_Facebook::KavoFacebookLogin;
using KavoGameSDK_Firebase::KavoFirebase;

// --- The start

Task<> SDKInterfaceKavo::Init() {
    co_await NextFrame();
    // Nothing below begins before the publisher's SDK is ready. InitAppsFlyer and InitFirebase
    // aren't awaited, so their retries don't hold up the game.
    co_await InitSDK();
    InitTD();
    InitAppsFlyer();
    InitFirebase();
    GetConfigs();
    // SDKManager::Created has already turned Real into Simulation where there is no mediation, so
    // simulated advertisements never get this adapter.
    if (GameSettings::Instance().AdShowType != TQ::Settings::AD_SHOW_TYPE::Real) co_return;
    auto ads = std::make_shared<AdInterfaceKavo>();
    ads->Init();
    AdManager::Instance().Init(ads);
}

Task<> SDKInterfaceKavo::InitSDK() {
    LogWarning("KavoSDK初始化：开始");
    // There is no way out but success. Failures 1, 2 and 3 are each followed by half a second's
    // pause; from the 4th on the player has to confirm a dialog before each new try.
    for (int retryTimes = 1;; ++retryTimes) {
        // Each try needs a Task of its own, since the one before is already completed. The
        // callback holds a copy that completes the same Task.
        Task<bool> answer;
        StartSDK(Always([answer](bool isReady) { answer.Complete(isReady); }));
        bool isReady = co_await answer;
        if (isReady) break;
        if (retryTimes <= 3) {
            co_await Seconds(0.5f);
            LogWarning(fmt::format("初始化失败，自动重试：{}", retryTimes));
        } else {
            Task<> confirmed;
            Action<> confirm = Always([confirmed] { confirmed.Complete(); });
            DialogManager::Instance().AddPopDialog(Translated("初始化失败，请确保应用已开启网络权限，点击重试"),
                                                   confirm, nullptr);
            co_await confirmed;
        }
        LogWarning("KavoSDK初始化失败，重试");
    }
    LogWarning("KavoSDK初始化：成功");
}

// A subclass can put another start in its place. It has to call back after each try, or InitSDK
// waits forever.
void SDKInterfaceKavo::StartSDK(const Action<bool>& callback) {
    KavoGame::Instance().initSDK(&SDKManager::Instance(), KavoSettings::Instance().AppId, callback);
}

void SDKInterfaceKavo::InitTD() {
    auto& sdk = OutsideSdks::Instance().tracking;
    auto& settings = KavoSettings::Instance();
    if (!sdk || settings.TrackingId.empty()) return;
    LogWarning("KavoSDK_TD初始化：开始");
    sdk->Start(settings.TrackingId, settings.TrackingUrl);
    sdk->TrackAppEvents();
    LogWarning("KavoSDK_TD初始化：成功");
}

// Without the service or its key nothing is started. Otherwise it tries again a second after each
// failure, without a limit and without telling the player.
Task<> SDKInterfaceKavo::InitAppsFlyer() {
    auto& settings = KavoSettings::Instance();
    if (!OutsideSdks::Instance().attribution || settings.AppsFlyerDevKey.empty()) co_return;
    LogWarning("KavoSDK_AppsFlyer初始化：开始");
    for (;;) {
        Task<bool> answer;
        KavoAppsFlyer::Instance().initSDK(settings.AppsFlyerDevKey, settings.AppId,
                                          Always([answer](bool isReady) { answer.Complete(isReady); }));
        bool isReady = co_await answer;
        if (isReady) break;
        co_await Seconds(1);
        LogWarning("KavoSDK_AppsFlyer初始化失败，重试");
    }
    // Reached only when the SDK has reported that it is ready.
    DataAnalyticsManager::FirstOpenAppsflyer();
    LogWarning("KavoSDK_AppsFlyer初始化：成功");
}

// The same loop as for AppsFlyer, with half a second between tries; here the service alone decides
// whether it runs.
Task<> SDKInterfaceKavo::InitFirebase() {
    if (!OutsideSdks::Instance().analytics) co_return;
    LogWarning("KavoSDK_Firebase初始化：开始");
    for (;;) {
        Task<bool> answer;
        KavoFirebase::Instance().initSDK(Always([answer](bool isReady) { answer.Complete(isReady); }));
        bool isReady = co_await answer;
        if (isReady) break;
        co_await Seconds(0.5f);
        LogWarning("KavoSDK_Firebase初始化失败，重试");
    }
    DataAnalyticsManager::FirstOpenFirebase();
    LogWarning("KavoSDK_Firebase初始化：成功");
}

void SDKInterfaceKavo::GetConfigs() {
    auto success = [this](const KavoConfigResult& result) {
        LogInfo("获取公共参数完成：" + result.Param);
        std::string value = TextAt(ParseJson(result.Param), "InAppRate");
        // Only the text "0" switches the rating off; any other, even an empty one, leaves it on.
        // If the request fails, the member keeps its initial true.
        mIsInAppRateEnable = value != "0";
        LogInfo("获取应用内评分开关：" + value);
    };
    auto fail = [](const KVErrorResp& failure) { LogError("获取公共参数失败：" + failure.errMsg); };
    KavoGameServerData::Instance().getConfigs("google", mUserID, {On(this, success), On(this, fail)});
}

// --- What happens in the game

void SDKInterfaceKavo::OnGameAwake() {
    SDKInterface::OnGameAwake();
    auto& sdk = OutsideSdks::Instance().social;
    if (!sdk) return;
    // Used both directly and as a callback: if the service already runs, nothing has to be started
    // and only the setting is made. It captures nothing and looks the service up anew.
    auto started = [](bool isStarted) {
        if (!isStarted) return LogWarning("FB初始化失败");
        LogInfo("SetAutoLogAppEventsEnabled");
        OutsideSdks::Instance().social->SetAutoLogAppEvents(true);
    };
    if (sdk->IsStarted())
        started(true);
    else
        KavoFacebookLogin::Instance().initSDK(Always(started));
}

// Both services get the same event, with the place of the advertisement as its only parameter.
static void ReportAd(const char* eventName, const std::string& adPosition) {
    KavoAppsFlyer::Instance().sendEvent(eventName, {{"adPosition", adPosition}});
    KavoFirebase::Instance().logEvent(eventName, {{"adPosition", adPosition}});
}
void SDKInterfaceKavo::OnClickAdButton(const std::string& adPosition) {
    SDKInterface::OnClickAdButton(adPosition);
    ReportAd("click_button", adPosition);
}
void SDKInterfaceKavo::OnRewardAdShowStart(const std::string& adPosition) {
    SDKInterface::OnRewardAdShowStart(adPosition);
    ReportAd("ad_start", adPosition);
}
void SDKInterfaceKavo::OnRewardAdShowEnd(const std::string& adPosition) {
    SDKInterface::OnRewardAdShowEnd(adPosition);
    ReportAd("ad_end", adPosition);
}

// The base method isn't called, so this event leaves no "GameEvent" line in the log, unlike those
// above.
void SDKInterfaceKavo::OnLogined() { KavoAppsFlyer::Instance().loginEvent(); }

void SDKInterfaceKavo::ReportEvent(const std::string& eventName, const EventData& data) {
    // The event is logged even where no tracking service is there to take it.
    if (auto& sdk = OutsideSdks::Instance().tracking) sdk->Track(eventName, data);
    LogInfo(eventName + ":" + EventJson(data));
}

void SDKInterfaceKavo::Update() { KavoApple::Instance().Update(); }

// --- Questions to the player

bool SDKInterfaceKavo::InAppRating() {
    // Without a review service the base answers false, which tells the caller that no rating
    // began.
    if (!OutsideSdks::Instance().review) return SDKInterface::InAppRating();
    LogInfo("开始应用内评分");
    if (mIsRating) {
        LogError("应用内评分：重复请求");
        return false;
    }
    // Set before Rate begins and cleared at its end, so that a second request in between is turned
    // away. The true below means that the rating was begun, not that the player gave one.
    mIsRating = true;
    Rate();
    return true;
}

Task<> SDKInterfaceKavo::Rate() {
    auto sdk = OutsideSdks::Instance().review;
    // Two steps, each with its own Task: the review is launched only if the request for it came
    // back without an error. An empty text stands for success in both.
    Task<std::string> requested, launched;
    sdk->Request(Always([requested](const std::string& error) { requested.Complete(error); }));
    std::string error = co_await requested;
    if (!error.empty()) {
        LogError("应用内评分请求失败：" + error);
    } else {
        sdk->Launch(Always([launched](const std::string& error) { launched.Complete(error); }));
        error = co_await launched;
        error.empty() ? LogInfo("开始应用内评分：完成") : LogError("应用内评分启动失败：" + error);
    }
    // Both the failed and the finished rating come through here. A return before this line would
    // block every later request.
    mIsRating = false;
}

void SDKInterfaceKavo::CMPGatherConsent(const Action<bool>& callback) {
    LogInfo("获取CMP信息:开始");
    // The answer is true once the gathering has ended; the handler is told nothing about how the
    // player chose.
    auto gathered = [callback] {
        LogInfo("获取CMP信息:完成");
        callback(true);
    };
    KavoGameSDK_CMP::KavoGoogleCMP::Instance().gatherConsent({.completeHandle = Always(gathered)});
}
void SDKInterfaceKavo::ResetCMP() {
    KavoGameSDK_CMP::KavoGoogleCMP::Instance().resetConsent();
    LogInfo("重置CMP信息");
}

// --- The account

std::string SDKInterfaceKavo::GetUserID() {
    // The account of this session comes first, then the last one stored, then the id that the base
    // makes up for the device. A first start without a connection thus gets the device's id.
    if (!mUserID.empty()) return mUserID;
    std::string last = PlayerPrefsEx::GetString(Constant::KEY_LAST_LOGIN_USER_ID, "");
    return last.empty() ? SDKInterface::GetUserID() : last;
}

bool SDKInterfaceKavo::HasFacebookLogin() { return OutsideSdks::Instance().social != nullptr; }

void SDKInterfaceKavo::Login(const std::string& loginType, const Action<bool, std::string>& callback) {
    // Cleared first, so that the flag speaks of the latest login only. KeepLoggingIn reads it
    // after a failure to decide whether to go on.
    mIsLoginDeclined = false;
    auto success = [=, this](const KVLoginResp& answer) {
        // Set before the callback, so that GetAccount already names the new account there. A
        // failed login leaves the former id in place.
        mUserID = answer.userId;
        if (auto& sdk = OutsideSdks::Instance().tracking) sdk->Login(mUserID);
        callback(true, mUserID);
    };
    auto fail = [=, this](const KVErrorResp& failure) {
        LogWarning("KavoSDK 登录失败：" + failure.Text());
        mIsLoginDeclined = failure.isDeclined;
        callback(false, failure.errMsg);
    };
    KVLoginParam param{"", On(this, success), On(this, fail)};
    // Others ask the player for an account first.
    auto signIn = [&](auto& account, const char* trouble) {
        // The answer may come after Login has returned, so this copies the parameters and the
        // callback. Only the account is held by reference, and that is a singleton. If its SDK
        // doesn't start, the login counts as failed but not as declined, and may be tried again.
        auto started = [=, &account](bool isStarted) {
            if (isStarted) return account.login(param);
            LogWarning(trouble);
            callback(false, trouble);
        };
        account.initSDK(On(this, started));
    };
    // Every type but these two goes to the publisher's own login, unknown ones too.
    if (loginType == "facebook")
        signIn(KavoFacebookLogin::Instance(), "KavoFacebookLogin init failed");
    else if (loginType == "apple")
        signIn(KavoApple::Instance(), "KavoGameSDK_Apple init failed");
    else
        KavoGameServerLogin::Instance().login(param);
}

// --- The copy of the save

void SDKInterfaceKavo::RequestGameData(const Action<bool, std::string>& callback) {
    // The save is passed on just as it came; its time and version only go to the log.
    auto success = [=](const std::string& data, const KavoRequestDataBean& details) {
        LogInfo(fmt::format("KavoSDK 请求存档成功，lastTime={}, version={}", details.LastTime, details.Version));
        callback(true, data);
    };
    auto fail = [=](const KVErrorResp& failure) {
        LogWarning(fmt::format("KavoSDK 请求存档错误，errCode={}, errMsg={}", failure.errCode, failure.errMsg));
        // The text is now the error message, not a save. Callers have to look at the flag before
        // they read it.
        callback(false, failure.errMsg);
    };
    KavoGameServerData::Instance().requestGameData({Always(success), Always(fail)});
}

void SDKInterfaceKavo::UploadGameData(const std::string& data, const Action<bool>& callback) {
    auto success = [=](const KavoUploadDataBean& details) {
        LogInfo(fmt::format("KavoSDK 上传存档成功，lastTime={}", details.LastTime));
        callback(true);
    };
    // The caller learns only that it failed; the code and the message stay in the log.
    auto fail = [=](const KVErrorResp& failure) {
        LogWarning(fmt::format("KavoSDK 上传存档错误，errCode={}, errMsg={}", failure.errCode, failure.errMsg));
        callback(false);
    };
    KavoGameServerData::Instance().uploadGameData(data, {Always(success), Always(fail)});
}

void SDKInterfaceKavo::DeleteGameData(const Action<bool>& callback) {
    // Here one callback brings both outcomes, and the message matters only for the failure.
    auto answered = [=](bool isDeleted, const std::string& message) {
        callback(isDeleted);
        isDeleted ? LogInfo("存档删除成功") : LogWarning("存档删除失败：" + message);
    };
    KavoGameServerData::Instance().deleteGameData(Always(answered));
}

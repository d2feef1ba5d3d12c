#include "SDKInterfaceKavo.h"

#include "AdInterfaceKavo.h"
#include "AdManager.h"
#include "SDKManager.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Constant.h"
#include "core/GameSettings.h"
#include "core/PlayerPrefsEx.h"
#include "sdk/KavoAppsFlyer.h"
#include "sdk/KavoGame.h"
#include "sdk/KavoGameServerData.h"
#include "sdk/KavoGameServerLogin.h"
#include "sdk/KavoGoogleCMP.h"
#include "sdk/KavoSettings.h"
#include "ui/DialogManager.h"

using namespace KavoGameSDK_Core;

Task<> SDKInterfaceKavo::Init() {
    co_await NextFrame();
    co_await InitSDK();
    GetConfigs();
    if (GameSettings::Instance().AdShowType != TQ::Settings::AD_SHOW_TYPE::Real) co_return;
    auto ads = std::make_shared<AdInterfaceKavo>();
    ads->Init();
    AdManager::Instance().Init(ads);
}

Task<> SDKInterfaceKavo::InitSDK() {
    LogWarning("KavoSDK初始化：开始");
    for (int retryTimes = 1;; ++retryTimes) {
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

void SDKInterfaceKavo::StartSDK(const Action<bool>& callback) {
    KavoGame::Instance().initSDK(&SDKManager::Instance(), KavoSettings::Instance().AppId, callback);
}

void SDKInterfaceKavo::GetConfigs() {
    auto success = [this](const KavoConfigResult& result) {
        LogInfo("获取公共参数完成：" + result.Param);
        std::string value = TextAt(Json::parse(result.Param, nullptr, false), "InAppRate");
        mIsInAppRateEnable = value != "0";
        LogInfo("获取应用内评分开关：" + value);
    };
    auto fail = [](const KVErrorResp& failure) { LogError("获取公共参数失败：" + failure.errMsg); };
    KavoGameServerData::Instance().getConfigs("google", mUserID, {On(this, success), On(this, fail)});
}

void SDKInterfaceKavo::OnLogined() { KavoGameSDK_AppsFlyer::KavoAppsFlyer::Instance().loginEvent(); }
void SDKInterfaceKavo::ResetCMP() {
    KavoGameSDK_CMP::KavoGoogleCMP::Instance().resetConsent();
    LogInfo("重置CMP信息");
}

std::string SDKInterfaceKavo::GetUserID() {
    if (!mUserID.empty()) return mUserID;
    std::string last = PlayerPrefsEx::GetString(Constant::KEY_LAST_LOGIN_USER_ID, "");
    return last.empty() ? SDKInterface::GetUserID() : last;
}

void SDKInterfaceKavo::Login(const std::string& loginType, const Action<bool, std::string>& callback) {
    // There is no way to sign in with either here.
    if (loginType == "facebook") return callback(false, "KavoFacebookLogin init failed");
    if (loginType == "apple") return callback(false, "KavoGameSDK_Apple init failed");
    auto success = [=, this](const KVLoginResp& answer) {
        mUserID = answer.userId;
        callback(true, mUserID);
    };
    auto fail = [=](const KVErrorResp& failure) {
        LogWarning("KavoSDK 登录失败：" + failure.Text());
        callback(false, failure.errMsg);
    };
    KavoGameServerLogin::Instance().login(KVLoginParam{"", On(this, success), On(this, fail)});
}

// --- The copy of the save

void SDKInterfaceKavo::RequestGameData(const Action<bool, std::string>& callback) {
    auto success = [=](const std::string& data, const KavoRequestDataBean& details) {
        LogInfo(fmt::format("KavoSDK 请求存档成功，lastTime={}, version={}", details.LastTime, details.Version));
        callback(true, data);
    };
    auto fail = [=](const KVErrorResp& failure) {
        LogWarning(fmt::format("KavoSDK 请求存档错误，errCode={}, errMsg={}", failure.errCode, failure.errMsg));
        callback(false, failure.errMsg);
    };
    KavoGameServerData::Instance().requestGameData({Always(success), Always(fail)});
}

void SDKInterfaceKavo::UploadGameData(const std::string& data, const Action<bool>& callback) {
    auto success = [=](const KavoUploadDataBean& details) {
        LogInfo(fmt::format("KavoSDK 上传存档成功，lastTime={}", details.LastTime));
        callback(true);
    };
    auto fail = [=](const KVErrorResp& failure) {
        LogWarning(fmt::format("KavoSDK 上传存档错误，errCode={}, errMsg={}", failure.errCode, failure.errMsg));
        callback(false);
    };
    KavoGameServerData::Instance().uploadGameData(data, {Always(success), Always(fail)});
}

void SDKInterfaceKavo::DeleteGameData(const Action<bool>& callback) {
    auto answered = [=](bool isDeleted, const std::string& message) {
        callback(isDeleted);
        isDeleted ? LogInfo("存档删除成功") : LogWarning("存档删除失败：" + message);
    };
    KavoGameServerData::Instance().deleteGameData(Always(answered));
}

#include "SDKManager.h"

#include "core/Constant.h"
#include "core/GameSettings.h"
#include "core/PlayerPrefsEx.h"
#include "core/Utils/Text.h"
#include "engine/Engine.h"
#include "engine/object/Register.h"
#include "rules/Resources.h"

COMPONENT(SDKManager)

namespace {
bool OpenPage(const std::string& url, const char* missing) {
    if (url.empty())
        LogInfo(missing);
    else
        GameFunction::OpenUrl(url);
    return !url.empty();
}
}  // namespace

void SDKManager::Created() { KeepAlive(object); }
Task<> SDKManager::Init() { co_return; }
Task<> SDKManager::ExecRequestGameData() { co_return; }
void SDKManager::DeleteGameDdata(const Action<bool>& callback) { callback(true); }

std::string SDKManager::GetUserID() {
    std::string id = PlayerPrefsEx::GetString(Constant::KEY_FAKE_DEVICE_ID, "");
    if (!id.empty()) return id;
    LogInfo("随机生成设备ID字符串");
    id = Utils::RandomString(16);
    PlayerPrefsEx::SetString(Constant::KEY_FAKE_DEVICE_ID, id);
    return id;
}

bool SDKManager::OpenPersonalPrivacySettingWindow() {
    return OpenPage(GameSettings::Instance().PrivacyUrl, "当前平台不支持：打开隐私协议");
}
bool SDKManager::OpenUserProtocol() {
    return OpenPage(GameSettings::Instance().UserProtocolUrl, "当前平台不支持：打开用户协议");
}

bool SDKManager::InAppRating() {
    LogInfo("当前平台不支持：评分");
    return false;
}

void SDKManager::ReportEvent(const std::string& eventName, const EventData& data) {
    LogInfo(fmt::format("当前平台不支持：数据上报--{} {}", eventName, EventJson(data)));
}

void SDKManager::QuitGame() { Engine::Instance().Quit(); }

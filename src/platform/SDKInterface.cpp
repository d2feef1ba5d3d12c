/*
 * Answers for platforms whose subclass has no answer of its own, mainly by logging that the
 * service is lacking. Methods that take a callback run it before they return, so the caller has to
 * be ready for the answer inside its own call. A login succeeds with a fixed id and a request for
 * the save succeeds without a text, while an upload and a deletion report failure.
 */
#include "SDKInterface.h"

#include "core/Constant.h"
#include "core/GameSettings.h"
#include "core/PlayerPrefsEx.h"
#include "core/Utils/Text.h"
#include "engine/Engine.h"
#include "rules/Resources.h"

namespace {
// True says only that there was an address to open, not that the page came up.
bool OpenPage(const std::string& url, const char* missing) {
    if (url.empty())
        LogInfo(missing);
    else
        GameFunction::OpenUrl(url);
    return !url.empty();
}
}  // namespace

void SDKInterface::ReportEvent(const std::string& eventName, const EventData& data) {
    LogInfo(fmt::format("当前平台不支持：数据上报--{} {}", eventName, EventJson(data)));
}

void SDKInterface::QuitGame() { Engine::Instance().Quit(); }

std::string SDKInterface::GetUserID() {
    std::string id = PlayerPrefsEx::GetString(Constant::KEY_FAKE_DEVICE_ID, "");
    // An id is made only while none is stored, so the player keeps the same one from start to
    // start.
    if (!id.empty()) return id;
    LogInfo("随机生成设备ID字符串");
    id = Utils::RandomString(16);
    PlayerPrefsEx::SetString(Constant::KEY_FAKE_DEVICE_ID, id);
    return id;
}

bool SDKInterface::OpenPersonalPrivacySettingWindow() {
    return OpenPage(GameSettings::Instance().PrivacyUrl, "当前平台不支持：打开隐私协议");
}
bool SDKInterface::OpenUserProtocol() {
    return OpenPage(GameSettings::Instance().UserProtocolUrl, "当前平台不支持：打开用户协议");
}

std::string SDKInterface::FetchAgeLimitTips() {
    LogInfo("当前平台不支持：适龄提示");
    return "";
}
void SDKInterface::VerifySensitiveWords(const std::string&, const Action<bool>& callback) {
    LogInfo("当前平台不支持：敏感词检测");
    callback(true);
}
std::string SDKInterface::FilterSensitiveWords(const std::string& words) {
    LogInfo("当前平台不支持：过滤敏感词");
    return words;
}
bool SDKInterface::InAppRating() {
    LogInfo("当前平台不支持：评分");
    return false;
}

void SDKInterface::Login(const std::string&, const Action<bool, std::string>& callback) {
    LogInfo("接口未实现：登录");
    callback(true, "local_userId");
}
void SDKInterface::RequestGameData(const Action<bool, std::string>& callback) {
    // Success with an empty text says that there is no copy. After a failure nobody knows.
    callback(true, "");
    LogInfo("接口未实现：获取存档");
}
void SDKInterface::UploadGameData(const std::string&, const Action<bool>& callback) {
    callback(false);
    LogInfo("接口未实现：上传存档");
}
void SDKInterface::DeleteGameData(const Action<bool>& callback) {
    callback(false);
    LogInfo("接口未实现：删除存档");
}

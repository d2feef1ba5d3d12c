/*
 * Reports to the attribution SDK. A login and a watched advertisement are each sent twice, under
 * an "af_" name and under a plain one that also carries the player's ids. Both pass through
 * sendEvent, which drops them when there is no SDK.
 */
#include "KavoAppsFlyer.h"

#include "KavoGame.h"
#include "KavoGameServerLogin.h"
#include "KavoLogUtil.h"
#include "OutsideSdks.h"

namespace KavoGameSDK_AppsFlyer {

void KavoAppsFlyer::initSDK(const std::string& devKey, const std::string& appId, const Action<bool>& action) {
    auto& sdk = OutsideSdks::Instance().attribution;
    if (sdk) sdk->Start(devKey, appId);
    // True means that an SDK is present; how its start went isn't known here.
    action(sdk != nullptr);
}

// Who the player is, and which installation this is. The log names neither.
static void AddPlayer(TextMap& values) {
    // The user id is empty until a server login has succeeded, so loginEvent belongs after it.
    // getUid falls back to the device's id.
    auto& login = KavoGameSDK_Core::KavoGameServerLogin::Instance();
    values.Add("uid", login.getUid());
    values.Add("appid", KavoGameSDK_Core::KavoCore::Instance().getAppid());
    values.Add("userid", login.getLoginUserId());
    values.Add("afid", KavoAppsFlyer::Instance().getAppsFlyerId());
}

void KavoAppsFlyer::loginEvent() {
    sendEvent("af_login", {});
    TextMap values;
    AddPlayer(values);
    sendEvent("login", values);
    KavoLogUtil::logI("KavoAppsFlyer", "loginEvent");
}

void KavoAppsFlyer::rewardEvent(const std::string& ecpm, const std::string& ad_id, const std::string& source_id) {
    sendEvent("af_rv_ad_view", {{"af_currency", "USD"}, {"af_revenue", ecpm}});
    TextMap values{{"ecpm", ecpm}, {"ad_id", ad_id}, {"source_id", source_id}, {"currency", "USD"}};
    AddPlayer(values);
    sendEvent("ads_success", values);
    KavoLogUtil::logI("KavoAppsFlyer", "rewardEvent: " + ecpm);
}

void KavoAppsFlyer::sendEvent(const std::string& eventName, const TextMap& values) {
    if (auto& sdk = OutsideSdks::Instance().attribution) sdk->SendEvent(eventName, values);
}

std::string KavoAppsFlyer::getAppsFlyerId() {
    auto& sdk = OutsideSdks::Instance().attribution;
    return sdk ? sdk->InstallId() : "";
}

}  // namespace KavoGameSDK_AppsFlyer

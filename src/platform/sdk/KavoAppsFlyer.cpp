#include "KavoAppsFlyer.h"

#include "OutsideSdks.h"

namespace KavoGameSDK_AppsFlyer {

void KavoAppsFlyer::initSDK(const std::string& devKey, const std::string& appId, const Action<bool>& action) {
    auto& sdk = OutsideSdks::Instance().attribution;
    if (sdk) sdk->Start(devKey, appId);
    action(sdk != nullptr);
}

void KavoAppsFlyer::sendEvent(const std::string& eventName, const TextMap& values) {
    if (auto& sdk = OutsideSdks::Instance().attribution) sdk->SendEvent(eventName, values);
}

std::string KavoAppsFlyer::getAppsFlyerId() {
    auto& sdk = OutsideSdks::Instance().attribution;
    return sdk ? sdk->InstallId() : "";
}

}  // namespace KavoGameSDK_AppsFlyer

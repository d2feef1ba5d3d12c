/*
 * Starts the publisher's SDK and passes on when the player comes and goes. KavoCore holds the app
 * id and the flag that logins and getConfigs wait for.
 */
#include "KavoGame.h"

#include "DeviceInfo.h"
#include "KavoGameServerData.h"
#include "KavoLogUtil.h"

namespace KavoGameSDK_Core {

void KavoCore::initSDK(CustomBehaviour* host, const std::string& appid, const Action<bool>& action) {
    if (!host) {
        KavoLogUtil::logE("KavoCore", "initSDK: the host object is missing");
        return action(false);
    }
    mAppId = appid;
    KavoLogUtil::logI("KavoCore", "initSDK appid: " + appid);
    DeviceInfo::Instance().init();
    // The app id is known at once, but isInit only after the timer. It is set before the callback,
    // which may therefore log in right away.
    host->After(1.5f, [this, action] {
        isInit = true;
        action(true);
    });
}

void KavoGame::initSDK(CustomBehaviour* host, const std::string& appid, const Action<bool>& action) {
    KavoCore::Instance().initSDK(host, appid, action);
}

void KavoGame::gameActive(bool isActive) {
    KavoLogUtil::logI("KavoGame", fmt::format("gameActive {}", isActive));
    KavoGameServerData::Instance().gameActive(isActive);
}

}  // namespace KavoGameSDK_Core

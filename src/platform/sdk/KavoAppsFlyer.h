#pragma once
// Reports to the service that knows which advertisement has led a player here.

#include "platform/EventData.h"

namespace KavoGameSDK_AppsFlyer {

class KavoAppsFlyer : public Singleton<KavoAppsFlyer> {
  public:
    void initSDK(const std::string& devKey, const std::string& appId, const Action<bool>& action);
    void sendEvent(const std::string& eventName, const TextMap& values);
    std::string getAppsFlyerId();  // of this installation
};

}  // namespace KavoGameSDK_AppsFlyer

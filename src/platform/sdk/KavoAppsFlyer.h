#pragma once
// Reports to the service that knows which advertisement has led a player here.

#include "platform/EventData.h"

namespace KavoGameSDK_AppsFlyer {

class KavoAppsFlyer : public Singleton<KavoAppsFlyer> {
  public:
    void initSDK(const std::string& devKey, const std::string& appId, const Action<bool>& action);
    void loginEvent();
    void rewardEvent(const std::string& ecpm, const std::string& ad_id, const std::string& source_id);
    void sendEvent(const std::string& eventName, const TextMap& values);
    std::string getAppsFlyerId();  // of this installation
};

}  // namespace KavoGameSDK_AppsFlyer

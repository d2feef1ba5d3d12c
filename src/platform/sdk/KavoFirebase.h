#pragma once
// Reports to the analytics service.

#include "platform/EventData.h"

namespace KavoGameSDK_Firebase {

class KavoFirebase : public Singleton<KavoFirebase> {
  public:
    void initSDK(const Action<bool>& action);
    // All values go as text. Before the service is ready, the event is lost.
    void logEvent(const std::string& eventName, const EventData& data);
    // What an advertisement has earned, in US dollars. Each full cent is reported once more, as a sum.
    void adsRevenueEvent(double revenue);

    bool isInitFirebase = false;
};

}  // namespace KavoGameSDK_Firebase

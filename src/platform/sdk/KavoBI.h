#pragma once
// Tells the publisher's server what an advertisement has earned.

#include "Prelude.h"

namespace KavoGameSDK_Core {

struct KVBIParam {
    std::string eventType = "ads";
    std::string revenue;  // US dollars
    std::string countryCode, networkName, adUnitId, adFormat, placement, networkPlacement;
};

class KavoBI : public Singleton<KavoBI> {
  public:
    void Event(const KVBIParam& biParam);  // dropped while nobody is logged in
};

}  // namespace KavoGameSDK_Core

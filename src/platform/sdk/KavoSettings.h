#pragma once
// Where the publisher's server is, and what it knows this game by. Its keys are no part of the project: a build for the
// stores brings the file along.

#include "Prelude.h"

namespace KavoGameSDK_Core {

class KavoSettings : public Singleton<KavoSettings> {
  public:
    KavoSettings();

    std::string ServerUrl;  // "": there is no server
    std::string SignSalt;   // shared with the server
    std::string AppId;
    std::string AdSdkKey, RewardAdId;  // of the advertisements
    std::string TrackingId, TrackingUrl;
    std::string AppsFlyerDevKey;
    FIELDS(ServerUrl, SignSalt, AppId, AdSdkKey, RewardAdId, TrackingId, TrackingUrl, AppsFlyerDevKey)
};

}  // namespace KavoGameSDK_Core

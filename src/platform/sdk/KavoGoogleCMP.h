#pragma once
// Gathers the player's consent to advertisements.

#include "OutsideSdks.h"

namespace KavoGameSDK_CMP {

struct KavoConsentParam {
    bool IsTestDevice = false;
    std::vector<std::string> TestDeviceHashedIds;
    Action<> completeHandle;  // the gathering has ended, whatever its outcome
};

class KavoGoogleCMP : public Singleton<KavoGoogleCMP> {
  public:
    void gatherConsent(const KavoConsentParam& param);
    ConsentSdk::Request GetRequestParam() const;
    void handleCallback();  // once for each gathering
    void resetConsent();

  private:
    void Updated(const std::string& error);

    bool isHandleCallback = false;
    KavoConsentParam mKavoConsentParam;
};

}  // namespace KavoGameSDK_CMP

/*
 * Brings the consent service up to date, lets it show its form where one is required, and then
 * calls completeHandle. gatherConsent stores the request and starts the update; the answer arrives
 * in Updated, which asks for the form, and the end of the form leads to handleCallback. Failures
 * and a missing service end there, too.
 */
#include "KavoGoogleCMP.h"

namespace KavoGameSDK_CMP {

static constexpr char kLog[] = "--------->>>>>>KavoGameSDK........KavoGoogleCMP";

void KavoGoogleCMP::gatherConsent(const KavoConsentParam& param) {
    mKavoConsentParam = param;
    isHandleCallback = false;
    auto& sdk = OutsideSdks::Instance().consent;
    if (!sdk) return handleCallback();
    sdk->Update(GetRequestParam(), Always([this](const std::string& error) { Updated(error); }));
    // What the service knows already may allow advertisements, so the caller needn't wait for the
    // update. The form can still follow; its handleCallback then finds isHandleCallback set and
    // does nothing.
    if (sdk->CanRequestAds()) handleCallback();
}

ConsentSdk::Request KavoGoogleCMP::GetRequestParam() const {
    if (!mKavoConsentParam.IsTestDevice) return {};
    return {.isAsInEurope = true, .testDevices = mKavoConsentParam.TestDeviceHashedIds};
}

void KavoGoogleCMP::Updated(const std::string& error) {
    if (!error.empty()) {
        LogError(fmt::format("{} OnConsentInfoUpdated Error: {}", kLog, error));
        return handleCallback();
    }
    LogInfo(fmt::format("{} OnConsentInfoUpdated success", kLog));
    OutsideSdks::Instance().consent->ShowFormIfRequired(Always([this](const std::string& formError) {
        if (formError.empty())
            LogInfo(fmt::format("{} LoadAndShowConsentFormIfRequired success", kLog));
        else
            LogError(fmt::format("{} LoadAndShowConsentFormIfRequired Error: {}", kLog, formError));
        handleCallback();  // a refusal is an answer, too
    }));
}

void KavoGoogleCMP::handleCallback() {
    if (!std::exchange(isHandleCallback, true)) mKavoConsentParam.completeHandle();
}

void KavoGoogleCMP::resetConsent() {
    LogInfo(fmt::format("{} resetConsent Call", kLog));
    if (auto& sdk = OutsideSdks::Instance().consent) sdk->Reset();
}

}  // namespace KavoGameSDK_CMP

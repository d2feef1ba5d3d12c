/*
 * Answers from the wrapper that a phone build has set, Android's before iOS's, or else with fixed
 * defaults and an id made and kept here.
 */
#include "DeviceInfo.h"

#include <SDL.h>

#include "core/PlayerPrefsEx.h"
#include "core/Utils/Text.h"

namespace KavoGameSDK_Core {
namespace {

// It lies in both stores, so that a player whose save is damaged is still known to the server.
std::string OwnUid() {
    static constexpr auto& kKey = DeviceInfo::kUidKey;
    std::string known = PlayerPrefsEx::GetString(kKey, ""), copy = PlayerPrefsEx::LegacyText(kKey);
    // With nothing in the first store and "abc" in the other, "abc" wins and only the first is
    // written. A new id is made only when both are empty.
    std::string uid = !known.empty() ? known : !copy.empty() ? copy : Utils::RandomString(32);
    if (known != uid) PlayerPrefsEx::SetString(kKey, uid);
    try {
        if (copy != uid) PlayerPrefsEx::PreferenceStore().Set(kKey, uid);
    } catch (const StoreFailure& failure) {
        LogWarning(failure.what());
    }
    return uid;
}

}  // namespace

// The string_view makes this a comparison of text; two plain C strings would compare their
// addresses.
bool Platforms::isAndroid() { return SDL_GetPlatform() == std::string_view("Android"); }
bool Platforms::isIos() { return SDL_GetPlatform() == std::string_view("iOS"); }

void DeviceInfo::init() {
    if (Wrapper()) Wrapper()->init();
}
std::string DeviceInfo::getUid() const { return Wrapper() ? Wrapper()->getUid() : OwnUid(); }
std::string DeviceInfo::getCountryCode() const { return Wrapper() ? Wrapper()->getCountryCode() : "US"; }
std::string DeviceInfo::getOSVerison() const { return Wrapper() ? Wrapper()->getOSVerison() : "10"; }
std::string DeviceInfo::getUserAgent() const { return Wrapper() ? Wrapper()->getUserAgent() : "null"; }

}  // namespace KavoGameSDK_Core

/*
 * Signs the player in through the social SDK and hands the account's id to KavoGameServerLogin. No
 * state is kept here: isLoggedIn and getUserId ask the SDK each time.
 */
#include "KavoFacebookLogin.h"

#include "OutsideSdks.h"
#include "engine/time/Clock.h"

namespace KavoGameSDK_Facebook {

static constexpr char kLog[] = "KavoGameSDK--------->>>>>>KavoFacebookLogin";

void KavoFacebookLogin::initSDK(const Action<bool>& action) {
    auto& sdk = OutsideSdks::Instance().social;
    if (!sdk) return action(false);
    // Runs at once when the SDK has already started, otherwise as the answer to Start. It is
    // reached only with an SDK present, so it uses the pointer unchecked.
    auto started = [action](bool isStarted) {
        if (isStarted) {
            LogInfo(fmt::format("{} Initialize the Facebook SDK", kLog));
            OutsideSdks::Instance().social->ActivateApp();
        } else {
            LogError(fmt::format("{} Failed to Initialize SDK", kLog));
        }
        action(isStarted);
    };
    if (sdk->IsStarted()) return started(true);
    sdk->Start(Always(started), Always([](bool isHidden) { Clock::Instance().timeScale = isHidden ? 0 : 1; }));
}

void KavoFacebookLogin::login(const KVLoginParam& param) {
    // The outcome of SignIn is read from isLoggedIn, so every end without an account, a missing
    // SDK included, gives the same failure.
    auto logIn = [this, param] {
        if (isLoggedIn())
            return KavoGameSDK_Core::KavoGameServerLogin::Instance().login({getUserId(), param.success, param.fail});
        LogError(fmt::format("{} User cancelled login", kLog));
        param.fail({"-1", "User cancelled login", false, true});
    };
    auto& sdk = OutsideSdks::Instance().social;
    if (!sdk || isLoggedIn()) return logIn();
    sdk->SignIn({"public_profile", "email"}, Always(logIn));
}

bool KavoFacebookLogin::isLoggedIn() const {
    auto& sdk = OutsideSdks::Instance().social;
    return sdk && sdk->IsSignedIn();
}
std::string KavoFacebookLogin::getUserId() const {
    return isLoggedIn() ? OutsideSdks::Instance().social->UserId() : "";
}

}  // namespace KavoGameSDK_Facebook

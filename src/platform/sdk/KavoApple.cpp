/*
 * Signs the player in with Apple and passes the user id on to KavoGameServerLogin. The id is kept
 * in the preference store under the app id, so KavoCore must know the app id before anything here
 * reads or writes. initSDK checks a kept id and sets isLogin, by which login later chooses between
 * the server at once and asking for the account first.
 */
#include "KavoApple.h"

#include "KavoGame.h"
#include "core/PlayerPrefsEx.h"

namespace KavoGameSDK_Apple {
namespace {

constexpr char kLog[] = "KavoGameSDK--------->>>>>>KavoApple";

const std::string& Key() { return KavoGameSDK_Core::KavoCore::Instance().getAppid(); }

std::string TextOf(const AppleSdk::Failure& failure) { return failure.code + " | " + failure.text; }

}  // namespace

void KavoApple::Update() {
    if (auto& sdk = OutsideSdks::Instance().apple) sdk->Update();
}

std::string KavoApple::getUserId() const {
    auto stored = PlayerPrefsEx::PreferenceStore().Get(Key());
    // A stored value of another type gives null here and so counts as no id, like a missing one.
    auto* text = stored ? std::get_if<std::string>(&*stored) : nullptr;
    return text ? *text : "";
}

void KavoApple::initSDK(const Action<bool>& action) {
    auto& sdk = OutsideSdks::Instance().apple;
    if (!sdk) return action(false);
    std::string userId = getUserId();
    // Without a kept id there is nothing to check, but the account can still be asked for, hence
    // true.
    if (userId.empty()) return action(true);
    auto checked = [this, action](AppleSdk::Credential state) {
        using enum AppleSdk::Credential;
        isLogin = state == Authorized || state == Transferred;
        if (isLogin) {
            LogInfo(fmt::format("{} checkCredentialStatusForUserId: Authorized,login with that user id", kLog));
        } else {
            LogError(fmt::format(
                "{} checkCredentialStatusForUserId: Revoked or NotFound,need a new sign in with apple attempt", kLog));
            Guard([] { PlayerPrefsEx::PreferenceStore().Delete(Key()); });
        }
        // True even after a revoked id: the answer tells whether sign-in exists here, and isLogin
        // tells whether the player has to go through it again.
        action(true);
    };
    // A failed check proves nothing about the id, so it stays stored and isLogin keeps its value.
    auto failed = [action](const AppleSdk::Failure& failure) {
        LogError(fmt::format("{} Error while checkCredentialStatusForUserId state: {}", kLog, TextOf(failure)));
        action(true);
    };
    sdk->CheckCredential(userId, Always(checked), Always(failed));
}

void KavoApple::login(const KVLoginParam& param) {
    if (isLogin)
        ServerLogin(getUserId(), param);
    else
        AppleLogin(param);
}

void KavoApple::AppleLogin(const KVLoginParam& param) {
    auto fail = [this, param](const std::string& trouble) {
        isLogin = false;
        std::string text = "Sign in with Apple failed: " + trouble;
        LogError(fmt::format("{} {}", kLog, text));
        param.fail({"-1", text, false, true});
    };
    auto& sdk = OutsideSdks::Instance().apple;
    if (!sdk) return fail("appleAuthManager is null");
    LogInfo(fmt::format("{} AppleLogin Start", kLog));
    auto signedIn = [=, this](const std::string& userId) {
        if (userId.empty()) return fail("appleIdCredential is null");
        // This speaks of the Apple account alone. It stays true when the server login then fails,
        // so that another try skips the sign-in.
        isLogin = true;
        Guard([&] { PlayerPrefsEx::PreferenceStore().Set(Key(), userId); });
        ServerLogin(userId, param);
    };
    sdk->SignIn(Always(signedIn), Always([fail](const AppleSdk::Failure& failure) { fail(TextOf(failure)); }));
}

void KavoApple::ServerLogin(const std::string& userId, const KVLoginParam& param) {
    KavoGameSDK_Core::KavoGameServerLogin::Instance().login({userId, param.success, param.fail});
}

}  // namespace KavoGameSDK_Apple

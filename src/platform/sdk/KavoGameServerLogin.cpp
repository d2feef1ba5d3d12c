/*
 * Trades an account's id, or the device's own for a guest, for a token and a user id, and builds
 * the headers of the other requests. login and renewToken both go through AskToken; the first
 * takes over the whole answer, the second only the token. After the first success isServerLogin
 * stays true, even if a later login fails.
 */
#include "KavoGameServerLogin.h"

#include "DeviceInfo.h"
#include "KavoGame.h"
#include "KavoLogUtil.h"
#include "core/Utils/Parse.h"
#include "engine/Engine.h"

namespace KavoGameSDK_Core {

void KavoGameServerLogin::login(const KVLoginParam& param) {
    mUid = param.uid;
    if (!KavoCore::Instance().isInitSDK()) {
        KavoLogUtil::logE("KavoGameServerLogin", "login: sdk do not init");
        return param.fail({"-1", "sdk do not init"});
    }
    // The uid is captured now, since another login may change mUid before the answer comes.
    // mTokenUid then still names the owner of this token.
    auto success = [this, param, uid = getUid()](const Json& data) {
        mTokenUid = uid;
        mToken = TextAt(data, "token");
        mUserId = TextAt(data, "userid");
        isServerLogin = true;
        param.success({mUserId, Utils::LongParseByString(TextAt(data, "cur_time"))});
    };
    AskToken(getUid(), Always(success), param.fail);
}

void KavoGameServerLogin::renewToken() {
    // Several requests may be refused at once, and only the first asks for a token. Both outcomes
    // clear the flag, or no later refusal could ever renew it.
    if (std::exchange(isRenewing, true)) return;
    auto success = [this](const Json& data) {
        isRenewing = false;
        // Somebody else may have logged in meanwhile.
        if (TextAt(data, "userid") == mUserId) mToken = TextAt(data, "token");
    };
    // Asks for mTokenUid rather than mUid, which a login that is under way or has failed may
    // already have changed.
    AskToken(mTokenUid, Always(success), Always([this](const KVErrorResp&) { isRenewing = false; }));
}

void KavoGameServerLogin::AskToken(const std::string& uid, const Action<Json>& success,
                                   const Action<KVErrorResp>& fail) const {
    auto& device = DeviceInfo::Instance();
    Texts body{{"uid", uid},
               {"country_code", device.getCountryCode()},
               {"platform", Platforms::isAndroid() ? "android" : "ios"},
               {"ua", device.getUserAgent()},
               {"app_version", Engine::Instance().version},
               {"os_version", device.getOSVerison()},
               {"sdk_version", "1.0.8"}};
    NetManager::Instance().Request("api/v1.index/token", body, getHeader(true), {"token", "userid"}, success, fail);
}

KVLoginParam KVLoginParam::Of(const std::string& uid, const Action<bool, std::string>& callback) {
    auto success = [callback](const KVLoginResp& answer) { callback(true, answer.userId); };
    auto fail = [callback](const KVErrorResp& failure) { callback(false, failure.Text()); };
    return {uid, Always(success), Always(fail)};
}

std::string KavoGameServerLogin::getUid() {
    // Also true for "". The device's id is then kept in mUid, so that it is asked for once until
    // the next login sets mUid again.
    if (mUid.find_first_not_of(" \t\r\n") == mUid.npos) mUid = DeviceInfo::Instance().getUid();
    return mUid;
}

Texts KavoGameServerLogin::getHeader(bool isLogin) const {
    Texts headers{{"X-KAVO-APP-ID", KavoCore::Instance().getAppid()}, {"X-KAVO-VERSION", Engine::Instance().version}};
    if (!isLogin) headers.Add("X-KAVO-TOKEN", mToken);
    return headers;
}

}  // namespace KavoGameSDK_Core

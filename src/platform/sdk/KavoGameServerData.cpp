/*
 * Exchanges the player's save, play time and general parameters with the publisher's server. The
 * three requests about the save go through Ask, which demands a login, adds the user id and has a
 * refused token renewed. Play time is posted with no callback. getConfigs needs no login, only a
 * started KavoCore, and signs its request itself.
 */
#include "KavoGameServerData.h"

#include "KavoGame.h"
#include "KavoGameServerLogin.h"
#include "KavoLogUtil.h"
#include "KavoSettings.h"
#include "MD5Util.h"
#include "core/Utils/Parse.h"
#include "engine/Engine.h"
#include "engine/time/Clock.h"

namespace KavoGameSDK_Core {
namespace {

constexpr char kTag[] = "KavoGameServerData";

int64_t LastTimeOf(const Json& data) { return Utils::LongParseByString(TextAt(data, "last_time")); }

// A request about the player's own data.
void Ask(const char* what, const std::string& path, const Texts& more, const Action<Json>& success,
         const Action<KVErrorResp>& fail) {
    auto& login = KavoGameServerLogin::Instance();
    // Without a login there is neither a user id nor a token to send. The caller's failure
    // callback then runs before Ask returns.
    if (!login.isLogin()) {
        KavoLogUtil::logE(kTag, std::string(what) + ": user do not login");
        return fail({"1000", "user do not login"});
    }
    Texts body{{"user_id", login.getLoginUserId()}};
    for (auto& [key, value] : more) body.Add(key, value);
    // The refused request isn't repeated. The caller gets the failure, and later requests pick up
    // the new token through getHeader once it has arrived.
    auto failed = [fail](const KVErrorResp& failure) {
        if (failure.isRefusal) KavoGameServerLogin::Instance().renewToken();
        fail(failure);
    };
    NetManager::Instance().Request(path, body, login.getHeader(false), {}, success, Always(failed));
}

}  // namespace

void KavoGameServerData::uploadGameData(const std::string& data, const KavoGameServerDataUploadListener& listener) {
    auto success = [listener](const Json& answer) { listener.onUploadDataSuccess({LastTimeOf(answer)}); };
    Ask("uploadGameData", "api/v1.user/saveFile", {{"data", data}, {"ver", Engine::Instance().version}},
        Always(success), listener.onUploadDataFailed);
}

void KavoGameServerData::requestGameData(const KavoGameServerDataRequestListener& listener) {
    auto success = [listener](const Json& answer) {
        // Who has no save yet gets null, "", [] or {"data": null}: each server has its own way to say so.
        bool isRead = answer.empty() || answer == "" || (answer.is_object() && answer.contains("data"));
        if (!isRead) return listener.onRequestDataFailed(KVErrorResp::Unreadable());
        listener.onRequestDataSuccess(TextAt(answer, "data"), {TextAt(answer, "ver"), LastTimeOf(answer)});
    };
    Ask("requestGameData", "api/v1.user/getFile", {}, Always(success), listener.onRequestDataFailed);
}

void KavoGameServerData::deleteGameData(const Action<bool, std::string>& callback) {
    auto fail = [callback](const KVErrorResp& failure) { callback(false, failure.Text()); };
    // The content of the answer isn't looked at. Nothing here touches KavoGameServerLogin, so
    // isLogin() stays true.
    Ask("deleteGameData", "api/v1.user/logout", {}, Always([callback] { callback(true, "success"); }), Always(fail));
}

void KavoGameServerData::gameActive(bool isActive) {
    int64_t now = Clock::Now() / 1000;
    if (isActive) {
        // A new stretch begins only after the last one was reported. Say the player comes at 100,
        // leaves at 160 without a login and returns at 200: the start stays 100, and leaving at
        // 400 with a login reports 300 seconds.
        if (std::exchange(isRefresh, false)) inAppTime = now;
    } else if (inAppTime > 0 && KavoGameServerLogin::Instance().isLogin()) {
        isRefresh = true;
        KavoLogUtil::logI("KavoGame", fmt::format("gameActive onlineTime: {}", now - inAppTime));
        userOnline(now - inAppTime);
    }
}

void KavoGameServerData::userOnline(int64_t seconds) {
    auto& login = KavoGameServerLogin::Instance();
    NetManager::Instance().sendPostJson("api/v1.index/online",
                                        {{"uid", login.getUid()}, {"length", std::to_string(seconds)}},
                                        login.getHeader(false), nullptr);
}

void KavoGameServerData::getConfigs(const std::string& platform, const std::string& userId,
                                    const KavoConfigsListener& listener) {
    auto& core = KavoCore::Instance();
    if (!core.isInitSDK()) {
        KavoLogUtil::logE(kTag, "getConfigs: sdk do not init");
        return listener.onFailed({"-1", "sdk do not init"});
    }
    // Taken once, because the signature and the body must carry the same timestamp.
    std::string timestamp = std::to_string(Clock::Now() / 1000), version = Engine::Instance().version;
    bool hasUser = userId.find_first_not_of(" \t\r\n") != userId.npos;
    // The keys stand in alphabetical order. For user 42 this gives
    // "appid=7&platform=android&timestamp=1700000000&user_id=42&version=1.2"; a blank user id
    // leaves out its whole part.
    std::string signedText = fmt::format("appid={}&platform={}&timestamp={}{}&version={}", core.getAppid(), platform,
                                         timestamp, hasUser ? "&user_id=" + userId : "", version);
    KavoLogUtil::logI(kTag, "getConfigs: " + signedText);
    // The salt joins only after the text was logged, so the log doesn't show it.
    std::string sign = MD5Util::ComputeHash(signedText + KavoSettings::Instance().SignSalt, false);
    auto success = [listener](const Json& data) {
        // An answer that isn't an object counts as parameters nobody has set up, with a code of
        // its own, "-2".
        if (!data.is_object()) {
            KavoLogUtil::logE(kTag, "getConfigs data: 后台参数未配置!!!");
            return listener.onFailed({"-2", "后台参数未配置"});
        }
        listener.onSuccess(
            {TextAt(data, "param"), TextAt(data, "information"), TextAt(data, "email"), TextAt(data, "qq")});
    };
    // The header is the one for logins, without a token, so this works before anybody has logged
    // in.
    NetManager::Instance().Request(
        "api/v1.index/params", {{"platform", platform}, {"timestamp", timestamp}, {"user_id", userId}, {"sign", sign}},
        KavoGameServerLogin::Instance().getHeader(true), {}, Always(success), listener.onFailed);
}

}  // namespace KavoGameSDK_Core

/*
 * Turns the game's wishes into JSON posts to its own server. Each function builds a body and hands
 * it to Call, which puts the path behind the configured address, posts through NetManager and
 * sorts the outcome into success or fail. Replies are boiled down on the way back, so callers get
 * a plain value or just the news that it worked.
 */
#include "NetAPI.h"

#include <SDL.h>
#ifdef __ANDROID__
#include <sys/system_properties.h>
#elif defined(__IPHONEOS__)
#include <sys/utsname.h>
#endif

#include "NetManager.h"
#include "SDKManager.h"
#include "core/GameSettings.h"
#include "core/Utils/Parse.h"
#include "engine/Engine.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"

namespace NetAPI {
namespace {

void Call(const std::string& path, const Json& body, const Action<Json>& success, const Action<>& fail) {
    // The server can be reached and still refuse. Any code but "0" ends in fail just as a lost
    // connection does, only without the warning below.
    auto answered = [=](const Json& reply) { TextAt(reply, "code") == "0" ? success(reply) : fail(); };
    // The reason ends here in the log, since the callers' fail takes no argument.
    auto failed = [=](const std::string& failure) {
        LogWarning(failure);
        fail();
    };
    NetManager::Instance().Post(GameSettings::Instance().HttpUrl + path, body, Always(answered), Always(failed));
}

std::string Player() { return SDKManager::Instance().GetUserID(); }

// "Pixel 7" or "iPhone15,2"; a desktop only names its system.
std::string DeviceModel() {
#ifdef __ANDROID__
    char model[PROP_VALUE_MAX] = "";
    // The result is the length of the value. 0 means there is none, and the system's name is used
    // instead.
    if (__system_property_get("ro.product.model", model) > 0) return model;
#elif defined(__IPHONEOS__)
    utsname phone{};
    if (uname(&phone) == 0) return phone.machine;
#endif
    return SDL_GetPlatform();
}

}  // namespace

void LoadConfig(const Action<Json>& success, const Action<>& fail) {
    // A reply without "config" still counts as success and passes null on. NetConfigManager then
    // keeps the values it has.
    auto answered = [=](const Json& reply) { success(reply.value("config", Json())); };
    Call("services/loadConfig", Json::object(), Always(answered), fail);
}

void commitIssue(const std::string& content, const Action<>& success, const Action<>& fail) {
    if (!GameSettings::Instance().NetEnable) {
        LogWarning("提交失败：服务器未启用");
        // With the server switched off, fail runs at once, before this function returns.
        return fail();
    }
    Json body{{"did", Player()},
              {"content", content},
              {"version", Engine::Instance().version},
              {"platform", "Android"},
              {"deviceKind", DeviceModel()}};
    // UserModel is read only once RunningManager is initialised. An issue sent earlier goes
    // without level and chapterId.
    if (RunningManager::Instance().mIsInited) {
        body["level"] = UserModel::Instance().mShipStage;
        body["chapterId"] = UserModel::Instance().mUnlcokLevelID;
    }
    Call("player/commitIssue", body, Always([success] { success(); }), fail);
}

void Lottery(int lotteryCount, const Action<int>& success, const Action<>& fail) {
    auto answered = [=](const Json& reply) { success(Utils::IntParseByString(TextAt(reply, "rewardType"))); };
    Call("services/lottery", {{"did", Player()}, {"lotteryCount", lotteryCount}}, Always(answered), fail);
}

void CommitAddress(const std::string& name, const std::string& phone, const std::string& qqNum,
                   const std::string& address, const Action<>& success, const Action<>& fail) {
    // The details travel in the body, which NetManager::Post doesn't log. In the path they would
    // end up there, as it logs the address.
    Json body{{"did", Player()}, {"name", name}, {"phone", phone}, {"qq", qqNum}, {"address", address}};
    Call("services/commitAddress", body, Always([success] { success(); }), fail);
}

void LoadABTest(bool isTestENV, const Action<std::string>& callback) {
    // "default" stands both for a reply without a group and for a failed request, so the caller
    // needs no second action.
    auto answered = [=](const Json& reply) { callback(reply.contains("group") ? TextAt(reply, "group") : "default"); };
    Json body{{"test", isTestENV ? "true" : "false"}};
    Call("services/abtest", body, Always(answered), Always([callback] { callback("default"); }));
}

}  // namespace NetAPI

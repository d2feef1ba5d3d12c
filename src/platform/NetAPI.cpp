#include "NetAPI.h"

#include <SDL.h>

#include <nlohmann/json.hpp>

#include "SDKManager.h"
#include "core/GameSettings.h"
#include "engine/Background.h"
#include "engine/Engine.h"
#include "engine/net/Http.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"

namespace NetAPI {
namespace {

using Json = nlohmann::ordered_json;

// The server says 0, as a number or as a text, when all went well.
bool IsGood(const std::string& reply) {
    Json json = Json::parse(reply, nullptr, false);
    if (!json.is_object() || !json.contains("code")) return false;
    auto& code = json["code"];
    return code == 0 || code == "0";
}

Task<> Send(std::string url, std::string body, Action<> success, Action<> fail) {
    bool isGood = false;
    try {
        auto posting = InBackground([url, body] { return PostJson(url, body); });
        auto reply = co_await posting;
        isGood = IsGood(reply);
    } catch (const std::exception& failure) {
        LogWarning(failure.what());
    }
    isGood ? success() : fail();
}

}  // namespace

void commitIssue(const std::string& content, const Action<>& success, const Action<>& fail) {
    auto& settings = GameSettings::Instance();
    if (!settings.NetEnable) {
        LogWarning("提交失败：服务器未启用");
        return fail();
    }
    Json body{{"did", SDKManager::Instance().GetUserID()},
              {"content", content},
              {"version", Engine::Instance().version},
              {"platform", "Android"},
              {"deviceKind", SDL_GetPlatform()}};
    if (RunningManager::Instance().mIsInited) {
        body["level"] = UserModel::Instance().mShipStage;
        body["chapterId"] = UserModel::Instance().mUnlcokLevelID;
    }
    Send(settings.HttpUrl + "player/commitIssue", body.dump(-1, ' ', false, Json::error_handler_t::replace), success,
         fail);
}

}  // namespace NetAPI

/*
 * Sends requests and hands back parsed JSON. Post and Get both start Send, which waits for the
 * answer without blocking them and gathers what went wrong in answer.failure; that text alone
 * decides between success and fail.
 */
#include "NetManager.h"

#include "engine/Engine.h"
#include "engine/net/Http.h"
#include "engine/object/Register.h"

COMPONENT(NetManager)

namespace {

// The parameters are copies because the caller's references may be gone when the answer arrives.
Task<> Send(HttpRequest request, Action<Json> success, Action<std::string> fail) {
    auto asking = AskServer(request);
    HttpAnswer answer = co_await asking;
    Json reply;
    if (answer.failure.empty()) {
        if (answer.body.empty())
            LogWarning("数据为空");
        else
            reply = ParseJson(answer.body);
        // A post has to bring back an object or nothing at all; a Get may also bring a list or a
        // single value.
        if (reply.is_discarded() || (request.body && !reply.is_null() && !reply.is_object()))
            answer.failure = "the answer can't be read";
    }
    if (answer.failure.empty()) {
        success(reply);
    } else {
        LogError(request.url + ": " + answer.failure);
        fail(answer.failure);
    }
}

}  // namespace

void NetManager::Created() { KeepAlive(object); }

void NetManager::Post(const std::string& url, const Json& body, const Action<Json>& success,
                      const Action<std::string>& fail) {
    // Broken UTF-8, say in a player's text, is replaced; by default dump would throw.
    std::string text = body.dump(-1, ' ', false, Json::error_handler_t::replace);
    LogInfo("请求地址:" + url);  // what is in it may name the player
    Send({url, text, {{"Content-Type", "application/json;charset=utf-8"}}, Timeout}, success, fail);
}

void NetManager::Get(const std::string& url, const Action<Json>& success, const Action<std::string>& fail) {
    Send({url, {}, {{"Content-Type", "application/json"}}, Timeout}, success, fail);
}

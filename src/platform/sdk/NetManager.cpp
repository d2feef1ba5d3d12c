/*
 * Sends texts as a JSON object to the publisher's server and hands the answer back through
 * callbacks. sendPostJson starts the coroutine Post, which builds the request, logs it with some
 * values masked, waits for the answer and sorts it into status 0, 1001 or 1002. Request sits on
 * top of that: it reads the reply's own status and data and calls either success or fail.
 */
#include "NetManager.h"

#include "KavoLogUtil.h"
#include "KavoSettings.h"
#include "engine/net/Http.h"

namespace KavoGameSDK_Core {
namespace {

// Without saves, tokens and the ids by which guests are known.
Json ForTheLog(const Json& json) {
    // A list or a bare value at the top is hidden whole; inside an object the keys decide, so uid
    // "7" beside level "3" is logged as "…" beside "3".
    if (!json.is_object()) return json.is_null() ? Json() : Json("…");
    Json shown = Json::object();
    for (auto& [key, value] : json.items()) {
        bool isSecret = key == "uid" || key == "data" || key == "token";
        shown[key] = value.is_object() ? ForTheLog(value) : isSecret ? Json("…") : value;
    }
    return shown;
}

// Tokens and saves travel encrypted, or not at all.
bool IsSafe(const std::string& url) {
    // For plain http the colon ends the host name, so a longer name that merely begins with
    // localhost doesn't pass.
    return url.starts_with("https://") || url.starts_with("http://127.0.0.1:") || url.starts_with("http://localhost:");
}

// Takes its arguments by value: it can go on after sendPostJson has returned, when references to
// the caller's texts may be dead.
Task<> Post(std::string path, Texts body, Texts headers, Action<NetManager::NetData> callBack) {
    HttpRequest request{KavoSettings::Instance().ServerUrl + "/" + path};
    request.patience = NetManager::Instance().patience;
    Json json = Json::object();
    for (auto& [key, value] : body) json[key] = value;
    // Invalid UTF-8 in a text is replaced, where the default handler would throw.
    request.body = json.dump(-1, ' ', false, Json::error_handler_t::replace);
    request.headers.emplace_back("Content-Type", "application/json");
    for (auto& [name, value] : headers) request.headers.emplace_back(name, value);
    KavoLogUtil::logI("doPostJson", request.url + " --->>> " + TextOf(ForTheLog(json)));

    HttpAnswer answer;
    if (IsSafe(request.url)) {
        auto asking = AskServer(request);
        answer = co_await asking;
    } else {
        answer.failure = "the server's address must begin with https://";
    }
    KavoLogUtil::logI(
        "doPostJson",
        path + " <<<--- " + (answer.failure.empty() ? TextOf(ForTheLog(ParseJson(answer.body))) : answer.failure));
    // Code 204 gives 1001, while 404 and 0 give 1002; 200 alone is a success.
    bool isRefused = answer.code == 0 || answer.code >= 400;
    if (answer.code == 200)
        callBack({0, answer.body, ""});
    else
        callBack({isRefused ? 1002 : 1001, "",
                  answer.failure.empty() ? "HTTP " + std::to_string(answer.code) : answer.failure,
                  answer.code == 401 || answer.code == 403});
}

}  // namespace

void NetManager::sendPostJson(const std::string& path, const Texts& body, const Texts& headers,
                              const Action<NetData>& callBack) {
    Post(path, body, headers, callBack);
}

void NetManager::Request(const std::string& path, const Texts& body, const Texts& headers,
                         std::vector<const char*> keys, const Action<Json>& success, const Action<KVErrorResp>& fail) {
    auto read = [=](const NetData& answer) {
        if (answer.status != 0) return fail({std::to_string(answer.status), answer.errMsg, answer.isRefusal});
        Json reply = ParseJson(answer.text);
        std::string status = TextAt(reply, "status");
        // A reply can come with code 200 and still say no in its own status field. That counts as
        // a refusal, whatever the field holds.
        if (!status.empty() && status != "200") return fail({status, TextAt(reply, "message"), true});
        Json data = status.empty() ? Json() : reply.value("data", Json());
        // Without a status the reply is unreadable. With one, and no keys asked for, data may be
        // missing, and success then gets a null.
        bool isWhole = !status.empty();
        for (auto* key : keys) isWhole = isWhole && data.is_object() && data.contains(key) && !data[key].is_null();
        if (!isWhole) return fail(KVErrorResp::Unreadable());
        success(data);
    };
    sendPostJson(path, body, headers, Always(read));
}

}  // namespace KavoGameSDK_Core

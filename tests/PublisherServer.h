/*
 * Answers HTTP requests in a test: it hands out tokens, checks signatures, stores saves, and can
 * be told to misbehave. A request first reaches Answer, which applies trouble or the Mishap set
 * for its path, and otherwise goes on to Serve, where the API itself is. A login there yields the
 * token by which later requests find their user. The maps of users and saves are shared between
 * requests and the test's own calls, under mMutex.
 */
#pragma once
// The publisher's server on this machine: it knows accounts, and keeps a save for each.

#include <atomic>
#include <map>
#include <mutex>
#include <optional>

#include "WebServer.h"
#include "engine/net/Json.h"
#include "engine/store/Digest.h"

class PublisherServer {
  public:
    using Json = engine::Json;

    static constexpr char kSalt[] = "saltsalt12";

    std::string Url() const { return mServer.url.substr(0, mServer.url.size() - 1); }
    std::vector<std::string> Requests() const { return mServer.Requests(); }
    // Depends on the uid alone, so a new login with the same uid finds the same save.
    static std::string UserOf(const std::string& uid) { return "user-" + engine::Md5Hex(uid); }
    static Json BodyOf(const std::string& request) {
        // The 4 skips the blank line before the body. With the last argument false, bad JSON gives
        // a discarded value instead of an exception.
        return Json::parse(request.substr(request.find("\r\n\r\n") + 4), nullptr, false);
    }

    // While it isn't empty, every request gets this reply.
    std::string trouble;

    // What befalls the requests to some paths.
    struct Mishap {
        const char* name;
        std::optional<std::string> reply;    // "": none comes; without one it is the right one
        bool isDone = false;                 // it does what is asked all the same
        std::chrono::milliseconds after{0};  // it takes so long
    };
    // The path is stored first, because Answer reads mMishap before mPath: whoever sees the new
    // mishap also sees its path. Only the pointers are kept, so both objects must outlive their
    // use, even by a request that is still asleep when Recover is called.
    void Suffer(const char* path, const Mishap* mishap) {
        mPath = path;
        mMishap = mishap;
    }
    void Recover() { mMishap = nullptr; }

    // Nobody is logged in any more.
    void ForgetTokens() {
        std::lock_guard lock(mMutex);
        mUsers.clear();
    }

    // What it keeps for that account, as it was sent.
    std::string SaveOf(const std::string& user) {
        std::lock_guard lock(mMutex);
        return engine::TextAt(mSaves[user], "data");
    }
    void PutSave(const std::string& user, const std::string& data) {
        std::lock_guard lock(mMutex);
        // Shares its counter with saveFile, so each later save has a higher time; the first gets
        // 1001.
        mSaves[user] = {{"data", data}, {"ver", ""}, {"last_time", std::to_string(++mTime)}};
    }

  private:
    static std::string Reply(int status, const Json& data, const std::string& message = "") {
        return WebServer::Reply(Json{{"status", status}, {"data", data}, {"message", message}}.dump());
    }
    static std::string Header(const std::string& request, const std::string& name) {
        size_t at = request.find("\r\n" + name + ": ");
        if (at == request.npos) return "";
        // The 4 stands for the line break before the name and the colon and space behind it.
        at += name.size() + 4;
        return request.substr(at, request.find("\r\n", at) - at);
    }

    std::string Answer(const std::string& request) {
        if (!trouble.empty()) return trouble;
        // Read once, so that a Recover during the sleep below cannot take the pointer away
        // halfway.
        const Mishap* mishap = mMishap;
        // Looks in the request's first line only; a path named in the body does not count. Part of
        // a path is enough to match.
        if (!mishap || request.substr(0, request.find('\r')).find(mPath) == request.npos) return Serve(request);
        std::this_thread::sleep_for(mishap->after);
        if (!mishap->reply) return Serve(request);
        // The request takes effect, but its true reply is dropped: a save is stored while the
        // client hears of a failure.
        if (mishap->isDone) Serve(request);
        return *mishap->reply;
    }

    std::string Serve(const std::string& request) {
        // Locked only here, after the sleep in Answer, so a delayed request does not hold up the
        // others.
        std::lock_guard lock(mMutex);
        Json body = BodyOf(request);
        // The space at the end makes the whole path match, not just its beginning.
        auto asks = [&](const char* path) { return request.starts_with(std::string("POST /api/") + path + " "); };
        auto text = [&](const char* key) { return engine::TextAt(body, key); };
        if (asks("v1.index/token")) {
            std::string user = UserOf(text("uid")), token = "token-" + std::to_string(++mLogins);
            mUsers[token] = user;
            return Reply(200, {{"token", token}, {"userid", user}, {"cur_time", 1}});
        }
        if (asks("v1.index/params")) {
            std::string user = text("user_id").empty() ? "" : "&user_id=" + text("user_id");
            // The order of the parts is fixed, user_id joins only when it isn't empty, and the
            // salt follows the version directly. Any difference changes the digest and gives 403.
            std::string signedText = "appid=" + Header(request, "X-KAVO-APP-ID") + "&platform=" + text("platform") +
                                     "&timestamp=" + text("timestamp") + user +
                                     "&version=" + Header(request, "X-KAVO-VERSION") + kSalt;
            if (engine::Md5Hex(signedText) != text("sign")) return Reply(403, {}, "bad sign");
            return Reply(200, {{"param", {{"InAppRate", 0}}}, {"information", ""}, {"email", ""}, {"qq", ""}});
        }
        // From here on a request needs a known token; the two above are answered without one.
        auto user = mUsers.find(Header(request, "X-KAVO-TOKEN"));
        if (user == mUsers.end()) return Reply(401, {}, "bad token");
        if (asks("v1.index/online") || asks("v1.user/ads")) return Reply(200, {});
        if (user->second != text("user_id")) return Reply(401, {}, "bad token");
        // For a user without a save this creates a null entry, which getFile turns into empty data
        // with time 0.
        auto& save = mSaves[user->second];
        if (asks("v1.user/saveFile")) {
            save = {{"data", text("data")}, {"ver", text("ver")}, {"last_time", std::to_string(++mTime)}};
            return Reply(200, {{"last_time", mTime}});
        }
        if (asks("v1.user/getFile"))
            return Reply(200, save.is_null() ? Json{{"data", ""}, {"ver", ""}, {"last_time", 0}} : save);
        if (!asks("v1.user/logout")) return WebServer::Reply("", "404 No");
        // Logout drops the save but leaves the token valid.
        save = nullptr;
        return Reply(200, {});
    }

    std::map<std::string, std::string> mUsers;  // by token
    std::map<std::string, Json> mSaves;
    int mLogins = 0, mTime = 1000;
    std::mutex mMutex;
    std::atomic<const char*> mPath = "";
    std::atomic<const Mishap*> mMishap = nullptr;
    // Declared last, so it is built after all that Answer uses and destroyed before it.
    WebServer mServer{[this](const std::string& request) { return Answer(request); }};
};

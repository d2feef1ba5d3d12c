#pragma once
// How the publisher's SDK talks to its server.

#include <chrono>

#include "Prelude.h"
#include "engine/net/Json.h"

namespace KavoGameSDK_Core {

using Texts = OrderedMap<std::string, std::string>;

struct KVErrorResp {
    std::string errCode;
    std::string errMsg;
    bool isRefusal = false;   // the server has understood, and says no
    bool isDeclined = false;  // the player was asked for an account, and gave none
    std::string Text() const { return "[code=" + errCode + ",msg=" + errMsg + "]"; }
    static KVErrorResp Unreadable() { return {"-3", "the answer can't be read"}; }
};

class NetManager : public Singleton<NetManager> {
  public:
    struct NetData {
        int status =
            0;  // 0: the server has answered; 1001: with a code other than 200; 1002: not at all, or it refuses
        std::string text;  // its answer
        std::string errMsg;
        bool isRefusal = false;  // by its code: it doesn't know the player's token any more
    };
    // The path is that below the server's address.
    void sendPostJson(const std::string& path, const Texts& body, const Texts& headers,
                      const Action<NetData>& callBack);
    // The same for whoever wants only the "data" of the answer. One that can't be read, or lacks one of these keys, is
    // a failure, too.
    void Request(const std::string& path, const Texts& body, const Texts& headers, std::vector<const char*> keys,
                 const Action<Json>& success, const Action<KVErrorResp>& fail);

    std::chrono::milliseconds patience = std::chrono::seconds(10);
};

}  // namespace KavoGameSDK_Core

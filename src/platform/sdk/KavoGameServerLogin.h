#pragma once
// Logs the player in to the publisher's server. It holds until the game ends.

#include "NetManager.h"

namespace KavoGameSDK_Core {

struct KVLoginResp {
    std::string userId;    // the server's own name for the player
    int64_t curTimes = 0;  // its time
};

struct KVLoginParam {
    std::string uid;  // the account's id; "": a guest, who is known by the device
    Action<KVLoginResp> success;
    Action<KVErrorResp> fail;

    // One callback gets the user id, or what went wrong.
    static KVLoginParam Of(const std::string& uid, const Action<bool, std::string>& callback);
};

class KavoGameServerLogin : public Singleton<KavoGameServerLogin> {
  public:
    void login(const KVLoginParam& param);
    void login(const std::string& uid, const Action<bool, std::string>& callback) {
        login(KVLoginParam::Of(uid, callback));
    }
    // The server has refused the token: it runs out, or holds for one phone at a time. The next request has a new one.
    void renewToken();
    bool isLogin() const { return isServerLogin; }
    std::string getUid();
    const std::string& getLoginUserId() const { return mUserId; }
    // What each request to the server carries. A login has no token yet.
    Texts getHeader(bool isLogin) const;

  private:
    void AskToken(const std::string& uid, const Action<Json>& success, const Action<KVErrorResp>& fail) const;

    std::string mUid, mUserId, mToken;
    std::string mTokenUid;  // whom the token was given to
    bool isServerLogin = false, isRenewing = false;
};

}  // namespace KavoGameSDK_Core

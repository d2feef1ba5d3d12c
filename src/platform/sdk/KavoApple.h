#pragma once
// Logs players in to the publisher's server with the account of their phone.

#include "KavoGameServerLogin.h"
#include "OutsideSdks.h"

namespace KavoGameSDK_Apple {

using KavoGameSDK_Core::KVLoginParam;

class KavoApple : public Singleton<KavoApple> {
  public:
    // Answers false only where there is no such account. Also finds out whether the last one still holds.
    void initSDK(const Action<bool>& action);
    void Update();  // each frame
    // Asks for the account, unless the last one holds. The id of `param` doesn't matter.
    void login(const KVLoginParam& param);
    void login(const Action<bool, std::string>& callback) { login(KVLoginParam::Of("", callback)); }
    bool isLoggedIn() const { return isLogin; }
    std::string getUserId() const;  // of the last account, "" when there is none

  private:
    void AppleLogin(const KVLoginParam& param);
    static void ServerLogin(const std::string& userId, const KVLoginParam& param);

    bool isLogin = false;
};

}  // namespace KavoGameSDK_Apple

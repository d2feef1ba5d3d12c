#pragma once
// Logs players in to the publisher's server with their account at a social network.

#include "KavoGameServerLogin.h"

namespace KavoGameSDK_Facebook {

using KavoGameSDK_Core::KVLoginParam;

class KavoFacebookLogin : public Singleton<KavoFacebookLogin> {
  public:
    void initSDK(const Action<bool>& action);
    // Asks for the account, unless the player is signed in to it. The id of `param` doesn't matter.
    void login(const KVLoginParam& param);
    void login(const Action<bool, std::string>& callback) { login(KVLoginParam::Of("", callback)); }
    bool isLoggedIn() const;
    std::string getUserId() const;  // "" while the player isn't signed in
};

}  // namespace KavoGameSDK_Facebook

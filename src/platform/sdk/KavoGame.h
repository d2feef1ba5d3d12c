#pragma once
// The publisher's SDK, as the game starts it and tells it of the player.

#include "core/CustomBehaviour.h"

namespace KavoGameSDK_Core {

class KavoCore : public Singleton<KavoCore> {
  public:
    // Asks no server. The host's timers call back a moment later: true, unless there is no host.
    void initSDK(CustomBehaviour* host, const std::string& appid, const Action<bool>& action);
    bool isInitSDK() const { return isInit; }
    const std::string& getAppid() const { return mAppId; }

  private:
    bool isInit = false;
    std::string mAppId;
};

class KavoGame : public Singleton<KavoGame> {
  public:
    void initSDK(CustomBehaviour* host, const std::string& appid, const Action<bool>& action);
    // The player is in the game, or has left it.
    void gameActive(bool isActive);
};

}  // namespace KavoGameSDK_Core

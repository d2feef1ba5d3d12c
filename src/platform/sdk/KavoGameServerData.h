#pragma once
// What the publisher's server keeps for a player who is logged in: a copy of the save, and how long they play. It also
// hands out parameters for everybody.

#include "NetManager.h"

namespace KavoGameSDK_Core {

struct KavoRequestDataBean {
    std::string Version;   // of the game that sent the save
    int64_t LastTime = 0;  // when it came, by the server's clock
};
struct KavoUploadDataBean {
    int64_t LastTime = 0;
};
struct KavoConfigResult {
    std::string Param;  // JSON
    std::string information, email, qq;
};

// Each is called back once, with its success or its failure.
struct KavoGameServerDataUploadListener {
    Action<KavoUploadDataBean> onUploadDataSuccess;
    Action<KVErrorResp> onUploadDataFailed;
};
struct KavoGameServerDataRequestListener {
    Action<std::string, KavoRequestDataBean> onRequestDataSuccess;
    Action<KVErrorResp> onRequestDataFailed;
};
struct KavoConfigsListener {
    Action<KavoConfigResult> onSuccess;
    Action<KVErrorResp> onFailed;
};

class KavoGameServerData : public Singleton<KavoGameServerData> {
  public:
    void uploadGameData(const std::string& data, const KavoGameServerDataUploadListener& listener);
    void requestGameData(const KavoGameServerDataRequestListener& listener);
    void deleteGameData(const Action<bool, std::string>& callback);  // the player stays logged in
    // Reports how long the player was there. Before the login the time only adds up.
    void gameActive(bool isActive);
    void getConfigs(const std::string& platform, const std::string& userId, const KavoConfigsListener& listener);

  private:
    void userOnline(int64_t seconds);

    bool isRefresh = true;  // the next return begins a new stretch of play
    int64_t inAppTime = 0;  // when this one began, in seconds since 1970; 0: none has yet
};

}  // namespace KavoGameSDK_Core

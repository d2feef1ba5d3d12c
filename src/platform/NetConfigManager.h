#pragma once
// Named values that the game's own server hands out. What it doesn't name stands in the settings.

#include "Prelude.h"
#include "core/Utils/Time.h"
#include "engine/net/Json.h"
#include "engine/object/Component.h"

class NetConfigManager : public Component, public SingleComponent<NetConfigManager> {
  public:
    void Created() override;
    void Init();  // asks the server, if there is one

    // The players' group.
    std::string GetQQKey() const;
    std::string GetQQNum() const;

    bool IsLotteryActiveOpen() const { return mIsLotteryActiveOpen; }
    std::string GetLotteryActiveTime() const;  // "2023年06月16日-2023年06月22日"
    void OnNetConfigLoaded();

  private:
    Task<> LoadConfig();
    std::string Text(const char* key, const std::string& missing) const;

    Json mNetConfig = Json::object();
    bool mIsLotteryActiveOpen = false;
    Utils::DateTime mStartTime{}, mEndTime{};  // by the clocks of UTC+8
};

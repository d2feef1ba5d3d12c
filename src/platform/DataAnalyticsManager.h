#pragma once
// Reports what happens in the game, so that its makers see where players get stuck.

#include "game.h"

enum class DataGameInitSetp {
    SDKInit = 1,
    FinsihedLoadRes = 3,
    LoadStaticData = 4,
    Login = 5,
    LoadSaveData = 7,
    InitUserData = 8,
    EnterMain = 10
};
ENUM_NAMES(DataGameInitSetp, SDKInit, FinsihedLoadRes, LoadStaticData, Login, LoadSaveData, InitUserData, EnterMain)

namespace DataAnalyticsManager {

void OnGameInit(DataGameInitSetp step, int64_t duration);  // milliseconds
void OnLoginEvent();
void OnRewardVideoButtonClick(const std::string& adPosition);
void TaskMainThread(const std::string& taskID, const std::string& description);  // a main task is done

}  // namespace DataAnalyticsManager

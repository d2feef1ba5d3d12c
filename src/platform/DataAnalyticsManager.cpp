#include "DataAnalyticsManager.h"

namespace DataAnalyticsManager {

void OnGameInit(DataGameInitSetp step, int64_t duration) {
    LogInfo(fmt::format("wendal_game_init: initid {}, initname {}, duration {}", int(step), EnumName(step), duration));
}

void OnLoginEvent() { LogInfo("login"); }

void OnRewardVideoButtonClick(const std::string& adPosition) {
    LogInfo(fmt::format("wendal_game_button_click: ad_position {}", adPosition));
}

void TaskMainThread(const std::string& taskID, const std::string& description) {
    LogInfo(fmt::format("wendal_game_task: task_id {}, task_name {}", taskID, description));
}

}  // namespace DataAnalyticsManager

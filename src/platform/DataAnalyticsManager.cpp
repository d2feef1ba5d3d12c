#include "DataAnalyticsManager.h"

namespace DataAnalyticsManager {

void OnGameInit(DataGameInitSetp step, int64_t duration) {
    LogInfo(fmt::format("wendal_game_init: initid {}, initname {}, duration {}", int(step), EnumName(step), duration));
}

void OnLoginEvent() { LogInfo("login"); }

}  // namespace DataAnalyticsManager

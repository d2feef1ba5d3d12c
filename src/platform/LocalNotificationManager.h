#pragma once
// Notes that the phone shows while the game is closed. The game has none to send so far, and asks for no permission.

#include "Prelude.h"
#include "engine/object/Component.h"

class LocalNotificationManager : public Component, public SingleComponent<LocalNotificationManager> {
  public:
    void Created() override;
    void RequestNotificationPermission() { LogInfo("请求权限"); }
    bool IsHasPermission() const { return false; }
    bool IsRequestedPermission() const { return true; }
    bool IsHasScheduled() const { return false; }
    void ScheduleDailyNotification(const std::string&, const std::string&, int, int) {}  // title, text, hour, minute
    void ScheduleDefaultNotification() {}
    void ClearAllNotification() {}
};

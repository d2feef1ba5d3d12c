#pragma once
// A player's record whose reports can be read.

#include "model/PlayerTest.h"
#include "platform/SDKManager.h"

class ReportListener : public SDKManager {
  public:
    void ReportEvent(const std::string& eventName, const EventData& data) override;
    std::vector<std::string> reports;
};

class ReportedGame : public PlayerTest {
  protected:
    ReportedGame();
    // Those since the last call: "name {values}".
    std::vector<std::string> Reports() { return std::exchange(listener->reports, {}); }

  private:
    ReportListener* listener;
};

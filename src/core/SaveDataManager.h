#pragma once
// Says when it is time to save: every minute, and whenever the player leaves the game. Tells them if that fails.

#include "CustomBehaviour.h"
#include "MessageManager.h"

class SaveDataManager : public CustomBehaviour, public IMessageHandler {
  public:
    void Created() override;
    void Started() override;
    void SaveGameData();
    void MessageCallbackHandler(const std::string& route, const Value& msg) override;

  private:
    bool mPlaysUnsaved = false;  // the player knows, and goes on
};

#pragma once
// Says when it is time to save: every minute, and whenever the player leaves the game. Tells them if that fails.

#include "CustomBehaviour.h"

class SaveDataManager : public CustomBehaviour {
  public:
    void Created() override;
    void Started() override;
    void SaveGameData();

  private:
    bool mPlaysUnsaved = false;  // the player knows, and goes on
};

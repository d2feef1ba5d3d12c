#pragma once
// The game plays alone: no server, no account, no copy of the save.

#include "SDKInterface.h"

class SDKInterfaceDefault : public SDKInterface {
  public:
    Task<> Init() override { co_await NextFrame(); }
    // There is nothing to delete, so nothing is left.
    void DeleteGameData(const Action<bool>& callback) override { callback(true); }
};

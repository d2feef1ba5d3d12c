#pragma once
// The platform's services. Without a platform there is nothing to wait for and no copy of the save in a cloud.

#include "core/CustomBehaviour.h"

class SDKManager : public CustomBehaviour, public SingleComponent<SDKManager> {
  public:
    void Created() override;
    engine::Task<> Init();
    // Replaces the player's record by a newer copy from the cloud.
    engine::Task<> ExecRequestGameData();
};

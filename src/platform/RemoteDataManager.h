#pragma once
// Keeps a copy of the save in the cloud.

#include "core/CustomBehaviour.h"

class RemoteDataManager : public CustomBehaviour, public SingleComponent<RemoteDataManager> {
  public:
    void Created() override;
    void Init() {}
    void TakeOverAccount();
};

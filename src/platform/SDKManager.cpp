#include "SDKManager.h"

#include "engine/Engine.h"
#include "engine/object/Register.h"

COMPONENT(SDKManager)

void SDKManager::Created() { KeepAlive(object); }
Task<> SDKManager::Init() { co_return; }
Task<> SDKManager::ExecRequestGameData() { co_return; }

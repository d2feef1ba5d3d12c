#include "RemoteDataManager.h"

#include "engine/Engine.h"
#include "engine/object/Register.h"

COMPONENT(RemoteDataManager)

void RemoteDataManager::Created() { KeepAlive(object); }

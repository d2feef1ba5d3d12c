/*
 * Registers the component and has its object kept alive once created.
 */
#include "LocalNotificationManager.h"

#include "engine/Engine.h"
#include "engine/object/Register.h"

COMPONENT(LocalNotificationManager)

void LocalNotificationManager::Created() { KeepAlive(object); }

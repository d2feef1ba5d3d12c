/*
 * Registers the guide component and accepts both commands without acting on them.
 */
#include "GuideManager.h"

#include "engine/object/Register.h"

COMPONENT(GuideManager)

void GuideManager::TriggerCommand(GuideCommand) {}
void GuideManager::FinishedCommand(GuideCommand) {}

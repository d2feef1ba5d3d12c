#include "BattleManager.h"

#include "core/Constant.h"
#include "core/SceneHelper.h"

void BattleManager::OpenBattleScene() { SceneHelper::Instance().LoadSceneAsync(Constant::MainScene); }

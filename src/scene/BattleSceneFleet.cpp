#include "BattleScene.h"

void BattleScene::InitFleet() {}
void BattleScene::RefreshFleet() {}

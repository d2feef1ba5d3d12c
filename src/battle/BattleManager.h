#pragma once
// The session in which the ship sails and fights.

#include "game.h"

class BattleManager : public Singleton<BattleManager> {
  public:
    void OpenBattleScene();
};

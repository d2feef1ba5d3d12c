#pragma once
// The configuration tables, read once while the game starts.

#include "game.h"

class StaticDataInterface : public Singleton<StaticDataInterface> {
  public:
    void Init();
};

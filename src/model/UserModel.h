#pragma once
// The player's record.

#include "game.h"

class UserModel : public Singleton<UserModel> {
  public:
    void Init() {}
};

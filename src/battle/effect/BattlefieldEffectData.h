#pragma once
// A skill that belongs to the battlefield itself.

#include "battle/object/BattleTypes.h"

struct BattlefieldEffectData {
    BattleObjectCampType mCampType = BattleObjectCampType::PLAYER;  // on whose side it acts
    std::string mSkill;
};

#pragma once
// One hit: made by the attacker, carried by a shot, taken by whom it meets.

#include "battle/object/BattleTypes.h"

class BattleUnitObjectData;

struct BattleHurtData {
    std::shared_ptr<BattleUnitObjectData> mAttacker;
    // What each unit takes off it (armour, reduction) is off for the next one that the same hit meets.
    float mDamage = 0;
    bool mIsCrit = false;
    AttackType mAttackType = AttackType::NONE;
    bool mPrintDamage = true;  // the number shows above the unit
};

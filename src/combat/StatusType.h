#pragma once

#include "Prelude.h"

namespace TQ::Combat {

// What a buff can keep its unit from, or grant it.
enum class StatusType {
    None = 0,
    MoveForbid = 2,
    SkillForbid = 4,
    AttackForbid = 8,
    TurnAroundForbid = 16,
    ImmuneDamage = 32,
    BlinkForbid = 64,
    FroceBody = 128,
    LockAnimation = 256,
    Stun = 512
};
ENUM_NAMES(StatusType, None, MoveForbid, SkillForbid, AttackForbid, TurnAroundForbid, ImmuneDamage, BlinkForbid,
           FroceBody, LockAnimation, Stun)

}  // namespace TQ::Combat

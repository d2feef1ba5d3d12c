#pragma once
// A unit's numbers. Each is made of five parts: ((Base + Add) × Pct + FinalAdd) × FinalPct.

#include "Prelude.h"

namespace TQ::Combat {

// Its name, that of its parts, and its number; the parts have ten times that, and 1 to 5.
#define COMBAT_ATTRIBUTES(X)                      \
    X(MaxHP, MaxHP, 1001)                         \
    X(AttackPower, AttackPower, 1002)             \
    X(CritProbability, CritProbability, 1003)     \
    X(MoveSpeed, MoveSpeed, 1004)                 \
    X(AttackSpeed, AttackSpeed, 1005)             \
    X(CritMultiplier, CritMultiplier, 1006)       \
    X(Momentum, Momentum, 1007)                   \
    X(MissPR, MissPR, 1008)                       \
    X(FallPR, FallPR, 1009)                       \
    X(StandUpPR, StandUpPR, 1010)                 \
    X(NormalAttackDamage, NormalAttack, 1011)     \
    X(HeavyAttackDamage, HeavyAttackDamage, 1012) \
    X(Defense, Defense, 1013)                     \
    X(JumpAttackDamage, JumpAttackDamage, 1014)   \
    X(SkillDamage, SkillDamage, 1015)             \
    X(SkillResist, SkillResist, 1016)             \
    X(ImmuneFillNum, ImmuneFillNum, 1017)         \
    X(RepelLen, RepelLen, 1018)

#define WITH_PARTS(name, part, key)                                                            \
    name = key, part##Base = key * 10 + 1, part##Add = key * 10 + 2, part##Pct = key * 10 + 3, \
    part##FinalAdd = key * 10 + 4, part##FinalPct = key * 10 + 5,
enum class AttributeType : int32_t { Hp = 1000, COMBAT_ATTRIBUTES(WITH_PARTS) };
#undef WITH_PARTS

EnumList<AttributeType> EnumEntries(AttributeType);

}  // namespace TQ::Combat

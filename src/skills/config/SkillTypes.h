#pragma once
// What the files of all skills speak of, whichever fight plays them.

#include <string_view>

#include "Prelude.h"

// From one to the other, in degrees or units.
struct Range {
    float Start = 0, End = 0;
    bool ContainValue(float value) const { return Start <= value && value <= End; }
    float Draw() const;
    FIELDS(Start, End)
};

// As two numbers: "10 30".
bool ParseText(std::string_view text, Range& out);

// Which things are drawn before which.
enum class BattleObjectHierarchyType { DEFAULT = 1, TOP_LAYER, BOTTOM_LAYER, COMMON_UNIT };
ENUM_NAMES(BattleObjectHierarchyType, DEFAULT, TOP_LAYER, BOTTOM_LAYER, COMMON_UNIT)

// What can happen to a unit. Skills and effects name the one that sets them off.
enum class EventTriggerBaseType {
    None,
    ActiveUseAce,
    LineAttackStart,
    LineAttackEnd,
    LineAttackHurt,
    LineAttackMove,
    OnHurt,
    Dead,
    Always,
    Kill,
    GetItem,
    ActiveUseSkill,
    BattleStart,
    Attack,
    SelfDead,
    EnemyDead,
    CommonDead,
    Crit,
    NotCrit,
    Hit,
    Key,
    SkillStart
};
ENUM_NAMES(EventTriggerBaseType, None, ActiveUseAce, LineAttackStart, LineAttackEnd, LineAttackHurt, LineAttackMove,
           OnHurt, Dead, Always, Kill, GetItem, ActiveUseSkill, BattleStart, Attack, SelfDead, EnemyDead, CommonDead,
           Crit, NotCrit, Hit, Key, SkillStart)

// Whom a skill is used on when the game does it for the player.
enum class AutoUseSkillTargetType { None, NoNeed, NearestEnemy, AroundShip };
ENUM_NAMES(AutoUseSkillTargetType, None, NoNeed, NearestEnemy, AroundShip)

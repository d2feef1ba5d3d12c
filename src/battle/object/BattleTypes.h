#pragma once
// What the things of a fight are called and sorted by, and the few sums on directions that all of them need.

#include <cmath>

#include "Prelude.h"
#include "skills/config/SkillTypes.h"

enum class BattleBaseObjectType { UNIT = 1, BULLET, EFFECT, PARTICLE = 5 };
enum class BattleObjectCampType { PLAYER = 1, ENEMY, NONE };
enum class BattleUnitType { NONE = 1, COMMON, INTRUDER, TURRET, BUILD, CREW };
enum class BattleUnitState { IDLE = 1, LINE_ATTACK, ONHURT, DEAD, HIT_FLY };

enum class BattleObjectDirectionType { NONE, UP, DOWN, LEFT, RIGHT };
ENUM_NAMES(BattleObjectDirectionType, NONE, UP, DOWN, LEFT, RIGHT)

enum class BattleBodyType { None, Point, Circular, Square, Rectangle };
ENUM_NAMES(BattleBodyType, None, Point, Circular, Square, Rectangle)

// How a value grows with each level above the first.
enum class FormulaType { None, Addition, Multiplication };
ENUM_NAMES(FormulaType, None, Addition, Multiplication)

enum class AttackType { NONE, PHYSICS, MAGIC, TRUTH };
ENUM_NAMES(AttackType, NONE, PHYSICS, MAGIC, TRUTH)

inline BattleObjectCampType GetEnemyCampType(BattleObjectCampType camp) {
    return camp == BattleObjectCampType::PLAYER ? BattleObjectCampType::ENEMY : BattleObjectCampType::PLAYER;
}

constexpr float kRadians = 0.017453292f;  // in a degree

// The direction from one place to another in degrees, above 0 and up to 360; 90 is up.
inline float Heading(Vec2 from, Vec2 to) {
    float angle = std::atan2(to.y - from.y, to.x - from.x) / kRadians;
    return angle > 0 ? angle : angle + 360;
}
// So far in that direction.
inline Vec2 Along(float degrees, float distance) {
    return {std::cos(degrees * kRadians) * distance, std::sin(degrees * kRadians) * distance};
}
inline float Distance(Vec2 a, Vec2 b) { return (a - b).Length(); }

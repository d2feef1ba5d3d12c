#pragma once
// What a skill, a job or an event is told about why it begins. Nobody fills in all of it.

#include <memory>
#include <optional>
#include <string>

#include "battle/object/BattleTypes.h"

class BattleBaseObjectData;
class BattleUnitObjectData;

struct TriggerData {
    std::optional<float> MoveDir;  // degrees
    std::optional<Vec2> TargetPos;
    std::optional<Vec2> MoveTargetPos;  // where the shot shall land
    std::shared_ptr<BattleUnitObjectData> TargetEnemy;
    std::shared_ptr<BattleUnitObjectData> Creater;  // who gets the credit
    std::shared_ptr<BattleBaseObjectData> Trigger;  // the shot that caused it
    std::optional<float> ForceDir;                  // degrees
    std::string Key;
    AttackType mAttackType = AttackType::NONE;
};

/*
 * Holds the data from which AIComponent chooses. A UnitAIDataConfig has a list of behaviors, and
 * each of these has conditions, a priority and a weight. Conditions are shared and const, so they
 * keep no state of their own: all they judge comes from the mind handed to IsTrue.
 */
#pragma once
// What a unit may do by its own mind, and when.

#include <memory>
#include <vector>

#include "StatusType.h"
#include "core/helpers/MathHelper.h"

struct SkillDataObject;

namespace TQ::Combat {

class AIComponent;
struct BehaviorBase;

struct AIConditionBase {
    virtual ~AIConditionBase() = default;
    virtual bool IsTrue(AIComponent& mind) const = 0;
};

struct AICondition_TargetNull : AIConditionBase {
    bool IsTrue(AIComponent& mind) const override;
    bool IsNull = true;
    FIELDS(IsNull)
};

// From border to border.
struct AICondition_TargetDist : AIConditionBase {
    bool IsTrue(AIComponent& mind) const override;
    float Dist = 4;
    ::JudgeType JudgeType = ::JudgeType::LTE;
    FIELDS(Dist, JudgeType)
};

// To the middle of the nearest enemy.
struct AICondition_EnnemyDist : AIConditionBase {
    bool IsTrue(AIComponent& mind) const override;
    float Dist = 4;
    ::JudgeType JudgeType = ::JudgeType::LTE;
    FIELDS(Dist, JudgeType)
};

// Move and Custom play their BehaviorBase, the others but None use a skill of the unit.
enum class AIBehaviorType {
    None = 0,
    Move = 1,
    NormalAttack = 4,
    AutoReleaseSkill = 8,
    ReleaseSkill = 16,
    Custom = 1024
};
ENUM_NAMES(AIBehaviorType, None, Move, NormalAttack, AutoReleaseSkill, ReleaseSkill, Custom)

struct AIBehaviorConfig {
    bool CheckAll = true;  // all conditions, or any of them; without any it always holds
    std::vector<std::shared_ptr<const AIConditionBase>> AIConditionList;
    // The higher number goes first; RandomWeights counts only among behaviors of the same
    // priority.
    int Priority = 10;
    int RandomWeights = 10;
    Combat::AIBehaviorType AIBehaviorType = Combat::AIBehaviorType::None;
    // Compared by pointer with the skills of the unit, and only for ReleaseSkill.
    std::shared_ptr<const SkillDataObject> SkillData;
    std::shared_ptr<const Combat::BehaviorBase> BehaviorBase;
    FIELDS(CheckAll, AIConditionList, Priority, RandomWeights, AIBehaviorType, SkillData, BehaviorBase)

    bool IsTrue(AIComponent& mind) const;
};

enum class PatrolType { None, Auto, MarkPath };
ENUM_NAMES(PatrolType, None, Auto, MarkPath)

struct UnitAIDataConfig {
    // When false, Setup leaves the unit without a mind and doesn't apply FrobidType either.
    bool Enable = false;
    std::vector<StatusType> FrobidType;  // what it has for good
    Combat::PatrolType PatrolType = Combat::PatrolType::Auto;
    bool IsActiveAttack = true;
    // Below 0 means no limit. WarningRange is for finding a target, OutOfRange for losing it.
    float WarningRange = -1, OutOfRange = -1;
    bool CustomAIBehavior = false;
    std::vector<AIBehaviorConfig> AIBehaviorConfigList;
    FIELDS(Enable, FrobidType, PatrolType, IsActiveAttack, WarningRange, OutOfRange, CustomAIBehavior,
           AIBehaviorConfigList)
};

}  // namespace TQ::Combat

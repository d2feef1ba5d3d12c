#pragma once
// A buff as its designer writes it: what it changes about a unit, for how long, and what it does meanwhile.

#include "AttributeType.h"
#include "EventData.h"
#include "StatusType.h"
#include "core/helpers/MathHelper.h"
#include "skills/config/EffectConfig.h"

namespace TQ::Combat {

class BuffAbilityEntity;
class BuffExpandAbilityEntity;
class UnitEntity;

struct AttributeModify {
    AttributeType NumericType = AttributeType::Hp;
    ::OperatorType OperatorType = ::OperatorType::Increase;  // or Reduce
    int32_t Value = 0;
    FIELDS(NumericType, OperatorType, Value)
};

// A number for formulas, and how it grows with each level above the first.
struct SkillParameter {
    std::string Note;
    float Value = 0, Grow = 0;
    FIELDS(Note, Value, Grow)
};

// What a buff does that no list of actions can say: a record of its own kind names the entity that does it.
struct BuffExpandAbilityConfigBase {
    virtual ~BuffExpandAbilityConfigBase() = default;
    virtual BuffExpandAbilityEntity& CreateExecution(UnitEntity& owner) const = 0;

    float mTriggerIntervalTime = 0;  // between two reactions to events
    FIELDS(mTriggerIntervalTime)
};

struct BuffDataObject : Asset {
    std::string Id, Name, Description;
    float DefaultContinueTime = -1;  // up to 0: until somebody takes it away
    bool IsEnableHeap = false;       // for those who give it; each is a buff of its own
    int MaxHeapCount = 5;
    std::vector<SkillParameter> ParameterList;
    std::vector<std::shared_ptr<const BuffDataObject>> ChildBuffList;
    std::vector<AttributeModify> AttributeModifyList;
    std::vector<Combat::StatusType> StatusType;  // "MoveForbid;AttackForbid"
    EffectConfig TargetEffect;
    std::vector<EventData> EventDataList;
    std::vector<std::shared_ptr<const BuffExpandAbilityConfigBase>> BuffExpandAbilityList;

    FIELDS(Id, Name, Description, DefaultContinueTime, IsEnableHeap, MaxHeapCount, ParameterList, ChildBuffList,
           AttributeModifyList, StatusType, TargetEffect, EventDataList, BuffExpandAbilityList)
};

}  // namespace TQ::Combat

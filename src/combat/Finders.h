#pragma once
// How actions say on whom, where and in which direction: files hold these, and ExecData answers them.

#include <memory>
#include <vector>

#include "Prelude.h"
#include "skills/config/EffectConfig.h"

namespace TQ::Combat {

class UnitEntity;

enum class BehaviorSelectUnitType { ExcutorUnit, TargetUnit };
ENUM_NAMES(BehaviorSelectUnitType, ExcutorUnit, TargetUnit)
enum class SkillReleaseSelectUnitType { ReleaseUnit, AttackedUnit };
ENUM_NAMES(SkillReleaseSelectUnitType, ReleaseUnit, AttackedUnit)
enum class BuffSelectUnitType { BindUnit, TriggerUnit };
ENUM_NAMES(BuffSelectUnitType, BindUnit, TriggerUnit)

// Which of the two counts depends on what the list of actions belongs to.
struct UnitFinder {
    BehaviorSelectUnitType mBehaviorSelectUnitType = BehaviorSelectUnitType::ExcutorUnit;
    SkillReleaseSelectUnitType mSkillReleaseSelectUnitType = SkillReleaseSelectUnitType::ReleaseUnit;
    BuffSelectUnitType mBuffSelectUnitType = BuffSelectUnitType::BindUnit;
    Ref<UnitEntity> mSpecifyUnit;  // set by code, and then it is this one
    FIELDS(mBehaviorSelectUnitType, mSkillReleaseSelectUnitType, mBuffSelectUnitType)
};

// The other one of the two: for what is meant for somebody else.
inline UnitFinder OtherUnit() {
    return {BehaviorSelectUnitType::TargetUnit, SkillReleaseSelectUnitType::AttackedUnit,
            BuffSelectUnitType::TriggerUnit, nullptr};
}

struct PositionFinder;

enum class DirectionType { InputDirection, UnitDirection, TwoDotDirection };
ENUM_NAMES(DirectionType, InputDirection, UnitDirection, TwoDotDirection)

// Headings in degrees: 0 is up, 90 is left.
struct DirectionFinder {
    DirectionType mDirectionType = DirectionType::InputDirection;  // from the unit towards the point that was given
    UnitFinder mUnitFinder;
    std::shared_ptr<const PositionFinder> mPositionFinderStart, mPositionFinderEnd;
    float mAngelOffset = 0;
    FIELDS(mDirectionType, mUnitFinder, mPositionFinderStart, mPositionFinderEnd, mAngelOffset)
};

struct OffsetPositionFinder {
    bool Enable = false;
    DirectionFinder mOffsetDirectionFinder;
    float mOffsetLength = 0;
    FIELDS(Enable, mOffsetDirectionFinder, mOffsetLength)
};

enum class PositionFinderType { Custom, Input, UnitPosition };
ENUM_NAMES(PositionFinderType, Custom, Input, UnitPosition)

struct PositionFinder {
    PositionFinderType mPositionFinderType = PositionFinderType::Custom;
    Vec2 mCustomPosition;
    UnitFinder mUnitFinder;
    ViewPointType mViewPointType = ViewPointType::Body;
    OffsetPositionFinder mOffsetPositionFinder;
    FIELDS(mPositionFinderType, mCustomPosition, mUnitFinder, mViewPointType, mOffsetPositionFinder)
};

enum class NumberValueType { ConstantNumber, BuiltInFormula };
ENUM_NAMES(NumberValueType, ConstantNumber, BuiltInFormula)
enum class BuiltInFormulaType { S1, S1XAttack, B1XAttack, S1XMaxHp, B1XMaxHp };
ENUM_NAMES(BuiltInFormulaType, S1, S1XAttack, B1XAttack, S1XMaxHp, B1XMaxHp)

struct NumberValue {
    Combat::NumberValueType NumberValueType = Combat::NumberValueType::ConstantNumber;
    float ConstantNumber = 0;
    // B1XMaxHp: the buff's first parameter × the attacker's MaxHP. The others are 0.
    Combat::BuiltInFormulaType BuiltInFormulaType = Combat::BuiltInFormulaType::S1;
    std::vector<float> FormulaParameterList;
    FIELDS(NumberValueType, ConstantNumber, BuiltInFormulaType, FormulaParameterList)
};

enum class DamageRangeType { Single, Circle, Sector };
ENUM_NAMES(DamageRangeType, Single, Circle, Sector)

// Whom a hit reaches.
struct DamageRangeConfig {
    DamageRangeType mDamageRangeType = DamageRangeType::Single;
    float mMinRange = 0, mMaxRange = 0;
    DirectionFinder mAttackDirectionConfig;
    float mAngel = 0;  // of the whole sector
    EffectConfig mAttackedPointEffect, mAttackedUnitEffect;
    FIELDS(mDamageRangeType, mMinRange, mMaxRange, mAttackDirectionConfig, mAngel, mAttackedPointEffect,
           mAttackedUnitEffect)
};

}  // namespace TQ::Combat

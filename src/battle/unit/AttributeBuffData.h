#pragma once
// What a skill does to attributes: of whom, which, how much, and for how long.

#include "StaticData/AttributeType.h"
#include "battle/object/BattleTypes.h"
#include "engine/object/Prefab.h"

enum class EffectTargetType {
    Self = 1,
    OneRandomTeammate,
    AllTeammate,
    AllTeammateInRange,
    HeaviestInjuryTeammate,
    Ship,
    AllTurret,
    HitUnit,
    RandomOneTurret
};
ENUM_NAMES(EffectTargetType, Self, OneRandomTeammate, AllTeammate, AllTeammateInRange, HeaviestInjuryTeammate, Ship,
           AllTurret, HitUnit, RandomOneTurret)

struct AttributeBuffData {
    EffectTargetType mEffectTargetType = EffectTargetType::Self;
    float mEffectTargetRange = 0;

    // Hp heals, Force pushes.
    AttributeType mAttributeType = AttributeType::Attack;
    float mAttributeValue = 0;
    FormulaType mLevelChangeFormulaType = FormulaType::None;
    float mLevelChangeValue = 0;
    // The value is a share of this attribute of the creator, or of the target.
    bool mIsSpecialAttributeValue = false, mIsUseTargetAttributeValue = false;
    AttributeType mSpecialAttributeType = AttributeType::Attack;

    bool mIsBuff = false;  // ends after its duration; otherwise it stays
    float mDuration = -1;
    std::string mUniquenessId;
    int mCanStackableNum = 1;
    bool mIsBeneficial = false;

    float mForcePower = 0;
    float mForceDir = 0;  // -1: from the shot that caused it; otherwise the way it flew
    float mForceDuration = 0;

    std::shared_ptr<const Prefab> mEffectRes;  // shown on each target, as long as its buff lasts
    float mEffectResTimer = 0;                 // after so long
    float mEffectResScale = 1;

    float Value(int level) const;

    FIELDS(mEffectTargetType, mEffectTargetRange, mAttributeType, mAttributeValue, mLevelChangeFormulaType,
           mLevelChangeValue, mIsSpecialAttributeValue, mIsUseTargetAttributeValue, mSpecialAttributeType, mIsBuff,
           mDuration, mUniquenessId, mCanStackableNum, mIsBeneficial, mForcePower, mForceDir, mForceDuration,
           mEffectRes, mEffectResTimer, mEffectResScale)
};

/*
 * Holds what a kind of unit or a piece of equipment starts from, as records whose members are
 * listed in FIELDS. UnitEntity::Init keeps a UnitDataObject and builds the unit's normal attack,
 * skills and buffs from it, in that order. The records are shared as const, so what changes during
 * a fight has to live in the unit and its components.
 */
#pragma once
// Units and their equipment as designers write them.

#include "AIData.h"
#include "AttributeType.h"
#include "engine/object/Prefab.h"

// Lives in the global namespace, unlike BuffDataObject below. The pointers here need only the
// name.
struct SkillDataObject;

namespace TQ::Combat {

struct BuffDataObject;

// Also used by UnitViewBase for the changes it sets on a single unit after Init.
struct AttributeValue {
    // The namespace is spelled out because the member has the same name as its type and hides it
    // inside the struct.
    Combat::AttributeType AttributeType = Combat::AttributeType::Hp;
    int32_t Value = 0;
    FIELDS(AttributeType, Value)
};

struct UnitDataObject : Asset {
    std::string Id, Name;
    std::shared_ptr<const Prefab> UnitMode;  // its figure
    float UnitModeScale = 1;
    // Only parts called Base. A file's come after these, and the last of a kind counts.
    std::vector<AttributeValue> mUnitAttributeList = {
        {AttributeType::MaxHPBase, 100},         {AttributeType::AttackPowerBase, 10},
        {AttributeType::MoveSpeedBase, 5},       {AttributeType::AttackSpeedBase, 10},
        {AttributeType::CritProbabilityBase, 5}, {AttributeType::CritMultiplierBase, 50}};
    bool IsHideHp = false;
    std::shared_ptr<const SkillDataObject> DefaultNormalAttack;
    std::vector<std::shared_ptr<const SkillDataObject>> SkillList;
    std::vector<std::shared_ptr<const BuffDataObject>> BuffList;
    UnitAIDataConfig AIData;

    FIELDS(Id, Name, UnitMode, UnitModeScale, mUnitAttributeList, IsHideHp, DefaultNormalAttack, SkillList, BuffList,
           AIData)
};

struct PropDataObject : Asset {
    std::string Id, Name, Description;
    std::shared_ptr<const Picture> Icon;
    std::shared_ptr<const Prefab> BattleModel;
    int32_t SellPrice = 1, StrengthGold = 1, RequireRank = 1, UnLockRank = 1;
    int32_t HP = 100, Attack = 1, CritRate = 1, CritDamage = 1, MoveSpeed = 1, CoolDownSpeed = 1;
    int32_t MinAttackRange = 1, MaxAttackRange = 1;
    std::vector<std::shared_ptr<const SkillDataObject>> SkillList;
    std::vector<std::shared_ptr<const BuffDataObject>> BuffList;

    FIELDS(Id, Name, Description, Icon, BattleModel, SellPrice, StrengthGold, RequireRank, UnLockRank, HP, Attack,
           CritRate, CritDamage, MoveSpeed, CoolDownSpeed, MinAttackRange, MaxAttackRange, SkillList, BuffList)
};

}  // namespace TQ::Combat

/*
 * Keeps the names and numbers of the attributes in one macro list, ATTRIBUTES, which is expanded
 * wherever something has to be made for each of them. Here the expansion makes the enumerators;
 * EnumEntries, in the source file, makes the table of their names from the same list, so an
 * attribute added to the list turns up in both. Each expansion defines its own ATTRIBUTE macro
 * just before and drops it right after. AttributeMap then holds one float under any of these keys,
 * be it a whole attribute or a single part.
 */
#pragma once
// Everything about a unit, a gun or the ship that upgrades can change. Each attribute is made of five parts, which have
// numbers of their own: MaxHp is 201, MaxHpPct 20103. Its value is ((Base + Add) * (1 + Pct) + FinalAdd) * (1 +
// FinalPct).

#include "Prelude.h"

// clang-format off
#define ATTRIBUTES(_)                                                                                                \
    _(Attack, 101) _(HealingPower, 102) _(MaxHp, 201) _(Hp, 202) _(AttackSpeed, 203) _(MagicPower, 204)              \
    _(Armor, 205) _(MagicResistance, 206) _(AttackRange, 207) _(BulletThroughNumAddition, 208)                       \
    _(BulletCreateNumAddition, 209) _(BulletShapeAddition, 210) _(BulletContagionNumAddition, 211)                   \
    _(BulletDamageIntervalAddition, 212) _(BulletDurationAddition, 213) _(BulletSecondCreateNumAddition, 214)        \
    _(BulletSpecialNumAddition, 215) _(BulletBuffEffectAddition, 216) _(BulletBuffDurationAddition, 217)             \
    _(BulletBuffProbabilityAddition, 218) _(CurShield, 219) _(CurArmor, 220) _(TurretCanUseNum, 221) _(Force, 222)   \
    _(InvincibleState, 223) _(StunState, 224) _(DebuffResistance, 225) _(MaxRage, 311) _(CurRage, 312)               \
    _(RageRecoveryKill, 314) _(CritProbability, 501) _(CritDamageAddition, 502) _(Mp, 600)                           \
    _(CommonDamageReduce, 901) _(CoolDownReduce, 902) _(StartCoolDownReduce, 903) _(AttackCoolDownValue, 1013)       \
    _(AttackCoolDownTimer, 1014) _(Gunnery, 6000) _(Craft, 6001) _(Intelligence, 6002) _(ShipCapacity, 6003)         \
    _(SellRatio, 6004) _(SalvageGunNum, 6005) _(FoodProduction, 6006) _(FoodProductionMax, 6007) _(FishPower, 6008)  \
    _(FishTime, 6009) _(FishMax, 6010) _(AvoidInjury, 6011) _(RecoveHP, 6012) _(ClickGunPower, 6013)                 \
    _(CarryGunPower, 6014) _(RecoveMP, 6015) _(StartMP, 6016) _(MaxMp, 6017) _(GunDamage, 6018) _(SkillDamage, 6019) \
    _(ShipSpeed, 6020) _(GunMaxBulletNum, 6021) _(GunStartBulletNum, 6022) _(GunBulletEnergy, 6023)                  \
    _(GunDamageMulpitly, 6024) _(GunCoolCD, 6025) _(GunCritProbability, 6026) _(GunCritDamageMulpitly, 6027)         \
    _(GunAttackAngle, 6028) _(GunAttackRange, 6029) _(CurBulletEnergy, 6030) _(SalvageGunClickAddEnergy, 6031)       \
    _(SalvageGunHeroAddEnergy, 6032) _(SalvageCapacity, 6033) _(RudderClickAddEnergy, 6034)                          \
    _(RudderHeroAddEnergy, 6035) _(BattleLoseSaveSalvageCount, 6036) _(SailIncome, 6037)                             \
    _(RepairShipReduction, 6038) _(CrewShipMoveSpeed, 6039) _(CrewShipLoadingSpeed, 6040)                            \
    _(DriftingObjectRefreshGain, 6041) _(ChargingValueOfTheCookingTable, 6042)                                       \
    _(ClickToIncreaseTheChargingValue, 6043) _(CrewMembersIncreaseTheChargingValueOfCooking, 6044)                   \
    _(ChargingValueOfFishingPlatform, 6045) _(ClickToIncreaseFishingChargingValue, 6046)                             \
    _(CrewMembersIncreaseFishingChargingValue, 6047) _(ShipRepairChargingValue, 6048)                                \
    _(ClickToIncreaseShipRepairChargingValue, 6049) _(CrewMembersIncreaseShipRepairChargingValue, 6050)              \
    _(DrumChargingValue, 6051) _(ClickToIncreaseDrumChargingValue, 6052)                                             \
    _(CrewMembersIncreaseDrumChargingValue, 6053) _(OverallBonusForCrewWorkEfficiency, 6054) _(SalvageGain, 6055)    \
    _(ReductionTimeOfAnimalPark, 6056) _(YieldGainOfAnimalPark, 6057) _(ReductionTimeOfBotanicalGarden, 6058)        \
    _(BotanicalGardenYieldGain, 6059) _(ReductionTimeOfExhibitionHall, 6060) _(ExhibitionHallOutputGain, 6061)       \
    _(PorterMoveSpeed, 6062) _(ClickToIncreaseTheDecompositionTable, 6063)                                           \
    _(CrewToIncreaseTheDecompositionTableValue, 6064) _(DecompositionTableValue, 6065) _(HeroCritProbability, 6066)  \
    _(HeroCritDamageMulpitly, 6067) _(HeroCoolDownReduce, 6068) _(HeroStartCoolDownReduce, 6069)                     \
    _(FleetWorkShipProduceIncome, 7002) _(FleetReconnaissanceShipReduce, 7003) _(FleetTransportShipTimeReduce, 7004) \
    _(OnceRewardByGold, 7005) _(FoodProductionTime, 7006) _(OnceRewardByWood, 7006) _(OnceRewardByFood, 7007)        \
    _(MoveSpeed, 9001) _(Shape, 9002) _(Acceleration, 9010)

// A part's number leads back to its attribute by whole division: 20103 / 100 is 201, MaxHp, and
// the remainder 3 says that it is the Pct part. For this to work next to Max, a code needs at
// least three digits and must stay below 10000: code 100 would give 10001 as its first part, just
// above Max, while code 99 would give 9901, among the attributes themselves.
enum class AttributeType {
// Only Base gets its number spelled out; the other four count up from it as enumerators do, so
// their order here fixes the endings 1 to 5. A part put in between would shift the numbers of
// those after it. With steps of 100 between neighbouring codes the parts don't run into each
// other: those of 201 end at 20105 and those of 202 begin at 20201.
#define ATTRIBUTE(name, code) \
    name = code, name##Base = code * 100 + 1, name##Add, name##Pct, name##FinalAdd, name##FinalPct,
    // Attack, for one, becomes 101 along with 10101 to 10105.
    ATTRIBUTES(ATTRIBUTE)
#undef ATTRIBUTE
    Max = 10000  // the parts' numbers lie above it
};
// clang-format on

EnumList<AttributeType> EnumEntries(AttributeType);

using AttributeMap = OrderedMap<AttributeType, float>;

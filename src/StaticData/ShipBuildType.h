/*
 * Numbers the places of the ship in blocks: cabins and fleet rooms from 0 to 35, guns from 1001,
 * houses from 2001 and further rooms from 2011. GunAt and GunPlace translate between a gun's slot
 * and its number. GunAt doesn't check the slot, so the way there and back holds for 1 to 8 only:
 * GunAt(9) is 1009, for which GunPlace gives 0.
 */
#pragma once
// The cabins and deck facilities. SalvageBox and Fleet share their number. The gun in slot n stands for 1000 + n.

#include "Prelude.h"

enum class ShipBuildType {
    None,
    Deck,
    Hull,
    Armor,
    OowderKeg,
    SalvageGun,
    Rudder,
    RepairKits,
    Food,
    WarDurm,
    Warehouse,
    Fishing,
    SalvageHold,
    Decomposing,
    FishingBox,
    SalvageBox,
    // Counting starts over from here, so Work is 16 and SupervisorRight 35.
    Fleet = 15,
    Work,
    Storage,
    ReconnaissanceMake,
    ReconnaissanceStart,
    GoodsArea,
    Research,
    ResearchOrnament,
    Factory,
    RawMaterial,
    Trade,
    DungeonsLeft,
    DungeonsRight,
    AlchemyLeft,
    AlchemyRight,
    RecruitLeft,
    RecruitRight,
    TreasureLeft,
    TreasureRight,
    SupervisorLeft,
    SupervisorRight,
    Turret1 = 1001,
    Turret2,
    Turret3,
    Turret4,
    Turret5,
    Turret6,
    Turret7,
    Turret8,
    AnimalHouse = 2001,
    PlantHouse,
    TreasureHouse,
    MaintenanceRoom = 2011,
    Woodshed,
    FoodBank,
    WarRoom
};
ENUM_NAMES(ShipBuildType, None, Deck, Hull, Armor, OowderKeg, SalvageGun, Rudder, RepairKits, Food, WarDurm, Warehouse,
           Fishing, SalvageHold, Decomposing, FishingBox, SalvageBox, Fleet, Work, Storage, ReconnaissanceMake,
           ReconnaissanceStart, GoodsArea, Research, ResearchOrnament, Factory, RawMaterial, Trade, DungeonsLeft,
           DungeonsRight, AlchemyLeft, AlchemyRight, RecruitLeft, RecruitRight, TreasureLeft, TreasureRight,
           SupervisorLeft, SupervisorRight, Turret1, Turret2, Turret3, Turret4, Turret5, Turret6, Turret7, Turret8,
           AnimalHouse, PlantHouse, TreasureHouse, MaintenanceRoom, Woodshed, FoodBank, WarRoom)

constexpr ShipBuildType GunAt(int place) { return ShipBuildType(1000 + place); }
// 0 for a cabin.
constexpr int GunPlace(ShipBuildType type) {
    // Both ends are checked, since other blocks lie above the guns: Turret3, 1003, gives 3, but
    // AnimalHouse, 2001, gives 0 and not 1001.
    return type >= ShipBuildType::Turret1 && type <= ShipBuildType::Turret8 ? int(type) - 1000 : 0;
}

#pragma once
// The jobs on board and in the fleet, and the abilities that count in them.

#include "Prelude.h"

enum class HeroJobType {
    None,
    Helmsman,
    Boatman1,
    Cook,
    Drummer,
    Accounting,
    Fisherman,
    SalvageWorker,
    Breeder,
    Planter,
    Docent,
    Boatman,
    Carpentry,
    WarehouseManagement,
    StaffOfficer,
    FleetLeader,
    FleetWorkShip,
    FleetReconnaissanceShip,
    FleetTransport,
    FleetDevelop,
    FleetFactory,
    FleetTrade,
    FleetRecruit,
    DeckMan = 99,
    Gunner
};
ENUM_NAMES(HeroJobType, None, Helmsman, Boatman1, Cook, Drummer, Accounting, Fisherman, SalvageWorker, Breeder, Planter,
           Docent, Boatman, Carpentry, WarehouseManagement, StaffOfficer, FleetLeader, FleetWorkShip,
           FleetReconnaissanceShip, FleetTransport, FleetDevelop, FleetFactory, FleetTrade, FleetRecruit, DeckMan,
           Gunner)

// A sailor's abilities; AverageValue is their sum.
enum class JobNeedAttrType { None, Gun, Craft, Intelligence, AverageValue = 10 };
ENUM_NAMES(JobNeedAttrType, None, Gun, Craft, Intelligence, AverageValue)

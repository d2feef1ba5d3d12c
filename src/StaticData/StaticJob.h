#pragma once
// The jobs on board, and what a sailor's abilities are good for in each.

#include "Table.h"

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

struct Static_Job_t {
    int JobId = 0;
    std::string JobName, JobIcon, JobLabelIcon;
    std::string NeedAttrType;  // abilities that it takes (JobNeedAttrType)
    std::string NeedAttrDes;   // two labels for each ability
    std::string CrucialATT;    // the attribute of the ship that each ability raises
    std::string Gain;          // by how much for each point
    int UseSkill = 0;
    std::string Remark;
    FIELDS(JobId, JobName, JobIcon, JobLabelIcon, NeedAttrType, NeedAttrDes, CrucialATT, Gain, UseSkill, Remark)
};

class StaticJob : public KeyedTable<"Job", &Static_Job_t::JobId> {
  public:
    const Row* GetJobData(int jobId) const { return Find(jobId); }
    const Row* GetJobData(HeroJobType jobType) const { return Find(int(jobType)); }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticJob> Job;
}

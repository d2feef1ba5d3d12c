#pragma once
// The jobs on board, and what a sailor's abilities are good for in each.

#include "HeroJobType.h"
#include "Table.h"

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

#pragma once
// What the research ship can find out: a row for each level of each technology, with the bonus of that level and what
// the step to the next one needs.

#include "Table.h"

struct Static_FleetTech_t {
    std::string TechID;
    int TechLevel = 0, TechLayer = 0, StudyTime = 0;
    std::string UseGoodsIDs, UseGoodsCounts;
    int UnlcokFleetLevel = 0;
    std::string TechName, TechIcon, TechDes, BonusDes;
    int GunType = 0;
    std::string AttributeType, AttributeValue;
    int SkillPoint = 0;
    std::string Remark;
    FIELDS(TechID, TechLevel, TechLayer, StudyTime, UseGoodsIDs, UseGoodsCounts, UnlcokFleetLevel, TechName, TechIcon,
           TechDes, BonusDes, GunType, AttributeType, AttributeValue, SkillPoint, Remark)
};

class StaticFleetTech : public ListTable<"FleetTech", Static_FleetTech_t> {
  public:
    const Static_FleetTech_t* GetFleetTech(std::string_view techID, int tecLevel) const;
    std::vector<std::string> GetFleetTechsByLayer(int layer) const;  // their ids
    int GetFleetTechMaxLevel(std::string_view id) const;
    int GetTechnologyMaxLevel(std::string_view techId) const { return GetFleetTechMaxLevel(techId); }
    const auto& GetAllDatas() const { return mDatas; }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticFleetTech> FleetTech;
}

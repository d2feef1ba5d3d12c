#pragma once
// What sailors can do: in a fight, or for the cabin they work in.

#include "Table.h"

struct Static_Skill_t {
    std::string SkillID, SkillName, SkillIcon;
    int Type = 0;
    std::string SkillDes;
    std::string SkillModel;  // its asset, for skills used in a fight
    int SkillPoint = 0;      // what it adds to the sailor's fight power
    int Career = 0;          // the job in which it works (HeroJobType)
    int GunType = 0;         // the guns that it makes stronger; 0: it is for cabins, -1: all guns
    std::string AttributeType, AttributeValue;
    int NeedAttrType = 0;
    float AttributeRatio = 0;
    int FrontCD = 0;  // seconds before its first use in a fight
    int CD = 0;       // and between two uses
    std::string Remark;
    FIELDS(SkillID, SkillName, SkillIcon, Type, SkillDes, SkillModel, SkillPoint, Career, GunType, AttributeType,
           AttributeValue, NeedAttrType, AttributeRatio, FrontCD, CD, Remark)
};

class StaticSkill : public KeyedTable<"Skill", &Static_Skill_t::SkillID> {
  public:
    const Row* GetSkillByID(std::string_view skillID) const { return Find(skillID); }
    const std::vector<const Row*>& GetAllDatas() const { return Rows(); }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticSkill> Skill;
}

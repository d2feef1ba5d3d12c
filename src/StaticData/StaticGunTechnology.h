#pragma once
// What a gun gains with each aptitude grade. A row holds the whole bonus of its grade, not what it adds to the one
// before.

#include "Table.h"

struct Static_GunTechnology_t {
    std::string GunId;
    int UnlockGunAptitudeScoreID = 0;
    std::string AttributeTypes, AttributeValues, Des, Remark;
    float AttributeRatio = 0;
    FIELDS(GunId, UnlockGunAptitudeScoreID, AttributeTypes, AttributeValues, Des, Remark, AttributeRatio)
};

class StaticGunTechnology : public ListTable<"GunTechnology", Static_GunTechnology_t> {
  public:
    std::vector<const Static_GunTechnology_t*> GetGunTechnologyData(std::string_view gunID) const;
    // The stage that a gun of this grade has reached.
    const Static_GunTechnology_t* GetGunTechnologyData(std::string_view gunID, int aptitudeScoreID) const;
    // One attribute of that stage.
    int GetGunTechnologyData(std::string_view gunId, int scoreID, int attributeType) const;
};

namespace StaticDataInterface {
inline constexpr Holder<StaticGunTechnology> GunTechnology;
}

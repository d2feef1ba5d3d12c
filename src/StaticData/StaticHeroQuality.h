#pragma once
// The grades of a hero's abilities, by how much they grow with each level.

#include "Table.h"

struct Static_HeroQuality_t {
    float UpLevelId = 0;
    std::string Quality, QualityName, Remark;
    FIELDS(UpLevelId, Quality, QualityName, Remark)
};

class StaticHeroQuality : public KeyedTable<"HeroQuality", &Static_HeroQuality_t::UpLevelId> {
  public:
    // The lowest grade when the growth reaches none.
    const Static_HeroQuality_t* GetHeroQualityByUpLevel(float upLv) const {
        auto* grade = LastWhere([&](auto& row) { return row.UpLevelId <= upLv; });
        return grade ? grade : FirstRow();
    }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticHeroQuality> HeroQuality;
}

#pragma once
// The levels of heroes. A row holds what the step to the next level needs.

#include "PricedTable.h"

struct Static_HeroUpLevel_t {
    int LevelID = 0;
    std::string UseGoodsIDs, UseGoodsCounts;
    int UnlcokChapterID = 0;
    float SkillHarmUp = 0, SkillTreatUp = 0;
    FIELDS(LevelID, UseGoodsIDs, UseGoodsCounts, UnlcokChapterID, SkillHarmUp, SkillTreatUp)
};

class StaticHeroUpLevel
    : public PricedTable<"HeroUpLevel", &Static_HeroUpLevel_t::LevelID, &Static_HeroUpLevel_t::UseGoodsIDs,
                         &Static_HeroUpLevel_t::UseGoodsCounts> {
  public:
    const Static_HeroUpLevel_t* GetData(int level) const { return Find(level); }
    int GetMaxLv() const { return LastKey(); }
    // The highest level a hero can reach before the next chapters open.
    int GetCurMaxLv(int chapterID) const;
    // The levels below that of a hero of this level.
    std::vector<const Static_HeroUpLevel_t*> GetHeroDataByBeforeLevel(int level) const;
};

namespace StaticDataInterface {
inline constexpr Holder<StaticHeroUpLevel> HeroUpLevel;
}

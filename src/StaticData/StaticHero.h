#pragma once
// The crew. A hero kind (HeroTypeID) has a row for each of its stars; NextID leads from one to the next.

#include "PricedTable.h"

struct Static_Hero_t {
    std::string ID, HeroTypeID, Name, Icon, Res;
    int SpineIndex = 0;  // the figure's place in HeroFigure.prefab
    int Quality = 0, Star = 0;
    float AttributeRatio = 0;  // multiplies the attack
    std::string Des;
    float Gunnery = 0, GunneryUp = 0, Craft = 0, CraftUp = 0, Wisdom = 0, WisdomUp = 0;  // Up: with each level
    int MainAttrType = 0;
    std::string UsePropIDs, UsePropCounts;  // the price of the next star
    std::string Skill1;                     // in a fight
    std::string Skill2;                     // at work; 20000: none yet
    std::string StarText;                   // what this star brings
    std::string NextID, Remark;
    FIELDS(ID, HeroTypeID, Name, Icon, Res, SpineIndex, Quality, Star, AttributeRatio, Des, Gunnery, GunneryUp, Craft,
           CraftUp, Wisdom, WisdomUp, MainAttrType, UsePropIDs, UsePropCounts, Skill1, Skill2, StarText, NextID, Remark)
};

class StaticHero
    : public PricedTable<"Hero", &Static_Hero_t::ID, &Static_Hero_t::UsePropIDs, &Static_Hero_t::UsePropCounts> {
  public:
    const Static_Hero_t* GetData(std::string_view heroID) const { return Find(heroID); }
    const Static_Hero_t* GetNextHeroData(std::string_view heroID) const;

    // The rows of one kind.
    std::vector<const Static_Hero_t*> GetDataByHeroID(std::string_view heroTypeID) const;
    std::vector<std::string> GetDataIDByHeroID(std::string_view heroTypeID) const;
    std::vector<std::string> GetHeroStarAttrs(std::string_view heroTypeID) const;
    const Static_Hero_t* GetDataByTypeID(std::string_view heroTypeID) const;  // its first row
    const Static_Hero_t* GetFirstDataByHeroTypeID(std::string_view heroTypeID) const {
        return GetDataByTypeID(heroTypeID);
    }
    const Static_Hero_t* GetMinStarDataByHeroID(std::string_view heroTypeID) const;
    const Static_Hero_t* GetCurLastHero(std::string_view heroTypeID) const;  // of the most stars
    int GetHeroMaxStarByHeroTypeID(std::string_view heroTypeID) const;       // at least 1
    // What it costs to rise from that star to the highest.
    int64_t GetHeroUpMaxStarUsePropCount(std::string_view heroTypeID, int startStar) const;

    std::vector<int> GetAllHeroQualitys() const { return Distinct(mRows, &Row::Quality); }
    // The first row of every kind.
    std::vector<const Static_Hero_t*> GetAllDatas() const;
};

namespace StaticDataInterface {
inline constexpr Holder<StaticHero> Hero;
}

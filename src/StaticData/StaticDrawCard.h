#pragma once
// What the shop's hero boxes hold. Type is the quality of the hero that comes out, or 99 for goods. An entry that stays
// away for long gains weight, and comes for certain after as many draws as its Floors say.

#include "Table.h"

struct Static_DrawCard_t {
    int Group = 0, DrawCardId = 0, Type = 0, Weight = 0, AppearStartChapterID = 0;
    std::string RewardTypes, RewardIDs, RewardCounts;
    int IncrementalPrefaceNum = 0, IncrementalProbability = 0, Floors = 0;
    int64_t HeroBadgeCount = 0;
    int BadgeHeroQualityCount = 0;
    std::string Remark;
    FIELDS(Group, DrawCardId, Type, Weight, AppearStartChapterID, RewardTypes, RewardIDs, RewardCounts,
           IncrementalPrefaceNum, IncrementalProbability, Floors, HeroBadgeCount, BadgeHeroQualityCount, Remark)
};

class StaticDrawCard : public KeyedTable<"DrawCard", &Static_DrawCard_t::DrawCardId> {
  public:
    static constexpr int kGoods = 99;

    const Static_DrawCard_t* GetDrawData(int drawID) const { return Find(drawID); }
    const Static_DrawCard_t* GetDrawDataByType(int type) const;
    std::vector<const Static_DrawCard_t*> GetAllDatas(int group) const;
    // Goods that the chapter has opened; null when there are none.
    const Static_DrawCard_t* GetRandomPropList(int chapterID, int group) const;
    std::vector<const Static_DrawCard_t*> GetFloorDatas() const;
    // How many heroes of each quality the badge exchange offers.
    OrderedMap<int, int> GetAllHeroDatas() const;
};

namespace StaticDataInterface {
inline constexpr Holder<StaticDrawCard> DrawCard;
}

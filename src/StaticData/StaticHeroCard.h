#pragma once
// The cards through which heroes join: drawn in the shop, met in the pub, bought for badges. Also what heroes say.

#include "Table.h"

struct Static_HeroCard_t {
    std::string DropID, HeroTypeID;
    int HeroQuality = 0, UnlockChapter = 0;
    std::string CostPropsID;
    int64_t CostPropsCount = 0, CostHeroBadgeCount = 0, BreakHeroBadgeCount = 0;
    std::string Talk, RestTalk;
    FIELDS(DropID, HeroTypeID, HeroQuality, UnlockChapter, CostPropsID, CostPropsCount, CostHeroBadgeCount,
           BreakHeroBadgeCount, Talk, RestTalk)
};

class StaticHeroCard : public KeyedTable<"HeroCard", &Static_HeroCard_t::DropID> {
  public:
    const Static_HeroCard_t* GetHeroCardData(std::string_view dropID) const { return Find(dropID); }
    const Static_HeroCard_t* GetHeroCardDataByHeroType(std::string_view heroTypeID) const;
    // Of those that the chapter has opened; null when there is none.
    const Static_HeroCard_t* GetRandomHeroCardDataByQuality(int quality, int unlockChapter) const;
    // The badges for a copy of a hero who has all stars.
    int64_t GetHeroBadgeCountByHeroTypeID(std::string_view heroTypeID) const;
    const auto& GetAllHeroCardData() const { return mDatas; }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticHeroCard> HeroCard;
}

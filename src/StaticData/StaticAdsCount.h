#pragma once
// How often a day a function can be used for an advertisement, and what it costs after that.

#include "Table.h"

enum class FunctionDayAdsType {
    None,
    ChangeGun,
    Event,
    Fleet,
    LevelBattle,
    ExploreBattle,
    HSKCBattle,
    Event_Altar,
    Event_Pub,
    Event_Tribe,
    Event_SXGD,
    Shop_Diamond,
    Shop_Develop,
    Explore_Event,
    PropTimeNotEnough,
    OffLine
};
ENUM_NAMES(FunctionDayAdsType, None, ChangeGun, Event, Fleet, LevelBattle, ExploreBattle, HSKCBattle, Event_Altar,
           Event_Pub, Event_Tribe, Event_SXGD, Shop_Diamond, Shop_Develop, Explore_Event, PropTimeNotEnough, OffLine)

struct Static_AdsCount_t {
    int AdsKey = 0;    // FunctionDayAdsType
    int MaxCount = 0;  // 0: without limit
    int RefreshType = 0;
    std::vector<int> Price;  // diamonds for each further use; the last price stays
    std::string PromptDescription, Remark;
    FIELDS(AdsKey, MaxCount, RefreshType, Price, PromptDescription, Remark)
};

class StaticAdsCount : public KeyedTable<"AdsCount", &Static_AdsCount_t::AdsKey> {
  public:
    const Row* GetAdsData(int adsKey) const { return Find(adsKey); }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticAdsCount> AdsCount;
}

#pragma once
// The stretches of the voyage: their fights, what drifts by and what they open.

#include "Table.h"

struct Static_Chapter_t {
    int Id = 0;
    std::string Name;
    std::string SailEventGroupID;  // the compass offers one event of each
    int DiscoverRewardsCount = 0;  // gold for a discovery
    std::string EventType, EventTypeWeight;
    float ChapterRatio = 0;  // of the income and the price of repairs
    int Background = 0;
    std::string BattleLevelID;  // fights in the order of the route; the last one ends the chapter
    std::string Points;         // where each fight is on the road
    std::string BossAvatar, BossIcon;
    float AddProgress = 0;      // exploration for each unit of distance
    int SailEventProgress = 0;  // and for each use of the compass
    std::string DriftIDs, FishIDs;
    int DriftCD = 0;
    int DriftDifficulty = 0;  // work that it takes to land something
    std::string AltarCostPropIDs, AltarCostPropsCount;
    int64_t TimeGold = 0, TimeWood = 0, TimeFood = 0;
    int64_t TimeDiamond = 0;  // the worth of one unit of the props that are made of time
    int64_t TimeTechnologyPoint = 0, TimePinion = 0;
    std::string CollictibleLevel;  // lowest and highest level of a collectible from a box
    int GunTechnologyQuality = 0;  // the last row of GunCardPool that is open
    std::string UnlockPropTypes;   // for finishing the chapter
    std::string UnlockPropIDs, UnlockPropCounts, UnlockContent, UnlockContent2;
    FIELDS(Id, Name, SailEventGroupID, DiscoverRewardsCount, EventType, EventTypeWeight, ChapterRatio, Background,
           BattleLevelID, Points, BossAvatar, BossIcon, AddProgress, SailEventProgress, DriftIDs, FishIDs, DriftCD,
           DriftDifficulty, AltarCostPropIDs, AltarCostPropsCount, TimeGold, TimeWood, TimeFood, TimeDiamond,
           TimeTechnologyPoint, TimePinion, CollictibleLevel, GunTechnologyQuality, UnlockPropTypes, UnlockPropIDs,
           UnlockPropCounts, UnlockContent, UnlockContent2)
};

class StaticChapter : public KeyedTable<"Chapter", &Static_Chapter_t::Id> {
  public:
    // Beyond the end of the table the last chapter goes on for ever.
    const Row* GetChapter(int id) const {
        auto* row = Find(id);
        return row || id <= LastKey() ? row : LastRow();
    }
    const Row* GetLastChapter() const { return LastRow(); }
    std::vector<const Row*> GetAllChapter() const {
        return Where([](auto& row) { return row.Id != -1; });
    }
    const OrderedMap<int, Row>& GetAllDatas() const { return All(); }
    // A fight's place on the chart: "1-3" is the third of the first chapter. "" for those that aren't on it.
    std::string GetLevelNumber(int levelID) const;
    std::string GetUnlockContent(int chapterID) const { return Find(chapterID) ? Find(chapterID)->UnlockContent2 : ""; }
    // What the compass offers: one event of each of the chapter's groups, none of them twice and none of those.
    std::vector<int> GetRandomSailEventType(int chapterID, std::vector<int> except = {}) const;
    int GetGunTechnologyQuality(int chapter) const;
    // The first chapter in which this gun shop is open.
    const Row* GetGunTechnologyUnlcokByQuality(int gunTechnologyQuality) const {
        return FirstWhere([&](auto& row) { return row.GunTechnologyQuality == gunTechnologyQuality; });
    }
    std::string GetGunTechnologyUnlockChapterName(int gunTechnologyQuality) const {
        auto* row = GetGunTechnologyUnlcokByQuality(gunTechnologyQuality);
        return row ? row->Name : "";
    }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticChapter> Chapter;
}

#pragma once
// Rare animals, spirit plants and curiosities. In a cabin they produce goods; boxes yield them.

#include "Table.h"

enum class CollectType { None, RareAnimals, SpiritPlant, Qizhen };
ENUM_NAMES(CollectType, None, RareAnimals, SpiritPlant, Qizhen)

struct Static_Collectibles_t {
    std::string CollectionID, Name;
    int CollectType = 0, BoxType = 0, UnlockChapter = 0, Weight = 0, Quality = 0;
    int64_t BasicProductionTime = 0;
    std::string RewardTypes, RewardIDs, RewardCounts, LvAddRewardCounts;
    float SellFactor = 0;
    std::string SearchIcon, Icon, Res, Des;
    FIELDS(CollectionID, Name, CollectType, BoxType, UnlockChapter, Weight, Quality, BasicProductionTime, RewardTypes,
           RewardIDs, RewardCounts, LvAddRewardCounts, SellFactor, SearchIcon, Icon, Res, Des)
};

class StaticCollectibles : public KeyedTable<"Collectibles", &Static_Collectibles_t::CollectionID> {
  public:
    const Static_Collectibles_t* GetCollectibles(std::string_view collectID) const { return Find(collectID); }
    std::vector<const Static_Collectibles_t*> GetCollectibles(CollectType collectType) const;
    const std::vector<const Static_Collectibles_t*>& GetAllDatas() const { return mRows; }
    const auto& GetAllCollectibles() const { return mDatas; }
    // The id of what comes out of a box of that level; "" when the chapter has opened nothing for it.
    std::string GetRewardCollectibles(int collectType, int rewardLevel, int chapterID) const;
};

namespace StaticDataInterface {
inline constexpr Holder<StaticCollectibles> Collectibles;
}

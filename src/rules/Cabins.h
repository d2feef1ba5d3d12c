#pragma once
// The crew's work in the cabins, and the collectibles that are kept in three of them: there they produce goods, and
// those to spare are sold.

#include <optional>

#include "StaticData/HeroJobType.h"
#include "StaticData/ShipBuildType.h"
#include "StaticData/StaticCollectibles.h"
#include "model/GoodsInfo.h"
#include "model/ShipBuildInfo.h"

struct Static_ShipBuild_t;

namespace GameFunction {

// --- Cabins
const Static_ShipBuild_t* GetCabinRow(ShipBuildType type);     // what it is at its present level; null without one
bool CabinBuildIsCanUpLv(ShipBuildType type, bool isUseProp);  // isUseProp: only when the player can pay for it
// The abilities of the cabin's crew in sum, and what they bring in its job.
float GetAOnWarCanbinHeroAttribute(ShipBuildType type, JobNeedAttrType need);
float GetAOnWarCabinHeroEffectAttribute(ShipBuildType type, JobNeedAttrType need);

// --- Places for collectibles
int GetUnLockCabinBuildSlotCount(ShipBuildType type);
bool CabinBuildIsCanAddGood(ShipBuildType type);
bool CabinBuildSlotIsCanGetReward(const OrderedMap<int, CollectiblesSlotInfo>& slots);
bool CabinBuildIsCanGetReward();  // in any cabin

// --- The player's collectibles, by uid. Those at work produce or wait with their goods; a place may also hold one that
// rests.
std::vector<int64_t> GetAllCellectInfoInCollectType(ShipBuildType type);  // those that the cabin takes
int GetHaveCollectionCount(ShipBuildType type);
std::vector<int64_t> CollectionIsOnBuild();        // at work
std::vector<int64_t> GetCollectionIsAllOnBuild();  // in any place
// Those in no place, the most efficient first; then that first one alone, or -1.
std::vector<int64_t> GetOneTypeCollectSortUIDs(ShipBuildType type);
int64_t GetFirstCollectUID(ShipBuildType type);
int64_t GetShowIsToChangeCollectionEfficiency(CollectType type);  // the best one not at work, or -1
// Which of them to sell: all but the four most efficient of those that are not in use.
std::vector<int64_t> GetOneKeySellCollections(const std::vector<int64_t>& collectUids,
                                              const std::vector<int64_t>& onBuildCollectUids);
// Technology points, or gold, for each second of work. The lowest number there is for one that yields none.
float GetCollectEfficiency(int64_t uid);
float GetCollectGoldEfficiency(int64_t uid);
int GetCollectQuality(int64_t uid);
int GetCollectLv(int64_t uid);
int64_t GetCollectTime(int64_t uid);

// --- What a collectible yields: by itself, when sold, and in the player's cabin
std::vector<GoodsInfo> GetCollectionOutPutIncome(std::string_view collectionId, int collectionLevel);
std::vector<GoodsInfo> GetSellCollectionOutPutIncome(std::string_view collectionId, int collectionLevel);
std::vector<GoodsInfo> GetReceiveCollectionOutPutIncome(ShipBuildType type, std::string_view collectionId,
                                                        int collectionLevel);
float GetCabinCollectionOutPutAddition(ShipBuildType type);  // the cabin's share of that, as a fraction
int64_t GetCabinCollectionNeedTime(ShipBuildType type, std::string_view collectID);
float GetCabinCollectionNeedTimeAddtion(ShipBuildType type);  // the seconds that the cabin saves

int DrawCollectionLevel();  // as the player's chapter gives them
// A collectible out of a box of that level; nothing when the chapter has opened none.
std::optional<GoodsInfo> GetCollectionBox(int collectType, int rewardLevel);

// --- So many minutes' worth of what the player has run out of
std::vector<GoodsInfo> GetGoldNotEnoughReward(int64_t minute);
std::vector<GoodsInfo> GetDiamondNotEnoughReward(int minute);
std::vector<GoodsInfo> GetFoodNotEnoughReward(int minute);
std::vector<GoodsInfo> GetWoodNotEnoughReward(int minute);
std::vector<GoodsInfo> GetTechnologyNotEnoughReward(int minute);

}  // namespace GameFunction

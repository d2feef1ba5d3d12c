/*
 * Works out whether a cabin can grow, what its crew adds, which collectibles can go into its
 * places and what they yield. It reads the player's state from UserModel and matches it with rows
 * of the static tables. The yields build on GetCollectionOutPutIncome; the rankings go through
 * ToSpare and Efficiency, which uses that same yield. Missing cabins, collectibles or rows lead to
 * a fallback value, which differs from function to function.
 */
#include "rules/Cabins.h"

#include <limits>

#include "StaticData/StaticChapter.h"
#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticShipData.h"
#include "actions/Goods.h"
#include "core/Goods.h"
#include "core/Utils/Parse.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/Goods.h"
#include "rules/Heroes.h"
#include "rules/Ship.h"

namespace {

using namespace StaticDataInterface;

// Ties a cabin to the kind of collectible it takes and to the two ship attributes that shorten the
// work and raise the yield. The functions below find their house in kHouses, so a cabin without a
// row there has neither collectibles nor bonuses.
struct House {
    ShipBuildType cabin;
    CollectType collects;
    AttributeType savedTime, extraOutput;
};
constexpr House kHouses[] = {
    {ShipBuildType::AnimalHouse, CollectType::RareAnimals, AttributeType::ReductionTimeOfAnimalPark,
     AttributeType::YieldGainOfAnimalPark},
    {ShipBuildType::PlantHouse, CollectType::SpiritPlant, AttributeType::ReductionTimeOfBotanicalGarden,
     AttributeType::BotanicalGardenYieldGain},
    {ShipBuildType::TreasureHouse, CollectType::Qizhen, AttributeType::ReductionTimeOfExhibitionHall,
     AttributeType::ExhibitionHallOutputGain},
};
// Null for a cabin that isn't in the table; the callers turn that into 0 or an empty list.
const House* FindHouse(ShipBuildType type) {
    auto* house = std::ranges::find(kHouses, type, &House::cabin);
    return house == std::end(kHouses) ? nullptr : house;
}
// The member pointer picks which of the house's two attributes is read, for example
// &House::savedTime.
float HouseAttribute(ShipBuildType type, AttributeType House::* attribute) {
    auto* house = FindHouse(type);
    return house ? RunningManager::Instance().GetShipAttribute(house->*attribute) : 0;
}

const ShipBuildInfo* Cabin(ShipBuildType type) { return UserModel::Instance().mShipBuildInfos.Find(type); }

// Adds up ability over the heroes on duty in the cabin. A uid without a hero adds nothing, and an
// empty crew gives 0.
template <class F>
float SumOfCrew(ShipBuildType type, F&& ability) {
    float sum = 0;
    for (int64_t uid : GameFunction::GetShipBuildOnWarHeroUIDs(type))
        if (auto* hero = UserModel::Instance().mMyHeroInfos.Find(uid)) sum += ability(*hero);
    return sum;
}

// Null has two causes: the player doesn't own the uid, or the table doesn't know its collectID.
const Static_Collectibles_t* CollectRow(int64_t uid) {
    auto* owned = UserModel::Instance().mCollectInfos.Find(uid);
    return owned ? Collectibles->GetCollectibles(owned->collectID) : nullptr;
}

std::vector<int64_t> Owned(CollectType type) {
    std::vector<int64_t> uids;
    for (auto& [uid, owned] : UserModel::Instance().mCollectInfos) {
        auto* row = CollectRow(uid);
        if (row && row->CollectType == int(type)) uids.push_back(uid);
    }
    return uids;
}

// Completed work counts as well: its reward still waits in the place, so the collectible there
// isn't free yet.
bool IsAtWork(const CollectiblesSlotInfo& place) {
    return place.makeStatus == TaskStatus::Pending || place.makeStatus == TaskStatus::Completed;
}

// Walks through the places of all cabins, not just one. A place whose uid the player doesn't own
// is passed over.
std::vector<int64_t> InPlaces(bool onlyAtWork) {
    auto& player = UserModel::Instance();
    std::vector<int64_t> uids;
    for (auto& [type, cabin] : player.mShipBuildInfos)
        for (auto& [index, place] : cabin.collectiblesSlotInfos)
            if (player.mCollectInfos.contains(place.collectUID) && (!onlyAtWork || IsAtWork(place)))
                uids.push_back(place.collectUID);
    return uids;
}

// How much of a prop it yields for each second of work.
float Efficiency(int64_t uid, std::string_view propID) {
    // Below any real rate, so that a collectible without a row or without this prop sorts behind
    // those that yield it.
    constexpr float none = std::numeric_limits<float>::lowest();
    auto* row = CollectRow(uid);
    // Guards the division below, too: a production time of 0 gives no usable rate.
    if (!row || row->BasicProductionTime <= 0) return none;
    auto output = GameFunction::GetCollectionOutPutIncome(row->CollectionID, GameFunction::GetCollectLv(uid));
    auto found = std::ranges::find(output, propID, &GoodsInfo::ID);
    // A yield of 30 in 600 seconds makes 0.05. The collectible's level is in it, but the ship's
    // bonuses for yield and time are not.
    return found == output.end() ? none : float(found->count) / float(row->BasicProductionTime);
}

// Those not in use, the most efficient first.
std::vector<int64_t> ToSpare(const std::vector<int64_t>& uids, const std::vector<int64_t>& inUse) {
    std::vector<std::pair<float, int64_t>> ranks;
    for (int64_t uid : uids)
        if (CollectRow(uid) && std::ranges::find(inUse, uid) == inUse.end())
            ranks.emplace_back(GameFunction::GetCollectEfficiency(uid), uid);
    // Stable, so that equals keep the order they came in and the first choice doesn't depend on
    // the sorting.
    std::ranges::stable_sort(ranks, std::greater(), &std::pair<float, int64_t>::first);
    std::vector<int64_t> sorted;
    for (auto& [efficiency, uid] : ranks) sorted.push_back(uid);
    return sorted;
}

// Tells by -1 that there is nothing to choose; callers must test for it before they use the uid.
int64_t First(const std::vector<int64_t>& uids) { return uids.empty() ? -1 : uids[0]; }

std::vector<GoodsInfo> Times(std::vector<GoodsInfo> goods, float factor) {
    for (auto& info : goods) info.count = ToLong(float(info.count) * factor);
    return goods;
}

}  // namespace

namespace GameFunction {

// Null when the player lacks the cabin or the table has no row for its level.
const Static_ShipBuild_t* GetCabinRow(ShipBuildType type) {
    auto* cabin = Cabin(type);
    return cabin ? ShipBuild->GetShipBuildData(type, cabin->buildLevel) : nullptr;
}

// --- Cabins

bool CabinBuildIsCanUpLv(ShipBuildType type, bool isUseProp) {
    auto& player = UserModel::Instance();
    int level = Cabin(type) ? Cabin(type)->buildLevel : 0;
    // The row of the present level holds the conditions and the price of the next step. A cabin
    // that isn't there yet is looked up as level 0.
    auto* row = ShipBuild->GetShipBuildData(type, level);
    return row && level < ShipData->GetShipBuildIsMaxLevel(type, player.mShipStage) &&
           row->UnlcokChapterID <= player.mUnlockChapterID &&
           (!isUseProp || ShipWorkIsPayable(row->UseGoodsIDs, row->UseGoodsCounts));
}

// Takes the heroes' base values without regard to the cabin's job.
// GetAOnWarCabinHeroEffectAttribute passes that job on, so it needs the cabin's row and gives 0
// without one.
float GetAOnWarCanbinHeroAttribute(ShipBuildType type, JobNeedAttrType need) {
    return SumOfCrew(type, [&](auto& hero) { return GetHeroBaseAttribute(hero.heroID, hero.level, need); });
}

float GetAOnWarCabinHeroEffectAttribute(ShipBuildType type, JobNeedAttrType need) {
    auto* row = GetCabinRow(type);
    if (!row) return 0;
    return SumOfCrew(
        type, [&](auto& hero) { return GetHeroEffectAttribute(hero.heroID, hero.level, HeroJobType(row->Job), need); });
}

// --- Places for collectibles

int GetUnLockCabinBuildSlotCount(ShipBuildType type) {
    auto* row = GetCabinRow(type);
    // Without a row there is still one place.
    return row ? row->CollectSlotCount : 1;
}

bool CabinBuildIsCanAddGood(ShipBuildType type) {
    auto* cabin = Cabin(type);
    int owned = GetHaveCollectionCount(type);
    if (!cabin || owned == 0) return false;
    bool isOneFree = owned > int(CollectionIsOnBuild().size());
    return std::ranges::any_of(cabin->collectiblesSlotInfos, [&](auto& slot) {
        auto& place = slot.second;
        // A resting place that still holds an owned collectible can go on with that one, so it
        // needs no other.
        return !IsAtWork(place) && (isOneFree || UserModel::Instance().mCollectInfos.contains(place.collectUID));
    });
}

bool CabinBuildSlotIsCanGetReward(const OrderedMap<int, CollectiblesSlotInfo>& slots) {
    return std::ranges::any_of(slots, [](auto& slot) { return slot.second.makeStatus == TaskStatus::Completed; });
}

bool CabinBuildIsCanGetReward() {
    return std::ranges::any_of(UserModel::Instance().mShipBuildInfos, [](auto& cabin) {
        return CabinBuildSlotIsCanGetReward(cabin.second.collectiblesSlotInfos);
    });
}

// --- The player's collectibles

std::vector<int64_t> GetAllCellectInfoInCollectType(ShipBuildType type) {
    auto* house = FindHouse(type);
    return house ? Owned(house->collects) : std::vector<int64_t>();
}

int GetHaveCollectionCount(ShipBuildType type) { return int(GetAllCellectInfoInCollectType(type).size()); }

std::vector<int64_t> CollectionIsOnBuild() { return InPlaces(true); }
std::vector<int64_t> GetCollectionIsAllOnBuild() { return InPlaces(false); }

std::vector<int64_t> GetOneTypeCollectSortUIDs(ShipBuildType type) {
    // Leaves out whatever sits in a place, even one at rest. GetShowIsToChangeCollectionEfficiency
    // leaves out just those at work, so it may propose one that is resting in a place.
    return ToSpare(GetAllCellectInfoInCollectType(type), GetCollectionIsAllOnBuild());
}

int64_t GetFirstCollectUID(ShipBuildType type) { return First(GetOneTypeCollectSortUIDs(type)); }

int64_t GetShowIsToChangeCollectionEfficiency(CollectType type) {
    return First(ToSpare(Owned(type), CollectionIsOnBuild()));
}

std::vector<int64_t> GetOneKeySellCollections(const std::vector<int64_t>& collectUids,
                                              const std::vector<int64_t>& onBuildCollectUids) {
    // The four most efficient spare ones stay: of 7, the last 3 are returned. With 4 or fewer
    // nothing is, and the min keeps erase from running past the end.
    constexpr size_t kept = 4;
    auto uids = ToSpare(collectUids, onBuildCollectUids);
    uids.erase(uids.begin(), uids.begin() + std::min(kept, uids.size()));
    return uids;
}

float GetCollectEfficiency(int64_t uid) { return Efficiency(uid, Constant::TechnologyPoint); }
float GetCollectGoldEfficiency(int64_t uid) { return Efficiency(uid, Constant::Gold_ID); }

int GetCollectQuality(int64_t uid) {
    auto* row = CollectRow(uid);
    // An unknown uid gets the largest int here and in GetCollectTime, but 0 in GetCollectLv, which
    // matters to whoever compares or adds these values.
    return row ? row->Quality : std::numeric_limits<int>::max();
}

int GetCollectLv(int64_t uid) {
    auto* owned = UserModel::Instance().mCollectInfos.Find(uid);
    return owned ? owned->collectLv : 0;
}

int64_t GetCollectTime(int64_t uid) {
    auto* row = CollectRow(uid);
    return row ? row->BasicProductionTime : std::numeric_limits<int>::max();
}

// --- What a collectible yields

std::vector<GoodsInfo> GetCollectionOutPutIncome(std::string_view collectionId, int collectionLevel) {
    auto* row = Collectibles->GetCollectibles(collectionId);
    if (!row) return {};
    auto goods = GetGoodsInfo(row->RewardTypes, row->RewardIDs, row->RewardCounts);
    auto steps = Utils::ParseFloatStrings(row->LvAddRewardCounts, ';');
    // The table's counts hold for level 1, and each further level adds one step: 10 with a step of
    // 5 makes 20 at level 3. Goods beyond the end of the list of steps don't grow.
    for (size_t i = 0; i < std::min(goods.size(), steps.size()); ++i)
        goods[i].count += ToLong(steps[i] * float(collectionLevel - 1));
    return goods;
}

std::vector<GoodsInfo> GetSellCollectionOutPutIncome(std::string_view collectionId, int collectionLevel) {
    auto* row = Collectibles->GetCollectibles(collectionId);
    // Starts from the yield at that level, without the cabin's bonus: a yield of 20 with a
    // SellFactor of 0.5 sells for 10.
    return Times(GetCollectionOutPutIncome(collectionId, collectionLevel), row ? row->SellFactor : 0);
}

std::vector<GoodsInfo> GetReceiveCollectionOutPutIncome(ShipBuildType type, std::string_view collectionId,
                                                        int collectionLevel) {
    // The cabin's bonus is a share on top: 0.2 turns a yield of 20 into 24.
    return Times(GetCollectionOutPutIncome(collectionId, collectionLevel), 1 + GetCabinCollectionOutPutAddition(type));
}

float GetCabinCollectionOutPutAddition(ShipBuildType type) { return HouseAttribute(type, &House::extraOutput); }

int64_t GetCabinCollectionNeedTime(ShipBuildType type, std::string_view collectID) {
    auto* row = Collectibles->GetCollectibles(collectID);
    // The saving is taken off as time, not as a share: 600 less 90 leaves 510, and 600 less 700
    // gives 0, not a negative time. An unknown collectible needs 0 here, unlike in GetCollectTime.
    return row ? std::max<int64_t>(row->BasicProductionTime - ToLong(GetCabinCollectionNeedTimeAddtion(type)), 0) : 0;
}

float GetCabinCollectionNeedTimeAddtion(ShipBuildType type) { return HouseAttribute(type, &House::savedTime); }

int DrawCollectionLevel() {
    auto* chapter = Chapter->GetChapter(UserModel::Instance().mUnlockChapterID);
    // The chapter's text holds a lowest and a highest number: "2;5" leads to RandomRange(2, 6).
    // With no chapter, or fewer than two numbers, the level is 1.
    auto levels = Utils::ParseIntStrings(chapter ? chapter->CollictibleLevel : "", ';');
    return levels.size() < 2 ? 1 : RandomHelper::RandomRange(levels[0], levels[1] + 1);
}

std::optional<GoodsInfo> GetCollectionBox(int collectType, int rewardLevel) {
    int chapterID = UserModel::Instance().mUnlockChapterID;
    std::string id = Collectibles->GetRewardCollectibles(collectType, rewardLevel, chapterID);
    // No collectible fits the type, reward level and chapter, so there is no box, and callers must
    // test for that. Otherwise the level is drawn anew with each call, and asking twice can give
    // two different levels.
    if (id.empty()) return std::nullopt;
    return GoodsInfo{GoodsType::Collection, id, DrawCollectionLevel()};
}

// --- So many minutes' worth

std::vector<GoodsInfo> GetGoldNotEnoughReward(int64_t minute) {
    // The minutes go in as the count of the prop Gold01, and GetGoodsInfo makes the goods out of
    // that. The four functions below do the same with props of their own.
    return GetGoodsInfo(GoodsType::Props, "Gold01", minute);
}
std::vector<GoodsInfo> GetDiamondNotEnoughReward(int minute) {
    return GetGoodsInfo(GoodsType::Props, "Diamond01", minute);
}
std::vector<GoodsInfo> GetFoodNotEnoughReward(int minute) { return GetGoodsInfo(GoodsType::Props, "Food01", minute); }
std::vector<GoodsInfo> GetWoodNotEnoughReward(int minute) { return GetGoodsInfo(GoodsType::Props, "Wood01", minute); }
std::vector<GoodsInfo> GetTechnologyNotEnoughReward(int minute) {
    return GetGoodsInfo(GoodsType::Props, "TechnologyPoint01", minute);
}

}  // namespace GameFunction

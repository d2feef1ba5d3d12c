#pragma once
// The cabins and deck facilities, one row for each of their levels, from the lowest. A row also says what the step to
// the next level takes.

#include "ShipBuildType.h"
#include "Table.h"

// The pages of the building screen.
enum class BuildPageType { Deck = 1, Cabin, Other };
ENUM_NAMES(BuildPageType, Deck, Cabin, Other)

struct Static_ShipBuild_t {
    int BuildTypeId = 0;  // ShipBuildType
    int Level = 0, UnlcokChapterID = 0, UnlcokFleetLevel = 0;
    std::string Name;
    int Job = 0;            // of its crew (HeroJobType)
    int BuildPageType = 0;  // BuildPageType
    int CollectSlotCount = 0, HeroSlotCount = 0;
    int BuildTime = 0;  // 0: at once
    int Priority = 0;   // the lowest is recommended first
    std::string Res;    // its look on the ship
    std::string Icon;
    std::vector<int> AttributeTypes;  // what it gives the ship
    std::vector<float> AttributeValues;
    std::vector<std::string> UseGoodsIDs;  // the price of the next level
    std::vector<int64_t> UseGoodsCounts;
    std::string Des, Remark;
    FIELDS(BuildTypeId, Level, UnlcokChapterID, UnlcokFleetLevel, Name, Job, BuildPageType, CollectSlotCount,
           HeroSlotCount, BuildTime, Priority, Res, Icon, AttributeTypes, AttributeValues, UseGoodsIDs, UseGoodsCounts,
           Des, Remark)
};

class StaticShipBuild : public ListTable<"ShipBuild", Static_ShipBuild_t> {
  public:
    const Row* GetShipBuildData(ShipBuildType buildTypeID, int buildLevel) const;
    const Row* GetDefaultShipBuildData(ShipBuildType buildTypeID) const;
    int GetShipBuildMaxLevel(ShipBuildType buildTypeID) const;
    int GetMaxOnWarHeroCount(ShipBuildType buildTypeID) const;
    // The level at which the cabin gets that many places for its crew (type 0) or for goods (1); -1 when it never does.
    int GetUnlockLv(ShipBuildType shipBuildType, int slotIndex, int type) const;
    // At least 1.
    int GetCollectionMaxSlotCount(ShipBuildType shipBuildType) const;
    std::vector<int> GetAllShipBuildIDs() const { return Distinct(Rows(), &Row::BuildTypeId); }
    // The first row of each kind, in the order of the table: those of one page, or all that are not on deck.
    std::vector<const Row*> GetAllOneShipBuildData(BuildPageType buildPageType) const;
    std::vector<const Row*> GetAllOneShipCabineBuildData() const;
    const std::vector<std::string>& GetCostPropIds(const Row& row) const { return row.UseGoodsIDs; }
    const std::vector<int64_t>& GetCostPropCounts(const Row& row) const { return row.UseGoodsCounts; }
    const std::vector<Row>& GetAllDatas() const { return All(); }

  private:
    void Derive() override;
    // The levels of a kind; none for a kind that the table does not have.
    const std::vector<const Row*>& Levels(ShipBuildType type) const;

    OrderedMap<int, std::vector<const Row*>> mShipBuildData;
};

namespace StaticDataInterface {
inline constexpr Holder<StaticShipBuild> ShipBuild;
}

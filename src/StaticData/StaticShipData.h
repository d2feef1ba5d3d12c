#pragma once
// The stages through which the ship grows. A row also says what the step to the next stage takes.

#include "ShipBuildType.h"
#include "Table.h"

struct Static_ShipData_t {
    int ShipStage = 0;
    std::string ShipModleID;  // its template
    std::string Name;
    float Camera = 0;           // how much of the sea is in view
    float UpBackgroundPos = 0;  // the sea behind the ship lies between these two
    float DownBackgroundPos = 0;
    float UpPos = 0;  // things drift by between these two
    float DownPos = 0;
    std::string Icon;
    std::vector<int> UnlockBuildIDs;  // the cabins it has (ShipBuildType)
    std::vector<int> BuildMaxLevels;  // how far each of them can be raised
    int CabinBGIndex = 0, GunCount = 0, SailorCount = 0;
    std::string UseGoodsIDs, UseGoodsCounts;
    int UnlcokChapterID = 0, UnlcokFleetLevel = 0;
    std::string Des, Remark;
    FIELDS(ShipStage, ShipModleID, Name, Camera, UpBackgroundPos, DownBackgroundPos, UpPos, DownPos, Icon,
           UnlockBuildIDs, BuildMaxLevels, CabinBGIndex, GunCount, SailorCount, UseGoodsIDs, UseGoodsCounts,
           UnlcokChapterID, UnlcokFleetLevel, Des, Remark)
};

class StaticShipData : public KeyedTable<"ShipData", &Static_ShipData_t::ShipStage> {
  public:
    const Row* GetShipData(int shipStage) const { return Find(shipStage); }
    const Row* GetLastData() const { return LastRow(); }
    int GetMaxStage() const { return LastKey(); }
    const std::vector<const Row*>& GetAllShipData() const { return Rows(); }
    const Row* GetShipDataByGunCount(int gunCount) const {
        return FirstWhere([&](auto& row) { return row.GunCount >= gunCount; });
    }
    const Row* GetShipDataByShipModel(std::string_view shipModelID) const {
        return LastWhere([&](auto& row) { return row.ShipModleID == shipModelID; });
    }
    int GetShipMaxGunCount() const;
    // The cabins of a stage, those of the last one for a stage that the table does not have.
    const std::vector<int>& GetUnlockShipBuildIds(int shipStage) const;
    // How far the cabin can be raised at that stage; 0 when the stage does not have it.
    int GetShipBuildIsMaxLevel(ShipBuildType buildType, int shipStage) const;
};

namespace StaticDataInterface {
inline constexpr Holder<StaticShipData> ShipData;
}

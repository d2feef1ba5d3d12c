#pragma once
// The ships of the fleet: a row for each level of each slot, from 0, the slot before its ship is built. FleetShipKind
// tells what the six parameters mean.

#include "FleetShipKind.h"
#include "Table.h"

struct Static_FleetBuild_t {
    int SlotId = 0, Order = 0, BuildType = 0, BuildChildType = 0, Level = 0, UnlcokFleetLevel = 0;
    std::string Name;
    int Job = 0, HeroSlotCount = 0, BuildTime = 0;
    std::string Res;
    int BodyType = 0, SkinType = 0;
    std::string Icon, BigIcon, Parameter1, Parameter2, Parameter3, Parameter4, Parameter5, Parameter6, UseGoodsIDs,
        UseGoodsCounts, Des, Remark;
    FIELDS(SlotId, Order, BuildType, BuildChildType, Level, UnlcokFleetLevel, Name, Job, HeroSlotCount, BuildTime, Res,
           BodyType, SkinType, Icon, BigIcon, Parameter1, Parameter2, Parameter3, Parameter4, Parameter5, Parameter6,
           UseGoodsIDs, UseGoodsCounts, Des, Remark)
};

class StaticFleetBuild : public ListTable<"FleetBuild", Static_FleetBuild_t> {
  public:
    const Static_FleetBuild_t* GetFleetBuild(int slot, int level) const;
    const Static_FleetBuild_t* GetFleetBuildByPos(int pos) const;
    bool FleetSlotIsMaxLevel(int slot, int level) const;
    // The fleet level that opens the slot.
    int GetFleetSlotUnlockLevel(int slot) const;
    // Whether its ship takes heroes; the row of level 1 decides.
    bool FleetBuildIsCanOnWar(int slotID) const;
    const auto& GetAllDatas() const { return mDatas; }

  protected:
    void Derive() override;

  private:
    OrderedMap<int, int64_t> mShipOnWarHeroCounts;  // by slot
};

namespace StaticDataInterface {
inline constexpr Holder<StaticFleetBuild> FleetBuild;
}

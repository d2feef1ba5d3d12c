#pragma once
// A cabin on a ship of the fleet. The table of FleetCabins says what it shows and where its sign leads.

#include "BattleBuildingObjectData.h"
#include "FleetCabins.h"

class ShipFastEventComponent;

class BattleFleetBuildingObjectData : public BattleBuildingObjectData {
  public:
    // Hangs its sign on the ship that it is on, which may be a new model.
    void InitEvent() override;

    const FleetCabin* mCabin = nullptr;

  protected:
    void UpdateAI(float time) override;

  private:
    void Click();
    bool NeedsHero(const FleetSlotInfo& slot) const;

    Ref<ShipFastEventComponent> mShipFastEventComponent;
    float mRefreshTimer = 0;
};

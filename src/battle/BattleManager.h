#pragma once
// The session in which the ship sails and fights.

#include "StaticData/StaticFleetBuild.h"
#include "model/FleetInfo.h"

class BattleManager : public Singleton<BattleManager> {
  public:
    void OpenBattleScene();

    // The first place of the fleet with a ship of this kind, built or not; null when there is none.
    const FleetSlotInfo* GetFleetShipInfoByType(FleetShipKind kind) const;
};

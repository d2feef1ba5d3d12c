#pragma once
// The session in which the ship sails and fights.

#include "StaticData/StaticFleetBuild.h"
#include "model/FleetInfo.h"

class BattleManager : public Singleton<BattleManager> {
  public:
    void OpenBattleScene();
    void SailStart() { mIsSail = true; }  // on along the route, after a stop or a fight

    // The first place of the fleet with a ship of this kind, built or not; null when there is none.
    const FleetSlotInfo* GetFleetShipInfoByType(FleetShipKind kind) const;

    bool mIsSail = true;

    // While the ship lies still to salvage, all that the crew lands is added up.
    bool mIsSalvage = false;
    OrderedMap<std::string, int64_t> mSalvageGetProps;
};

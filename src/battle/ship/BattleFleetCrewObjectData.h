#pragma once
// The sailor who leads a ship of the fleet. On a work ship they make things and carry them to the store until it is
// full.

#include "BattleCrewObjectData.h"

class BattleFleetShipObjectData;

class BattleFleetCrewObjectData : public BattleCrewObjectData {
  public:
    BattleFleetCrewObjectData();
    BattleFleetShipObjectData& Ship() const;
    void StartLazinessEvent();

    bool mIsHaveWorkItem = false;

  protected:
    void UpdateBaseAI(float time) override;
};

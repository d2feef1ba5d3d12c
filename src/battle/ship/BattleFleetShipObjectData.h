#pragma once
// A ship of the fleet. She sails beside the player's own, never fights, and carries cabins and one sailor.

#include "battle/unit/BattleUnitObjectData.h"

class ShipComponent;
class ShipFastEventComponent;

class BattleFleetShipObjectData : public BattleUnitObjectData {
  public:
    BattleFleetShipObjectData();
    void BattleUpdate(float time) override;
    // The two that can hang over her.
    const std::vector<Ref<ShipFastEventComponent>>& Signs() const;

    Ref<ShipComponent> mShipComponent;  // her places
};

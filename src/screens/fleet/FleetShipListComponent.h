#pragma once
// The small ships that the player has collected.

#include "FleetShipItem.h"
#include "ui/RowList.h"

class FleetShipListComponent : public Component {
  public:
    void Refresh();

    FIELDS(mShips, mCount)

  private:
    void SelectShip(const std::string& shipId);

    RowList<FleetShipItem> mShips;
    Ref<Text> mCount;
};

#pragma once
// For tests of the fleet's windows: a player who has opened the fleet.

#include "GameTest.h"
#include "model/UserModel.h"

class FleetScreenTest : public GameTest {
  protected:
    FleetScreenTest() {
        EnterGame();
        Player().mUnlcokLevelID = 100400;
        Player().mFleetLevel = 2;
        Player().UpdateFleetSlot();
    }

    static FleetSlotInfo& Slot(int id) { return Player().mFleetSlotInfos[id]; }
};

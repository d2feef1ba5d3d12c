#pragma once
// A place of the fleet in the sea: a buoy until a ship is there, and a clock while one is built or raised.

#include "core/CustomBehaviour.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"

class FleetShipPosComponent : public CustomBehaviour {
  public:
    void Update() override;
    void OnClick();

    int mId = 0;  // from 1, in the order of the fleet
    Ref<Object> mObjectEmpty, mObjectBuilding;
    Ref<Image> mImageBuildingTime;
    Ref<Text> mTextBuildingTime;
    FIELDS(mId, mObjectEmpty, mObjectBuilding, mImageBuildingTime, mTextBuildingTime)
    HANDLERS(OnClick)
};

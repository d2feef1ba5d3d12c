#pragma once
// A place of the fleet in the sea: a half-built hull on a raft until a ship is there, and a clock while one is built or
// raised.

#include "core/CustomBehaviour.h"
#include "engine/animation/Rig.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"

class FleetShipPosComponent : public CustomBehaviour {
  public:
    void Update() override;
    void OnClick();

    int mId = 0;  // from 1, in the order of the fleet
    Ref<Object> mObjectEmpty, mObjectBuilding;
    Ref<Rig> mYard;       // the hull grows while she is built
    Ref<Object> mMarker;  // she can be built here; seen from afar only
    Ref<Image> mImageBuildingTime;
    Ref<Text> mTextBuildingTime;
    FIELDS(mId, mObjectEmpty, mObjectBuilding, mYard, mMarker, mImageBuildingTime, mTextBuildingTime)
    HANDLERS(OnClick)

  private:
    void ShowYard(bool isBuilding, float done);
};

#pragma once
// The upper half of a ship's window, and of the crew list that looks for her sailor: her work as a picture, then what
// she achieves, who leads her and what raises her. content/Common/Fleet/ShipHead.prefab is what it looks like; what its
// Use holds stands in the picture's upper right corner.

#include "Prelude.h"
#include "engine/object/Component.h"
#include "model/FleetInfo.h"

namespace engine {
class Image;
class Text;
}  // namespace engine
class FleetBuildOnWarItem;
class FleetShipValues;
class FleetUpgrade;

class FleetShipHead : public Component {
  public:
    // Once for a ship; it follows her record.
    void Show(const std::shared_ptr<FleetSlotInfo>& ship);
    void FrameTick() override;

    Ref<FleetBuildOnWarItem> mSeat;
    FIELDS(mSeat, mPictureObj, mImageWork, mTextDes, mImageShipIcon, mTextLevel, mValues, mUpgrade)

  private:
    Ref<Object> mPictureObj;
    Ref<Image> mImageWork, mImageShipIcon;
    Ref<Text> mTextDes, mTextLevel;
    Ref<FleetShipValues> mValues;
    Ref<FleetUpgrade> mUpgrade;
    std::shared_ptr<const FleetSlotInfo> mShip;
};

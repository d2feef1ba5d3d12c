#pragma once
// The ship that is chosen in the list of the fleet: what she brings, who leads her, and what building or raising her
// takes.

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

class FleetInformationItem : public Component {
  public:
    void Show(std::shared_ptr<FleetSlotInfo> ship);
    void FrameTick() override;
    void ClickSkipBuild();
    void ButtonClick(const std::string& name);

    FIELDS(mTitleText, mIcon, mCurLevel, mDes, mValues, mFleetBuildOnWarItem, mUpgrade)
    HANDLERS(ButtonClick)

  private:
    Ref<Text> mTitleText;
    Ref<Image> mIcon;
    Ref<Text> mCurLevel;
    Ref<Text> mDes;  // until there is something to count
    Ref<FleetShipValues> mValues;
    Ref<FleetBuildOnWarItem> mFleetBuildOnWarItem;
    Ref<FleetUpgrade> mUpgrade;
    std::shared_ptr<FleetSlotInfo> mShip;
    int mShownLevel = 0;
};

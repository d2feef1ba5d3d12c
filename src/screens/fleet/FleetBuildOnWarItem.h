#pragma once
// The seat of the sailor who leads a ship of the fleet, and what he makes better. An empty one draws the eye, since the
// ship rests without him.

#include "Prelude.h"
#include "model/FleetInfo.h"
#include "ui/HeroSeat.h"

namespace engine {
class Text;
}

class FleetBuildOnWarItem : public HeroSeat {
  public:
    void Show(std::shared_ptr<FleetSlotInfo> ship);
    void FrameTick() override;  // follows the record
    // Instead of opening the crew list to choose another: tells about the one who sits there.
    void OnTap(Action<> tapped);

    FIELDS(Base<HeroSeat>, mCanTakeObj, mTextCrewTitle, mTextCrewAdd)
    HANDLERS(OnWarHero)

  private:
    void OnWarHero();
    void Refresh();

    Ref<Object> mCanTakeObj;  // the seat is free, and so is somebody
    Ref<Text> mTextCrewTitle, mTextCrewAdd;
    Action<> mTapped;
    std::shared_ptr<FleetSlotInfo> mShip;
    bool mIsFree = false;
    std::tuple<int, std::string, int> mShown;  // the level of the ship, her sailor with his star, and his level
};

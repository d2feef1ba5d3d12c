#pragma once
// After a defeat: the ways to a stronger ship. Each leaves the fight and opens its screen.

#include "Prelude.h"
#include "engine/object/Component.h"

class UpMySelf : public Component {
  public:
    void Started() override;
    void ButtonClick(std::string key);
    // Leaves the fight for that dialog.
    void Register(Action<std::string, Parameters> jumpAction) { mJumpAction = std::move(jumpAction); }

    FIELDS(mGunUpObj, mShipBuildObj, mHero, mTreasure, mGunFind, mShipPart)
    HANDLERS(ButtonClick)

  private:
    Ref<Object> mGunUpObj, mShipBuildObj, mHero, mTreasure, mGunFind, mShipPart;
    Action<std::string, Parameters> mJumpAction;
};

#pragma once
// What a cabin brings and its next level takes; of one that makes nothing, also what its crew brings.

#include "Prelude.h"
#include "StaticData/ShipBuildType.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class Image;
class Text;
}  // namespace engine
class PropCosts;

class CabinBuildNoProductionSpecialItem : public Component {
  public:
    void Init(ShipBuildType shipBuildType);
    void UpLv();

    FIELDS(mBuildIcon, mCurLvTxt, mNpAttrLabelDesTxt, mNpAttrTxt, mNpNextLvTxt, mNpNextLvRemainTxt, mNextObj, mCosts,
           mLockLvRemainTxt, mUpLvBtn, mUpLvLabelTxt)
    HANDLERS(UpLv)

  private:
    Ref<Image> mBuildIcon;
    Ref<Text> mCurLvTxt, mNpAttrLabelDesTxt, mNpAttrTxt;
    Ref<Text> mNpNextLvTxt, mNpNextLvRemainTxt;
    Ref<Object> mNextObj;
    Ref<PropCosts> mCosts;
    Ref<Text> mLockLvRemainTxt;  // in place of the price
    Ref<Button> mUpLvBtn;
    Ref<Text> mUpLvLabelTxt;
    ShipBuildType mShipBuildType = ShipBuildType::None;
};

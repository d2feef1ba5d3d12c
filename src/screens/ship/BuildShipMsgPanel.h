#pragma once
// One deck facility: what it does now and at its next level, what that takes, and the button that begins the work.

#include "StaticData/StaticShipBuild.h"
#include "engine/object/Component.h"
#include "ui/PropCosts.h"

namespace engine {
class Button;
}

class BuildShipMsgPanel : public Component {
  public:
    // Begun: called when an upgrade has been started.
    void Init(ShipBuildType shipBuildType, Action<> begun);
    void RefreshUI();
    void UpLv();
    void GMButtonClick();

    FIELDS(mIsBuildIngObj, mUnlockLvTxt, mNameTxt, mBuildLvTxt, mBuildDesTxt, mBuildImg, mAttributeNames,
           mAttributeValues, mNextAttributeValues, mCosts, mUpLvButton, mUpLvLabelImg, mRedObj)
    HANDLERS(UpLv, GMButtonClick)

  private:
    void ShowAttributes(const Static_ShipBuild_t& row, const Static_ShipBuild_t* next);

    Ref<Text> mIsBuildIngObj;  // in place of price and button: work is under way, or there is no next level
    Ref<Text> mUnlockLvTxt;    // what blocks the next level, in place of its price
    Ref<Text> mNameTxt, mBuildLvTxt, mBuildDesTxt;
    Ref<Image> mBuildImg;
    std::vector<Ref<Text>> mAttributeNames, mAttributeValues, mNextAttributeValues;  // a line for each
    Ref<PropCosts> mCosts;
    Ref<Button> mUpLvButton;
    Ref<Text> mUpLvLabelImg;
    Ref<Object> mRedObj;
    ShipBuildType mShipBuildType = ShipBuildType::Deck;
    Action<> mUpLvCallBack;
};

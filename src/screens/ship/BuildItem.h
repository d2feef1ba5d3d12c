#pragma once
// A deck facility in the row from which the player picks one to build.

#include "StaticData/ShipBuildType.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

class BuildItem : public Component {
  public:
    void Init(ShipBuildType shipBuildType, Action<ShipBuildType> clicked);
    void Refresh();
    void SetLight(bool isShown);
    bool IsMarked() const { return mRedObj->IsActive(); }  // it can be raised now
    void ButtonClick();

    FIELDS(mBuildingObj, mRedObj, mLightObj, mBuildImg, mLvTxt)
    HANDLERS(ButtonClick)

  private:
    Ref<Object> mBuildingObj, mRedObj, mLightObj;
    Ref<Image> mBuildImg;
    Ref<Text> mLvTxt;
    ShipBuildType mShipBuildType{};
    Action<ShipBuildType> mClickCallBack;
};

#pragma once
// One of the guns that the foundry offers.

#include "GunLook.h"
#include "engine/animation/Tween.h"
#include "model/GunInfo.h"

namespace engine {
class Button;
}

class GunChooseItem : public Component {
  public:
    // It waits above the screen until FlyIn. Taken: called after the player has seen what they got.
    void Init(const GunBaseInfo& gun, Action<> taken);
    Tween FlyIn();
    void ButtonClick(const std::string& name);

    FIELDS(mLook, mGunPowerTxt, mTextGet, mGetButton, mUpPowerSignObj, mIsNewSignObj, mAllCanMarkCanvasG)
    HANDLERS(ButtonClick)

  private:
    void Take();
    void ShowTaken(bool isNew, int oldAptitude);

    Ref<GunLook> mLook;
    Ref<Text> mGunPowerTxt, mTextGet;
    Ref<Button> mGetButton;
    Ref<Object> mUpPowerSignObj, mIsNewSignObj;  // better than the player's own; one that they don't have
    Ref<Object> mAllCanMarkCanvasG;
    GunBaseInfo mGunBaseInfo;
    Action<> mBuyCallBack;
    float mEndPosY = 0;
};

#pragma once
// What the ship wears at her head, body and tail, and the parts there are for each of these places.

#include "StaticData/ShipPartType.h"
#include "engine/object/Component.h"
#include "engine/object/Prefab.h"

namespace engine {
class Button;
class Image;
class Slider;
class Text;
}  // namespace engine

// A place on the ship.
class ShipPartItem : public Component {
  public:
    void Init(ShipPartType type, Action<ShipPartType> clicked);
    void Refresh();
    void SetLight(bool isShown);
    void ButtonClick();

    FIELDS(mQualityImg, mShipPartImg, mEmptySignObj, mLightSignObj, mCanRaiseObj)
    HANDLERS(ButtonClick)

  private:
    Ref<Image> mQualityImg, mShipPartImg;
    Ref<Object> mEmptySignObj, mLightSignObj;
    Ref<Object> mCanRaiseObj;  // there are pieces enough for one of its parts
    ShipPartType mShipPartType{};
    Action<ShipPartType> mChooseStateAct1;
};

// A part in the list. The first cell, without one, takes off what the ship wears; those behind the last part do nothing.
class ChooseShipPartItem : public Component {
  public:
    void Init(const std::string& shipPartId, Action<std::string> clicked);
    void Refresh();
    void SetLight(const std::string& shipPartId);
    void ButtonClick();

    FIELDS(mHaveStateObj, mLockMarkObj, mSuiPianTxt, mSuiPianFillImg, mUpSignObj, mQualityImg, mShipPartImg,
           mCancleStateObj, mLightObj)
    HANDLERS(ButtonClick)

  private:
    Ref<Object> mHaveStateObj, mLockMarkObj;
    Ref<Text> mSuiPianTxt;  // pieces of it, of those that the next level takes
    Ref<Slider> mSuiPianFillImg;
    Ref<Object> mUpSignObj;
    Ref<Image> mQualityImg, mShipPartImg;
    Ref<Object> mCancleStateObj, mLightObj;
    std::string mShipPartId;
    Action<std::string> mClickCallBack;
};

class ShipPartAllItem : public Component {
  public:
    // Opened: called when the player taps one of the places.
    void Init(Action<> opened);
    void Choose(ShipPartType type);
    void ResetLightState();

    void UpLvBtnClick();
    void HideAllEffectLookBtn();
    void AllShipPartEffectMgsBtn();
    void AllShipShowBtnClick();

    FIELDS(mShipPartItems, mContentTran, mChooseShipPartItemObj, mNameTxt, mChooseDesTxt, mRemainLabelObj,
           mMaxLvSignObj, mUpLvBtn, mUpLvTxt, mHideLookBtnSignObj, mEffectTxtMessProTxt, mLightEffectObj)
    HANDLERS(UpLvBtnClick, HideAllEffectLookBtn, AllShipPartEffectMgsBtn, AllShipShowBtnClick)

  private:
    void RefreshUpUI();
    void RefreshToggleHideEffect();
    void ChoosePart(const std::string& shipPartId);
    void RefreshDownMsg();

    std::vector<Ref<ShipPartItem>> mShipPartItems;
    Ref<Object> mContentTran;
    std::shared_ptr<const Prefab> mChooseShipPartItemObj;
    Ref<Text> mNameTxt, mChooseDesTxt;
    Ref<Object> mRemainLabelObj, mMaxLvSignObj;
    Ref<Button> mUpLvBtn;
    Ref<Text> mUpLvTxt;
    Ref<Object> mHideLookBtnSignObj;  // the part counts, but the ship looks as without it
    Ref<Text> mEffectTxtMessProTxt;   // the suit that the parts make up
    Ref<Object> mLightEffectObj;

    std::vector<Ref<ChooseShipPartItem>> mChooseShipPartItems;
    ShipPartType mShipPartType{};
    std::string mCurChooseShipPartID;  // "": none
    Action<> mClickAction1;
};

#pragma once
// Parts of templates in the sea through which the player and the battle reach each other: bubbles to tap, goods to hook,
// the salvage line.

#include "core/CustomBehaviour.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/draw/Sprite.h"

class BattleEffectGoldData;

// A bubble over work that waits. It fills with the work done; a second ring shows the time that is left.
class ShipEventComponent : public CustomBehaviour {
  public:
    void SetClickCallBack(Action<> callBack) { mClickCallBack = std::move(callBack); }
    void Show(float done, float time = 0, float duration = 0);
    void OnClick();
    // A tap that comes a moment too late isn't meant for what lies behind it.
    void Disabled() override;

    Ref<Image> mImageEventValueNum, mImageEventTimeNum;
    Ref<Text> mTextEventTIme;
    Ref<Object> mFinishEffectObject;  // seen once somebody is at work
    FIELDS(mImageEventValueNum, mImageEventTimeNum, mTextEventTIme, mFinishEffectObject)
    OPTIONAL(mImageEventTimeNum, mTextEventTIme, mFinishEffectObject)
    HANDLERS(OnClick)

  private:
    Action<> mClickCallBack;
    bool mIsTapped = false;
};

// An icon on a fleet ship that leads to what can be done there.
class ShipFastEventComponent : public CustomBehaviour {
  public:
    void SetClickCallBack(Action<> callBack) { mClickCallBack = std::move(callBack); }
    void ChangeImageIcon(const std::string& path);
    void OnClick() { mClickCallBack(); }

    Ref<Image> mImageIcon;
    FIELDS(mImageIcon)
    HANDLERS(OnClick)

  private:
    Action<> mClickCallBack;
    std::string mImageName;
};

class UnitCanvasComponent : public CustomBehaviour {
  public:
    std::vector<Ref<ShipFastEventComponent>> mShipFastEventComponentList;
    FIELDS(mShipFastEventComponentList)
};

// Something that drifts by and can be tapped.
class GoldComponent : public CustomBehaviour {
  public:
    void Click();
    // Aims a free hook at it; false when there is none.
    bool Select();

    std::weak_ptr<BattleEffectGoldData> mBattleEffectGoldData;
    Ref<Object> mSelectObject;
    FIELDS(mSelectObject)
    HANDLERS(Click)
};

class ShipSalvageComponent : public CustomBehaviour {
  public:
    void UpdateByPos(Vec2 startPos, Vec2 endPos);
    Ref<Sprite> mLineSpriteRenderer, mHookSpriteRenderer;
    FIELDS(mLineSpriteRenderer, mHookSpriteRenderer)
};

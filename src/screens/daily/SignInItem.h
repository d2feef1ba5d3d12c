#pragma once
// One day of the calendar of gifts. A tap on today's takes it, on any other it explains what is in it.

#include "Prelude.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Text;
}  // namespace engine
class GoodsItem;
class HeroLook;

class SignInItem : public Component {
  public:
    // Today's cell, 1 to 14, whether its gift has been taken or not.
    static int CurrentDay();
    void Show(int day);
    void ButtonClick();

    FIELDS(mItemIndexIcon, mLightFrame, mGetSignObj, mGoodItem, mNormalObj, mSailor, mDayTxt)
    HANDLERS(ButtonClick)
    OPTIONAL(mNormalObj, mSailor, mDayTxt)

  private:
    void SetState();

    Ref<Image> mItemIndexIcon;
    Ref<Object> mLightFrame;  // it can be taken now
    Ref<Object> mGetSignObj;  // it was taken
    Ref<GoodsItem> mGoodItem;
    // The week's last cell is large: a sailor stands there in person.
    Ref<Object> mNormalObj;
    Ref<HeroLook> mSailor;
    Ref<Text> mDayTxt;
    int mDay = 0;
};

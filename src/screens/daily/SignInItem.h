#pragma once
// One day of the calendar of gifts. A tap on today's takes it, on any other it explains what is in it.

#include "engine/object/Component.h"
#include "game.h"

namespace engine {
class Image;
class Text;
}  // namespace engine
class GoodsItem;
class HeroUISkeletonCtr;

class SignInItem : public Component {
  public:
    // Today's cell, 1 to 14, whether its gift has been taken or not.
    static int CurrentDay();
    void Show(int day);
    void ButtonClick();

    FIELDS(mItemIndexIcon, mLightFrame, mGetSignObj, mGoodItem, mNormalObj, mSpecailObj, mHeroLabelQualityImg,
           mHeroQualityBgImg, mHeroUiSkeletonG, mNameTxt, mDayTxt)
    HANDLERS(ButtonClick)
    OPTIONAL(mNormalObj, mSpecailObj, mHeroLabelQualityImg, mHeroQualityBgImg, mHeroUiSkeletonG, mNameTxt, mDayTxt)

  private:
    void ShowHero(const std::string& heroTypeID);
    void SetState();

    Ref<Image> mItemIndexIcon;
    Ref<Object> mLightFrame;  // it can be taken now
    Ref<Object> mGetSignObj;  // it was taken
    Ref<GoodsItem> mGoodItem;
    // The week's last cell is large: a sailor stands there in person.
    Ref<Object> mNormalObj, mSpecailObj;
    Ref<Image> mHeroLabelQualityImg, mHeroQualityBgImg;
    Ref<HeroUISkeletonCtr> mHeroUiSkeletonG;
    Ref<Text> mNameTxt, mDayTxt;
    int mDay = 0;
};

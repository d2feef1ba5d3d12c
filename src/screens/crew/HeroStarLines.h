#pragma once
// What each star of a sailor brings, line by line; those reached are lit.
// content/Dialog/MyHerosDialog/HeroStarLines.prefab is what it looks like.

#include "Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/object/Component.h"

namespace engine {
class Frame;
class Image;
class Panel;
class Prefab;
class ScrollView;
class Text;
}  // namespace engine
struct Static_Hero_t;

class HeroUpStarAttrLineItem : public Component {
  public:
    void Show(int star, const std::string& text, bool isReached);

    FIELDS(mLightImg, mStarImg, mStarTxt, mDesTxt, mDesLightColor32, mDesDarkColor32, mStarSprites)

  private:
    Ref<Panel> mLightImg;  // flashes when the star is reached
    Ref<Image> mStarImg;
    Ref<Text> mStarTxt, mDesTxt;
    Colour mDesLightColor32, mDesDarkColor32;
    std::vector<std::shared_ptr<const Picture>> mStarSprites;  // reached, still to come
    bool mWasDark = false;
};

class HeroStarLines : public Component {
  public:
    // Shown again after a new star, its line flashes.
    void Show(const Static_Hero_t& row);

    FIELDS(mScrollRect, mContentTran, mHeroUpStarAttrLineItem)

  private:
    Ref<ScrollView> mScrollRect;
    Ref<Panel> mContentTran;
    std::shared_ptr<const Prefab> mHeroUpStarAttrLineItem;
    std::vector<Ref<HeroUpStarAttrLineItem>> mLines;
};

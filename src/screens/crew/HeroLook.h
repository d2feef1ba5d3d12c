#pragma once
// What all screens of a single sailor show: figure, name and quality, and of one aboard also stars and skills. Lies on
// the root of the screen; what the template binds to it may stand anywhere below.

#include "Prelude.h"
#include "engine/animation/Tween.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Text;
}  // namespace engine
class HeroUISkeletonCtr;
class SkillUiItem;
struct Static_Hero_t;

class HeroLook : public Component {
  public:
    void Show(const Static_Hero_t& row);
    // Also marks what the next star brings: it blinks, and skills that it improves have an arrow.
    void ShowWithNextStar(const Static_Hero_t& row);

    FIELDS(mHeroUISkeletonCtr, mNameTxt, mQualityIcon, mQualityLightIcon, mStars, mStarLightCanvasGs, mSkillUiItems)
    OPTIONAL(mStars, mStarLightCanvasGs, mSkillUiItems)

  private:
    Ref<HeroUISkeletonCtr> mHeroUISkeletonCtr;
    Ref<Text> mNameTxt;
    Ref<Image> mQualityIcon, mQualityLightIcon;
    std::vector<Ref<Image>> mStars;
    std::vector<Ref<Image>> mStarLightCanvasGs;  // one over each star
    std::vector<Ref<SkillUiItem>> mSkillUiItems;
    Tween mSequeue;
};

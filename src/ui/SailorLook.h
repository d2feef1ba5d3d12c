#pragma once
// A kind of sailor in person, with name and quality. Lies around what the template binds to it.

#include "engine/object/Component.h"
#include "game.h"

namespace engine {
class Image;
class Text;
}  // namespace engine
class HeroUISkeletonCtr;

class SailorLook : public Component {
  public:
    void Show(const std::string& heroTypeID);

    FIELDS(mNameTxt, mHeroUiSkeletonG, mHeroLabelQualityImg, mHeroQualityBgImg)

  private:
    Ref<Text> mNameTxt;
    Ref<HeroUISkeletonCtr> mHeroUiSkeletonG;
    Ref<Image> mHeroLabelQualityImg, mHeroQualityBgImg;
};

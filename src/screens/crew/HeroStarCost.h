#pragma once
// How many of the cards for a sailor's next star the player has, as a bar.
// content/Dialog/MyHerosDialog/HeroStarCost.prefab is what it looks like.

#include "Prelude.h"
#include "engine/object/Component.h"

namespace engine {
class Slider;
class Text;
}  // namespace engine
struct Static_Hero_t;

class HeroStarCost : public Component {
  public:
    // Answers whether there are enough. At the last star the bar is full and says nothing.
    bool Show(const Static_Hero_t& row);

    FIELDS(mFillImg, mSuiPianTxt)

  private:
    Ref<Slider> mFillImg;
    Ref<Text> mSuiPianTxt;
};

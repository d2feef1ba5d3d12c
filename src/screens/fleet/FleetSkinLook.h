#pragma once
// A skin for the fleet's ships in a list: its picture, and how far the player has raised it.
// content/Common/Fleet/SkinLook.prefab is what it looks like.

#include "Prelude.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Slider;
class Text;
}  // namespace engine
struct Static_FleetSkin_t;

// Her picture, as large as the ship: 1 to 3.
const std::string& GetSkinIcon(const Static_FleetSkin_t& skin, int bodyType);

class FleetSkinLook : public Component {
  public:
    void Show(const Static_FleetSkin_t& skin, int bodyType);
    FIELDS(mIcon, mStar, mCount, mUp, mHave, mNotHave)

  private:
    Ref<Image> mIcon;
    Ref<Text> mStar, mCount;
    Ref<Slider> mUp;                           // the way to its next level
    std::vector<Ref<Object>> mHave, mNotHave;  // what shows of an owned one, and of any other
};

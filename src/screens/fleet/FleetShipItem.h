#pragma once
// One of the player's collected ships, as a cell of a list; a tap chooses it.

#include "Prelude.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

struct FleetShipCell {
    std::string id;  // "": an empty place
    std::string message, badge;
    bool isChosen = false;
    Action<std::string> choose;
};

class FleetShipItem : public Component {
  public:
    void Show(const FleetShipCell& cell);
    void ButtonClick();

    FIELDS(mShipIcon, mQualityBgImg, mTextMsg, mChooseLightObj, mDesObj, mTextDes, mNoShip)
    HANDLERS(ButtonClick)

  private:
    Ref<Image> mShipIcon, mQualityBgImg;
    Ref<Text> mTextMsg;  // a line below it
    Ref<Object> mChooseLightObj, mDesObj, mNoShip;
    Ref<Text> mTextDes;  // the badge
    FleetShipCell mCell;
};

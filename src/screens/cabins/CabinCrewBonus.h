#pragma once
// By how much its crew raises what a house for collectibles yields, and shortens the work.

#include "Prelude.h"
#include "StaticData/ShipBuildType.h"
#include "engine/object/Component.h"

namespace engine {
class Text;
}

class CabinCrewBonus : public Component {
  public:
    void Show(ShipBuildType type);

    FIELDS(mPTitleTxt, mPAttrLabelTxts, mPAttrTxts)

  private:
    Ref<Text> mPTitleTxt;
    std::vector<Ref<Text>> mPAttrLabelTxts, mPAttrTxts;
};

#pragma once
// What the crew of the deck or of a cabin brings: how many they are, what they can do, and what it is good for there.

#include "Prelude.h"
#include "StaticData/ShipBuildType.h"
#include "engine/object/Component.h"

namespace engine {
class Text;
}

class CabinMsgPanel : public Component {
  public:
    void Refresh(ShipBuildType place);

    FIELDS(mOnWarTxt, mAttrTxts)

  private:
    Ref<Text> mOnWarTxt;
    std::vector<Ref<Text>> mAttrTxts;  // one for each ability that the job takes
};

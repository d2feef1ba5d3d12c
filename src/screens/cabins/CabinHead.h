#pragma once
// What each window of a cabin begins with: its name, who works there, and what they bring to a house for collectibles.

#include "Prelude.h"
#include "StaticData/ShipBuildType.h"
#include "engine/object/Component.h"

namespace engine {
class Text;
}
class CabinBuildOnWarItem;
class CabinCrewBonus;

class CabinHead : public Component {
  public:
    void Show(ShipBuildType type);

    FIELDS(mNameTxt, mLvTxt, mJobNameTxt, mJobNeedAttrTxt, mCabinBuildOnWarItems, mCrewBonus)

  private:
    void ShowJob(int jobID);
    void OnWarHeroBtnCallBack(int64_t heroUid);

    Ref<Text> mNameTxt, mLvTxt, mJobNameTxt, mJobNeedAttrTxt;
    std::vector<Ref<CabinBuildOnWarItem>> mCabinBuildOnWarItems;
    Ref<CabinCrewBonus> mCrewBonus;
    ShipBuildType mShipBuildType = ShipBuildType::None;
};

#pragma once
// Everyone who works in a cabin, and the places that are still free there.

#include "CabinHeroItem.h"
#include "HeroSignItem.h"
#include "engine/object/Prefab.h"

class CabinCrew : public Component {
  public:
    // They walk over that width, from as many places. Their marks go to `signs`, which lies before the furniture.
    void Init(ShipBuildType shipBuildType, int seats, float width, Object* signs);
    void RefreshState();

    FIELDS(mHeroPrefabObj, mSignPrefabObj)

  private:
    float SeatX(int seat, int seats) const;

    std::shared_ptr<const Prefab> mHeroPrefabObj, mSignPrefabObj;
    ShipBuildType mShipBuildType = ShipBuildType::None;
    float mWidth = 0;
    int mSeats = 0;
    std::vector<Ref<CabinHeroItem>> mCabinHeroItems;
    std::vector<Ref<HeroSignItem>> mHeroSignItems;
};

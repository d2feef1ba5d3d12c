#pragma once
// One deck of the ship cut open: rooms side by side, with pillars between different cabins. From back to front: rooms,
// crew, furniture and marks.

#include "CabinBuildItem.h"
#include "CabinCrew.h"

class CabinBuildLineItem : public Component {
  public:
    void Init(const std::vector<CabinBuildCommonMsg>& rooms);
    void RefreshState();
    void ShowTime();
    // In the rooms of one cabin, or in all.
    void PlayLightAnim(ShipBuildType cabin = ShipBuildType::None);
    CabinBuildItem* Find(const CabinBuildCommonMsg& room) const;  // or null

    FIELDS(mRoomPrefab, mCrewPrefab, mZhuZiPrefab, mRoomsTran, mCrewTran, mFrontTran, mHasOneSeatSign)

  private:
    bool mHasOneSeatSign = false;  // for each cabin, however many work there
    std::shared_ptr<const Prefab> mRoomPrefab, mCrewPrefab, mZhuZiPrefab;
    Ref<Object> mRoomsTran, mCrewTran, mFrontTran;
    std::vector<Ref<CabinBuildItem>> mCabinBuildItems;
    std::vector<Ref<CabinCrew>> mCrews;
};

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
    void PlayLightAnim();
    CabinBuildItem* Find(const CabinBuildCommonMsg& room) const;  // or null

    FIELDS(mRoomPrefab, mCrewPrefab, mZhuZiPrefab, mRoomsTran, mCrewTran, mFrontTran)

  private:
    std::shared_ptr<const Prefab> mRoomPrefab, mCrewPrefab, mZhuZiPrefab;
    Ref<Object> mRoomsTran, mCrewTran, mFrontTran;
    std::vector<Ref<CabinBuildItem>> mCabinBuildItems;
    std::vector<Ref<CabinCrew>> mCrews;
};

#pragma once
// The salvage gun. It has a few hooks; each is aimed at something that drifts by, and lands it once taps and a sailor
// have done enough work.

#include "BattleBuildingObjectData.h"

class BattleCrewObjectData;
class BattleEffectGoldData;

struct SalvageData {
    int mId = 0;  // from 1
    float curClickNum = 0, needClickNum = 100;
    bool mIsNeedClick = false;  // it holds something that is not landed yet
    int mBeginTime = 0;         // the lower, the earlier it was aimed
    std::shared_ptr<BattleEffectGoldData> mCurTargetFloater;
    std::weak_ptr<BattleCrewObjectData> mCurControllCrewData;
};

class BattleBuildingSalvageGunObjectData : public BattleBuildingObjectData {
  public:
    void InitEvent() override;
    void Release() override;

    // The last free one, or null.
    SalvageData* GetFreeSalvageData();
    // Of those that wait for a sailor, the one that was aimed first; or null.
    SalvageData* GetNeedControllSalvageData();
    void WantToFloater(std::shared_ptr<BattleEffectGoldData> floater, SalvageData& hook);
    void StopAllSalvage();

  protected:
    void UpdateAI(float time) override;

  private:
    void Click(SalvageData& hook);
    void UpdateHook(SalvageData& hook);
    static void Free(SalvageData& hook);

    std::array<SalvageData, 4> mSalvageDataList;
    int mAimed = 0;
    float mRefreshTimer = 0;
};

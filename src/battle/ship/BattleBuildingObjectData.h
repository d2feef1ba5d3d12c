#pragma once
// A cabin on deck. It shows itself once it is built, looks as its level says, and has a bubble when there is work.

#include "StaticData/ShipBuildType.h"
#include "battle/unit/BattleUnitObjectData.h"

class BattleBuildingObjectData : public BattleUnitObjectData {
  public:
    BattleBuildingObjectData() { mBattleUnitType = BattleUnitType::BUILD, mIsInvincible = true; }
    void InitAttribute() override;
    virtual void InitEvent();
    void RefreshPaint();
    void UpdateBubble();

    ShipBuildType mShipBuildType{};

  protected:
    void UpdateAI(float time) override;
    // The cabin whose level counts: a box is where its cabin is.
    bool IsBuilt() const;
};

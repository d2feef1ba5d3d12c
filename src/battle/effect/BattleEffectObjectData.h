#pragma once
// What is in the sea and doesn't fight. The plain kind just shows for a while.

#include "battle/object/BattleBaseObjectData.h"

class BattleEffectObjectData : public BattleBaseObjectData {
  public:
    BattleEffectObjectData() { mBaseType = BattleBaseObjectType::EFFECT; }
    void BattleUpdate(float time) final;

    float mNeedDisappearTime = 3;
    float mAppearDelayTimer = 0;

  protected:
    virtual void UpdateAI(float time);
    float mBattleEffectTimer = 0;  // in its present state
};

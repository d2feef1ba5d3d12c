#pragma once
// A bubble, a spark: floats away and shrinks until nothing is left of it.

#include "BattleEffectObjectData.h"

class BattleParticleObjectData : public BattleEffectObjectData {
  public:
    BattleParticleObjectData() { mBaseType = BattleBaseObjectType::PARTICLE; }

    float mCurMoveDir = 90, mCurMoveSpeed = 0;
    float mCurBubbleScale = 1, mCurScaleSpeed = 1;
    float mTargetScale = 0;  // grows to that size instead, and keeps it

  protected:
    void UpdateAI(float time) override;
};

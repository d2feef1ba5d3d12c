/*
 * Moves a particle and changes its size each frame, on top of the plain effect's time limit.
 */
#include "BattleParticleObjectData.h"

#include <algorithm>

#include "battle/object/BattleBaseObjectUnit.h"
#include "engine/object/Object.h"

void BattleParticleObjectData::UpdateAI(float time) {
    BattleEffectObjectData::UpdateAI(time);
    ChangePosWithOutZ(Along(mCurMoveDir, mCurMoveSpeed * time));
    float change = mCurScaleSpeed * time;
    // Stopping at exactly 0 makes the test below work. From size 1 at speed 1 it is gone after a
    // second.
    mCurBubbleScale =
        mTargetScale > 0 ? std::min(mCurBubbleScale + change, mTargetScale) : std::max(mCurBubbleScale - change, 0.f);
    if (mCurBubbleScale == 0) End();
    if (mBattleBaseObjectUnit) mBattleBaseObjectUnit->mObj->SetScale(mCurBubbleScale);
}

/*
 * Holds an effect back for its delay, then runs its UpdateAI unless it is frozen; the plain
 * UpdateAI ends it when its time is up.
 */
#include "BattleEffectObjectData.h"

#include "battle/object/BattleBaseObjectUnit.h"
#include "engine/object/Object.h"

void BattleEffectObjectData::BattleUpdate(float time) {
    if (mAppearDelayTimer > 0) {
        mAppearDelayTimer -= time;
        if (mAppearDelayTimer >= 0) return;
        // What is left of the frame counts already: a delay of 0.02 in a frame of 0.05 leaves 0.03
        // for UpdateAI.
        time = -std::exchange(mAppearDelayTimer, 0.f);
    }
    if (!mIsStatic) UpdateAI(time);
}

void BattleEffectObjectData::UpdateAI(float time) {
    mBattleEffectTimer += time;
    if (mBattleEffectTimer >= mNeedDisappearTime) End();
}

// Those on the player's side that call for an enemy of their own: they stay on their half of the sea.

#include <cmath>

#include "BattleBaseAI.h"
#include "battle/BattleManager.h"
#include "battle/object/BattleBaseObjectUnit.h"

namespace {

// Never calls for a move: it waits until a target is in range, then turns, stops and hits.
class BattleCommonAI : public BattleBaseAI {
  public:
    using BattleBaseAI::BattleBaseAI;
    void BattleUpdate(float) override {
        if (mOwner.IsHaveExecuteAction() || !mOwner.mBaseAttackSkill) return;
        // Asked again below, because LockOn may find nobody. A target once locked is kept until
        // IsHaveLockOnTarget says no.
        if (!mOwner.IsHaveLockOnTarget()) LockOn();
        if (!mOwner.IsHaveLockOnTarget() || !mOwner.IsTargetInBaseAttackRange()) return;
        float angle = Heading(mOwner.BodyPos(), mOwner.mCurLockOnTarget->mPos);
        mOwner.ChangeDirectionByAngle(angle);
        mOwner.mBattleBaseObjectUnit->SetMoveStatus(false);
        if (!mOwner.CanBaseAttack()) return;
        TriggerData attack;
        attack.MoveDir = angle;
        attack.TargetEnemy = mOwner.mCurLockOnTarget;
        mOwner.StartBaseAttack(std::move(attack));
    }

  private:
    void LockOn() {
        mOwner.mCurLockOnTarget = nullptr;
        float nearest = 0;
        for (auto* enemy : BattleManager::Instance().GetHostileUnitList(mOwner.mCampType)) {
            float y = enemy->mPos.y;
            // A unit at y = 0 counts to the half above, an enemy at y = 0 to neither.
            bool isMine = mOwner.mPos.y < 0 ? y < 0 : y > 0;
            if (!isMine || !enemy->IsEnableAttacked()) continue;
            // Nearest means nearest to the line y = 0, not to this unit: of enemies at y = 3 and y
            // = 5 the first is taken, and on a tie the earlier in the list stays.
            if (mOwner.mCurLockOnTarget && std::abs(y) >= nearest) continue;
            mOwner.mCurLockOnTarget = enemy->Shared(enemy);
            nearest = std::abs(y);
        }
    }
};

}  // namespace

std::unique_ptr<BattleBaseAI> MakeCommonAI(BattleUnitObjectData& owner) {
    return std::make_unique<BattleCommonAI>(owner);
}

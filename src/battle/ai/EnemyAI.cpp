// How enemies fight. The ship lies in the middle of the sea, at (0, 0).

#include <cmath>

#include "BattleBaseAI.h"
#include "battle/BattleManager.h"
#include "battle/object/BattleBaseObjectUnit.h"
#include "core/helpers/RandomHelper.h"

namespace {

// Common ground of the enemy kinds below: aiming at the ship's middle, and acts that end by
// standing still.
class EnemyAI : public BattleBaseAI {
  public:
    using BattleBaseAI::BattleBaseAI;

  protected:
    float ToShip() const { return Heading(mOwner.BodyPos(), Vec2()); }
    void StandStill() { mOwner.mBattleBaseObjectUnit->SetMoveStatus(false); }
    void Attack(float angle, UnitPtr target = nullptr) {
        TriggerData attack;
        attack.MoveDir = angle;
        attack.TargetEnemy = std::move(target);
        mOwner.ChangeDirectionByAngle(angle);
        mOwner.StartBaseAttack(std::move(attack));
        StandStill();
    }
    // Unlike Attack, this doesn't turn the unit; the angle goes into the skill alone.
    void Cast(const BattleSkillData& skill, float angle) {
        TriggerData cast;
        cast.MoveDir = angle;
        mOwner.StartSkillById(skill.mSkillId, std::move(cast));
        StandStill();
    }
};

// Goes for the nearest one and hits.
class BattleNormalEnemyAI : public EnemyAI {
  public:
    using EnemyAI::EnemyAI;
    void BattleUpdate(float time) override {
        if (mOwner.IsHaveExecuteAction()) return;
        // A lock is kept while it holds, even if somebody else comes nearer.
        if (!mOwner.IsHaveLockOnTarget()) {
            auto* nearest =
                BattleManager::Instance().GetOneNearestEnemyByPos(mOwner.mPos, GetEnemyCampType(mOwner.mCampType));
            mOwner.mCurLockOnTarget = nearest ? nearest->Shared(nearest) : nullptr;
        }
        auto& target = mOwner.mCurLockOnTarget;
        if (!target) return StandStill();
        float angle = Heading(mOwner.BodyPos(), target->BodyPos());
        // Out of range it walks; in range it stands and faces the target, also between two hits.
        if (!mOwner.IsTargetInBaseAttackRange()) return mOwner.UpdateMoveToTarget(time, target->BodyPos());
        mOwner.ChangeDirectionByAngle(angle);
        if (mOwner.CanBaseAttack())
            Attack(angle, target);
        else
            StandStill();
    }
};

// Stays where it is: skills first, then plain attacks. Some bosses always look the same way.
class BattleNotMoveEnemyAI : public EnemyAI {
  public:
    BattleNotMoveEnemyAI(BattleUnitObjectData& owner, BattleObjectDirectionType looks)
        : EnemyAI(owner), mLooks(looks) {}
    void BattleUpdate(float) override {
        if (!mOwner.IsHaveExecuteAction()) {
            if (auto* skill = GetCanUseSkill())
                Cast(*skill, ToShip());
            else if (mOwner.CanBaseAttack())
                Attack(ToShip());
        }
        // Set last and in every frame, because Attack turns the unit towards the ship; NONE leaves
        // that turn as it is.
        if (mLooks != BattleObjectDirectionType::NONE) mOwner.mCurDirection = mLooks;
    }

  private:
    BattleObjectDirectionType mLooks;
};

// Wanders about on its side of the sea, and shoots when it is near enough.
class BattleAttackAndMoveEnemyAI : public EnemyAI {
  public:
    using EnemyAI::EnemyAI;
    void BattleUpdate(float time) override {
        // Within 1 counts as arrived, which frees the goal and starts a rest.
        if (mTarget && Distance(mOwner.BodyPos(), *mTarget) < 1) {
            mTarget.reset();
            mWaitTimer = 1;
        }
        // Just the distance along y is compared. With mCheckRange 7 and y = 12 it moves on towards
        // its goal, or (0, 0) without one, and neither attacks nor rests until y is below 7.
        if (std::abs(mOwner.mPos.y) >= mOwner.mBaseAttackSkill->mCheckRange)
            return mOwner.UpdateMoveToTarget(time, mTarget.value_or(Vec2()));
        if (mOwner.CanBaseAttack()) {
            mTarget.reset();
            return Attack(ToShip());
        }
        if (mOwner.IsHaveExecuteAction()) {
            // Renewed in each frame of the action, so the rest of 1 starts when the action is
            // over.
            mWaitTimer = 1;
            return;
        }
        if ((mWaitTimer -= time) > 0) return StandStill();
        if (!mTarget) {
            // The sign chosen below keeps it on its side: at y = -5 a draw of 6 becomes -6.
            float y = RandomHelper::RandomRange(4.f, 7.f);
            mTarget = {RandomHelper::RandomRange(-4.5f, 4.5f), mOwner.mPos.y > 0 ? y : -y};
        }
        mOwner.UpdateMoveToTarget(time, *mTarget);
    }

  private:
    std::optional<Vec2> mTarget;
    float mWaitTimer = 0;
};

// Flies across the sea for its strongest skill.
class BattleBossPlaneEnemyAI : public EnemyAI {
  public:
    using EnemyAI::EnemyAI;
    void BattleUpdate(float time) override {
        if (mFlight != Flight::None)
            UpdateSuperSkill(time);
        else if (!mOwner.IsHaveExecuteAction())
            Choose();
        // Written after the acts, so the plane looks right even as it flies towards lower x.
        mOwner.mCurDirection = BattleObjectDirectionType::RIGHT;
    }

  private:
    enum class Flight { None, Out, Casts };
    static constexpr float kFarEnd = -5;

    void Choose() {
        auto* skill = GetCanUseSkill();
        // Choosing this skill only starts the flight; the cast waits until the far end is reached.
        if (skill && skill->mSkillId == "Boss5_Skill4")
            mFlight = Flight::Out;
        else if (skill)
            Cast(*skill, ToShip());
        else if (mOwner.CanBaseAttack())
            Attack(ToShip());
    }
    void UpdateSuperSkill(float time) {
        if (mFlight == Flight::Out) {
            mOwner.UpdateMoveForward(time, 180);
            if (mOwner.mPos.x > kFarEnd) return;
            // The choice is made anew at the far end and may bring another skill or none. Without
            // one the flight just ends there; with one, it is cast at angle 0 and Casts lasts
            // until the action is over.
            auto* skill = GetCanUseSkill();
            if (skill) Cast(*skill, 0);
            mFlight = skill ? Flight::Casts : Flight::None;
        } else if (!mOwner.IsHaveExecuteAction()) {
            // Jumps back to the middle in x and keeps y.
            mOwner.SetPosWithOutZ({0, mOwner.mPos.y});
            mFlight = Flight::None;
        }
    }
    Flight mFlight = Flight::None;
};

}  // namespace

std::unique_ptr<BattleBaseAI> MakeEnemyAI(std::string_view key, BattleUnitObjectData& owner) {
    using enum BattleObjectDirectionType;
    // Those that stay put share one class and differ in the fixed look; NONE leaves them free to
    // turn.
    if (key == "NotMove" || key == "Boss_UFO") return std::make_unique<BattleNotMoveEnemyAI>(owner, NONE);
    if (key == "Boss_Monkey") return std::make_unique<BattleNotMoveEnemyAI>(owner, LEFT);
    if (key == "Boss_Ship") return std::make_unique<BattleNotMoveEnemyAI>(owner, RIGHT);
    if (key == "Boss_Plane") return std::make_unique<BattleBossPlaneEnemyAI>(owner);
    if (key == "AttackAndMove") return std::make_unique<BattleAttackAndMoveEnemyAI>(owner);
    return std::make_unique<BattleNormalEnemyAI>(owner);
}

// How shots fly.

#include <algorithm>
#include <cmath>

#include "BattleBulletObjectData.h"

namespace {

// Corrects by one turn at most: -30 becomes 330 and 370 becomes 10, but 800 would become 440. What
// is added per frame must therefore stay below a full turn.
float Turned(float angle) { return angle < 0 ? angle + 360 : angle > 360 ? angle - 360 : angle; }

}  // namespace

// One way of flying is used per frame, the first that the config allows in this order: turning,
// after one enemy, to a fixed place, round the creator, straight on.
void BattleBulletObjectData::UpdateAI(float time) {
    auto& config = *mCommonBulletConfig;
    if (mIsStatic) {
        // No time passes, so the angles stand still while the place still follows the creator.
        if (config.mIsSurroundMode) UpdateSurround(0);
        return;
    }
    // mBaseTimer already holds this frame's time, so it is taken off to get the age at its start.
    // The heading becomes 180 meanwhile, and the start direction is not kept.
    if (config.mIsDelayAim && mBaseTimer - time < config.mDelayAimTimer) {
        mMoveDir = 180;
        return;
    }
    if (config.mIsDestroyWithCreater && mCreater && !mCreater->mIsActive) End();

    if (config.mIsUseAngleSpeed) {
        if (!mTargetEnemy && !mLastTargetPos && !config.mIsMoveToTargetPos) return;
        if (config.mIsMoveToTargetPos)
            mLastTargetPos = mTargetPos;
        else if (mTargetEnemy)
            mLastTargetPos = mTargetEnemy->BodyPos();
        // mLastTargetPos is set by now, since the check above returned when there was nothing to
        // aim at. Until the start time it flies straight on.
        if (mBaseTimer >= config.mAngleMoveStartTime) TurnTowards(*mLastTargetPos, time);
        ChangePosWithOutZ(Along(mMoveDir, mMoveSpeed * time));
    } else if (config.mIsAppointTargetEnemy) {
        if (!mTargetEnemy) return End();
        mMoveDir = Heading(mPos, mTargetEnemy->BodyPos());
        if (FlyTo(mTargetEnemy->BodyPos(), time)) End();
    } else if (config.mIsMoveToTargetPos) {
        if (FlyTo(mTargetPos, time) && config.mIsDestroyWhenArrive) End();
    } else if (config.mIsSurroundMode) {
        UpdateSurround(time);
    } else {
        if (config.mIsBoomerangMode) {
            // The speed passes zero and turns negative, which brings it back along its line: from
            // 15 with 0.5 it stops after half a second.
            mMoveSpeed -= config.mBoomerangSpeed * time * 60;  // told for each frame of a sixtieth of a second
            mSelfRotationDir = Turned(mSelfRotationDir + config.mBoomerangSelfRotation * time);
        }
        Vec2 velocity = Along(mMoveDir, mMoveSpeed);
        if (config.mIsHaveAcceleration) {
            mCurAcceleration = mCurAcceleration + Vec2{config.mAccelerationX, config.mAccelerationY} * time;
            velocity = velocity + mCurAcceleration;
        }
        ChangePosWithOutZ(velocity * time);
    }
}

bool BattleBulletObjectData::FlyTo(Vec2 target, float time) {
    // A step of 1.5 with 2 to go moves on; with 1 to go it lands right on the target instead of
    // flying past.
    if (mMoveSpeed * time < Distance(mPos, target)) {
        ChangePosWithOutZ(Along(Heading(mPos, target), mMoveSpeed * time));
        return false;
    }
    SetPosWithOutZ(target);
    // The large time runs the delay out at once. Later arrivals change nothing, as
    // mIsAlreadyDelayDamage lets it happen once.
    if (mCommonBulletConfig->mBulletDamageType == BulletDamageType::Delay) UpdateDelayDamage(10000);
    return true;
}

void BattleBulletObjectData::TurnTowards(Vec2 aim, float time) {
    float wanted = Heading(mPos, aim);
    float turn = std::remainder(wanted - mMoveDir, 360.f);  // the shorter way round
    float step = mCommonBulletConfig->mAngleSpeed * time;
    // Within one step, or 3 degrees, it snaps to the aim rather than swinging round it. At 9
    // degrees a frame from 350 to 10 it goes 359, 8, 10.
    if (std::abs(turn) <= std::max(step, 3.f))
        mMoveDir = wanted;
    else
        mMoveDir = Turned(mMoveDir + std::copysign(step, turn));
}

void BattleBulletObjectData::UpdateSurround(float time) {
    auto& config = *mCommonBulletConfig;
    mCurSurroundDir = Turned(mCurSurroundDir + config.mSurroundSpeedDir * time);
    float angle = Turned(mCurSurroundDir + 180);
    if (config.mIsSurroundSelfRotation)
        mSelfRotationDir = Turned(mSelfRotationDir + config.mSurroundSelfRotation * time);
    if (config.mIsChangeRange) {  // swings between its limits
        auto& limit = config.mChangeRangeLimit;
        float& range = mCurSurroundRange;
        range += mCurChangeRangeSpeed * time;
        // A limit of 0 means none. The sign is set afresh from the config at each end, so the
        // swing turns back whatever it was before.
        if (limit.Start != 0 && range <= limit.Start) {
            range = limit.Start;
            mCurChangeRangeSpeed = std::abs(config.mChangeRangeSpeed);
        }
        if (limit.End != 0 && range >= limit.End) {
            range = limit.End;
            mCurChangeRangeSpeed = -std::abs(config.mChangeRangeSpeed);
        }
    }
    if (config.mIsChangeRotationBySpeedDir) mSelfRotationDir = angle + (config.mChangeRangeSpeed > 0 ? 90.f : -90.f);
    Vec2 place = Vec2(mCreater->mPos) + Along(angle, mCurSurroundRange);
    if (config.mIsSelfSurround) {
        mCurSelfSurroundDir = Turned(mCurSelfSurroundDir + config.mSelfSurroundSpeedDir * time);
        float own = Turned(mCurSelfSurroundDir + 180);
        place = place + Along(own, config.mSelfSurroundRange);
        mSelfRotationDir = own - 90;
    }
    // Compares with the old mPos, so it has to come before SetPosWithOutZ.
    if (!config.mIsResRotate && time > 0)
        mCurDirection = place.x < mPos.x ? BattleObjectDirectionType::LEFT : BattleObjectDirectionType::RIGHT;
    SetPosWithOutZ(place);
}

float BattleBulletObjectData::UpdateRotation() {
    auto& config = *mCommonBulletConfig;
    if (config.mIsBoomerangMode || config.mIsSurroundSelfRotation || config.mIsChangeRotationBySpeedDir ||
        config.mIsSelfSurround)
        return mSelfRotationDir;
    if (!config.mIsResRotate && !config.mIsChainMode) return 0;
    // To the left it is mirrored instead of turned over: no fish swims on its back.
    ChangeDirectionByAngle(mMoveDir);
    // Facing left, a heading of 150 turns the mirrored picture by -30.
    return mCurDirection == BattleObjectDirectionType::LEFT ? mMoveDir - 180 : mMoveDir;
}

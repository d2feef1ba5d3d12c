#pragma once
// How one shot of a skill flies, hits and ends.

#include <memory>
#include <vector>

#include "battle/object/BattleTypes.h"
#include "engine/object/Prefab.h"

enum class BulletDamageType {
    None,
    CollisionAndDestroy,  // hurts whom it meets, and is gone after so many; None does the same
    Delay,                // hurts all around once, after a while
    Interval              // hurts all around again and again
};
ENUM_NAMES(BulletDamageType, None, CollisionAndDestroy, Delay, Interval)

enum class TriggerBulletsType { None, Immediately, Delay, Interval, Hit };
ENUM_NAMES(TriggerBulletsType, None, Immediately, Delay, Interval, Hit)

struct CommonBulletConfig {
    // --- Looks. What is missing here is that of the skill.
    std::shared_ptr<const Prefab> mBulletRes, mBoomRes;
    std::shared_ptr<const Prefab> mHitLineRes;  // from where it came to whom it hits; one unit long, to the right
    float mBulletScale = 1, mBoomScale = 1;
    BattleObjectHierarchyType mBattleObjectHierarchyType = BattleObjectHierarchyType::DEFAULT;
    bool mIsResRotate = true;  // points where it flies

    // --- Where it begins
    float mDelayTime = 0;
    bool mIsFixX = true, mIsFixY = true;  // an exact offset; otherwise one from the range
    float mOffsetX = 0, mOffsetY = 0;
    Range mOffsetXRange, mOffsetYRange;
    float mStartDir = 0;  // added to the skill's direction
    bool mIsRandomStartDir = false;
    Range mStartDirRange;
    bool mIsAutoAimTarget = false;        // at the nearest enemy
    bool mIsStartPosByAimTarget = false;  // right upon it

    // --- How it flies
    float mStartSpeed = 15;
    bool mIsHaveAcceleration = false;
    float mAccelerationX = 0, mAccelerationY = 0;
    bool mIsUseAngleSpeed = false;  // turns towards its target, so many degrees a second
    float mAngleSpeed = 0, mAngleMoveStartTime = 0;
    bool mIsAppointTargetEnemy = false;  // follows one enemy and hits nobody else
    bool mIsMoveToTargetPos = false, mIsDestroyWhenArrive = false;
    bool mIsDelayAim = false;  // waits before it moves
    float mDelayAimTimer = 0;
    bool mIsBoomerangMode = false;
    float mBoomerangSpeed = 0, mBoomerangSelfRotation = 0;
    bool mIsSurroundMode = false;  // round its creator
    float mSurroundStartDir = 0, mSurroundSpeedDir = 0, mSurroundRange = 0;
    bool mIsChangeRange = false;
    Range mChangeRangeLimit;
    float mChangeRangeSpeed = 0;
    bool mIsSurroundSelfRotation = false;
    float mSurroundSelfRotation = 0;
    bool mIsChangeRotationBySpeedDir = false;
    bool mIsSelfSurround = false;  // on a small circle of its own besides
    float mSelfSurroundSpeedDir = 0, mSelfSurroundRange = 0, mSelfSurroundStartDir = 0;
    bool mIsChainMode = false;  // a line to its creator, so long at scale 1
    float mChainModeValue = 0;

    // --- Whom it hits
    BulletDamageType mBulletDamageType = BulletDamageType::None;
    float mDelayDamageTime = 0, mIntervalDamageTime = 0;
    float mCollisionRange = 0.4f;
    int mBulletCanAttackEnemyNum = 1;
    bool mCanAttackRepeatEnemy = false;
    float mAdditionalDamageRate = 1;  // of what set it off

    // --- How it ends
    float mDurationTime = 4;
    bool mIsDestroyWithCreater = false;

    // --- It jumps on to those nearby
    bool mIsContagionMode = false;
    int mCanContagionMaxNum = 3, mCanContagionMinNum = 1, mContagionTargetNum = 1;
    float mContagionProbability = 1, mContagionDivisionProbability = 1, mContagionRange = 1;
    bool mIsContagionAutoAimTarget = false;

    // --- It sets off others
    bool mIsUseTriggerBullets = false;
    TriggerBulletsType mTriggerBulletsType = TriggerBulletsType::None;
    float mTriggerBulletsIntervalTime = 0, mTriggerBulletsProbability = 0;
    std::vector<CommonBulletConfig> mBullets;

    FIELDS(mBulletRes, mBoomRes, mHitLineRes, mBulletScale, mBoomScale, mBattleObjectHierarchyType, mIsResRotate,
           mDelayTime, mIsFixX, mIsFixY, mOffsetX, mOffsetY, mOffsetXRange, mOffsetYRange, mStartDir, mIsRandomStartDir,
           mStartDirRange, mIsAutoAimTarget, mIsStartPosByAimTarget, mStartSpeed, mIsHaveAcceleration, mAccelerationX,
           mAccelerationY, mIsUseAngleSpeed, mAngleSpeed, mAngleMoveStartTime, mIsAppointTargetEnemy,
           mIsMoveToTargetPos, mIsDestroyWhenArrive, mIsDelayAim, mDelayAimTimer, mIsBoomerangMode, mBoomerangSpeed,
           mBoomerangSelfRotation, mIsSurroundMode, mSurroundStartDir, mSurroundSpeedDir, mSurroundRange,
           mIsChangeRange, mChangeRangeLimit, mChangeRangeSpeed, mIsSurroundSelfRotation, mSurroundSelfRotation,
           mIsChangeRotationBySpeedDir, mIsSelfSurround, mSelfSurroundSpeedDir, mSelfSurroundRange,
           mSelfSurroundStartDir, mIsChainMode, mChainModeValue, mBulletDamageType, mDelayDamageTime,
           mIntervalDamageTime, mCollisionRange, mBulletCanAttackEnemyNum, mCanAttackRepeatEnemy, mAdditionalDamageRate,
           mDurationTime, mIsDestroyWithCreater, mIsContagionMode, mCanContagionMaxNum, mCanContagionMinNum,
           mContagionTargetNum, mContagionProbability, mContagionDivisionProbability, mContagionRange,
           mIsContagionAutoAimTarget, mIsUseTriggerBullets, mTriggerBulletsType, mTriggerBulletsIntervalTime,
           mTriggerBulletsProbability, mBullets)
};

#pragma once
// The skill that most are: shots, with an effect on the one who fires them and on those they hit.

#include "battle/bullet/CommonBulletConfig.h"
#include "battle/unit/BattleAdditionalEffect.h"
#include "skills/config/SkillDataObject.h"

struct SkillConfig_Common : SkillConfigBase {
    float mDefaultDamageRate = 1;

    // --- For shots that don't say it themselves. A scale of -1 leaves them theirs.
    std::shared_ptr<const Prefab> mDefaultBulletRes, mDefaultBoomRes;
    float mDefaultBulletScale = 1, mDefaultBoomScale = 1;

    // --- Where the shots begin: at the caster, at the given place, at the target or at a fixed point, whichever is set
    // first; and where they fly
    bool mIsStartWithCreater = true, mIsSetPosByCreater = false, mIsBulletPosWithEnemy = false;
    Vec2 mDefaultBulletStartPos;
    float mShiftDisByDir = 0;  // so far ahead
    bool mIsSameDirWithCreater = true;
    bool mIsBulletMoveDirWithCreater = false;
    float mDefaultBulletMoveDir = 0;
    bool mIsBulletMoveTargetPosWithCreater = false;

    // --- The caster moves
    float mStartMoveTime = 0, mMoveSpeed = 0, mMoveDir = 0;

    // --- Shown where each shot begins, below it
    std::shared_ptr<const Prefab> mOtherRes;
    float mOtherResTime = 0, mOtherResScale = 1;

    // --- More shots, by the caster's attribute BulletCreateNumAddition, and how they share the time and the directions
    bool mIsAffectFirstLevelBullet = false, mIsAffectSecondLevelBullet = false;
    float mFixedDelayTime = 0, mMaxDelayTime = 0;
    bool mIsAutoSurroundMode = false;
    bool mIsScatterInRange = false;
    Range mScatterRange;
    float mScatterIntervalAngle = 0;

    std::vector<BattleAdditionalEffectConfig> mAdditionalEffectList;
    bool mIsEffectAllBullet = false;  // the shots carry them as well
    std::vector<CommonBulletConfig> mBullets;

    FIELDS(Base<SkillConfigBase>, mDefaultDamageRate, mDefaultBulletRes, mDefaultBoomRes, mDefaultBulletScale,
           mDefaultBoomScale, mIsStartWithCreater, mIsSetPosByCreater, mIsBulletPosWithEnemy, mDefaultBulletStartPos,
           mShiftDisByDir, mIsSameDirWithCreater, mIsBulletMoveDirWithCreater, mDefaultBulletMoveDir,
           mIsBulletMoveTargetPosWithCreater, mStartMoveTime, mMoveSpeed, mMoveDir, mOtherRes, mOtherResTime,
           mOtherResScale, mIsAffectFirstLevelBullet, mIsAffectSecondLevelBullet, mFixedDelayTime, mMaxDelayTime,
           mIsAutoSurroundMode, mIsScatterInRange, mScatterRange, mScatterIntervalAngle, mAdditionalEffectList,
           mIsEffectAllBullet, mBullets)
};

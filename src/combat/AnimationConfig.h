#pragma once
// What a figure's template tells the fight about it: how large it is, where effects hold on to it, and which of its
// clips are what.

#include <vector>

#include "core/CustomBehaviour.h"
#include "skills/config/EffectConfig.h"

namespace TQ::Combat {

// The first two stand for those that the figure names.
enum class AnimationType {
    None,
    DefaultAttack,
    DefaultRelease,
    Idle,
    Attack,
    Move,
    Dead,
    Release,
    Release2,
    Release3,
    Release4,
    Release5,
    Release6,
    Release7
};
ENUM_NAMES(AnimationType, None, DefaultAttack, DefaultRelease, Idle, Attack, Move, Dead, Release, Release2, Release3,
           Release4, Release5, Release6, Release7)

struct ModelPoint {
    ViewPointType mViewPointType = ViewPointType::Root;
    Ref<Object> mPoint;
    FIELDS(mViewPointType, mPoint)
};

struct AnimationTime {
    AnimationType mAnimationType = AnimationType::None;
    std::string mClip;  // without a name it is that of the type
    float mTotalTime = 1;
    float mKeyPointTime = 0;  // when it strikes or lets go
    FIELDS(mAnimationType, mClip, mTotalTime, mKeyPointTime)
};

class AnimationConfig : public CustomBehaviour {
  public:
    AnimationType ConvertAnimationType(AnimationType type) const;
    AnimationTime GetTime(AnimationType type) const;  // as a new one when the figure says nothing of it
    Object* GetPoint(ViewPointType type) const;       // its own object when it has no such point

    float mModeRadius = 0.5f;
    std::vector<ModelPoint> mModelPoints;
    AnimationType mDefaultAttack = AnimationType::Attack, mDefaultRelease = AnimationType::Release;
    std::vector<AnimationTime> mAnimationTimes;
    FIELDS(mModeRadius, mModelPoints, mDefaultAttack, mDefaultRelease, mAnimationTimes)
};

}  // namespace TQ::Combat

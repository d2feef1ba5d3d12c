/*
 * Answers what a figure's template says of its clips and points, with a fallback where it says
 * nothing.
 */
#include "AnimationConfig.h"

#include <algorithm>

#include "engine/object/Register.h"

namespace TQ::Combat {

COMPONENT(AnimationConfig)

AnimationType AnimationConfig::ConvertAnimationType(AnimationType type) const {
    if (type == AnimationType::DefaultAttack) return mDefaultAttack;
    return type == AnimationType::DefaultRelease ? mDefaultRelease : type;
}

AnimationTime AnimationConfig::GetTime(AnimationType type) const {
    type = ConvertAnimationType(type);
    auto found = std::ranges::find(mAnimationTimes, type, &AnimationTime::mAnimationType);
    AnimationTime time = found == mAnimationTimes.end() ? AnimationTime{type} : *found;
    // The name is that of the converted type: DefaultAttack, with mDefaultAttack at Attack and no
    // entry, gives the clip "Attack", a total time of 1 and a key point at 0.
    if (time.mClip.empty()) time.mClip = EnumName(type);
    return time;
}

Object* AnimationConfig::GetPoint(ViewPointType type) const {
    auto found = std::ranges::find(mModelPoints, type, &ModelPoint::mViewPointType);
    return found != mModelPoints.end() && found->mPoint ? found->mPoint.get() : object;
}

}  // namespace TQ::Combat

#include "HeroUISkeletonCtr.h"

#include <cmath>

#include "engine/object/Object.h"
#include "engine/object/Register.h"

COMPONENT(HeroUISkeletonCtr)

void HeroUISkeletonCtr::Init(int spineIndex) {
    if (spineIndex == mOldIndex) return;
    mSkeletonG->SetRig(mSkeletonDataAsset.at(spineIndex));
    mOldIndex = spineIndex;
    SetIdleState();
}

void HeroUISkeletonCtr::SetScale(float scaleValue) {
    Vec3 scale = object->Scale();
    object->SetScale({std::abs(scale.x) * scaleValue, scale.y, scale.z});
}

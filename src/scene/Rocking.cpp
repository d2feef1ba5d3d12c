/*
 * Swings an object along a sine wave about the place and angles it had at the start.
 */
#include "Rocking.h"

#include <cmath>

#include "core/helpers/RandomHelper.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "engine/time/Clock.h"

COMPONENT(Rocking)

void Rocking::Started() {
    mPlace = object->Position();
    mAngles = object->Angles();
    mTime = RandomHelper::RandomRange(0.f, seconds);  // not all in step
}

void Rocking::FrameTick() {
    // The time stays within one period. A quarter of the way, at 0.75 of 3 seconds, share is 1.
    mTime = std::fmod(mTime + Clock::Instance().FrameTime(), seconds);
    float share = std::sin(mTime / seconds * 6.2831853f);
    object->SetPosition(mPlace + Vec3(drift * share, rise * share));
    if (sway != 0) object->SetAngles(mAngles + Vec3(0, 0, sway * share));
}

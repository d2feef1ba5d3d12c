/*
 * Counts the shown number towards its goal, a step each frame. SetNumber only sets the goal and
 * the time for it; FrameTick moves mCurNumber and writes the text. ForceSetNumber skips the
 * counting, and FrameTick also uses it to finish.
 */
#include "NumberComponent.h"

#include <cmath>

#include "engine/animation/Smooth.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "engine/time/Clock.h"

COMPONENT(NumberComponent)

void NumberComponent::Created() { mText = object->Get<Text>(); }

void NumberComponent::SetNumber(int number) {
    _number = number;
    UpdateSpeed();
}

void NumberComponent::UpdateSpeed() {
    // The distance counts, not the direction: from 0 to 2500 with mSpeed 1 gives 2.5, and so does
    // the way back.
    mTime = std::abs(float(_number) - mCurNumber) / 1000 / mSpeed;
    mCurSpeed = 0;
}

void NumberComponent::ForceSetNumber(int number) {
    _number = number;
    mCurNumber = float(number);
    mText->SetText(std::to_string(number));
}

void NumberComponent::FrameTick() {
    float goal = float(_number);
    if (mCurNumber == goal) return;
    mCurNumber = Smooth(mCurNumber, goal, mCurSpeed, mTime, Clock::Instance().FrameTime());
    // Smoothing comes ever closer to the goal; the last 0.1 is jumped, so that the two become
    // equal and later frames return early.
    if (std::abs(mCurNumber - goal) <= 0.1f)
        ForceSetNumber(_number);
    else
        mText->SetText(std::to_string(ToInt(mCurNumber)));
}

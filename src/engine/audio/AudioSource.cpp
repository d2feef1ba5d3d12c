#include "AudioSource.h"

#include <limits>

#include "../object/Register.h"
#include "../time/Clock.h"
#include "Audio.h"

namespace engine {

COMPONENT(AudioSource)

void AudioSource::Play() {
    if (!clip || !object->IsActiveInTree()) return;
    mRest = loop ? std::numeric_limits<float>::infinity() : clip->length;
    mPaused = false;
    Audio::Instance().Start(*this);
}

void AudioSource::Stop() {
    if (mRest <= 0) return;
    mRest = 0;
    Audio::Instance().End(*this);
}

void AudioSource::FrameTick() {
    if (mRest <= 0) return;
    Audio::Instance().Adjust(*this);
    // A slowed game doesn't slow its sounds.
    if (!IsSilent()) mRest -= Clock::Instance().UnscaledFrameTime();
}

void AudioSource::FocusChanged(bool focused) {
    mHidden = !focused;
    if (mRest > 0) Audio::Instance().Adjust(*this);
}

}  // namespace engine

/*
 * Keeps a sound's clock between mTime and mEnd: Play sets both, FrameTick moves the time on, and
 * once it reaches the end Audio hears nothing more until the next Play.
 */
#include "AudioSource.h"

#include <limits>

#include "../object/Register.h"
#include "../time/Clock.h"
#include "Audio.h"

namespace engine {

COMPONENT(AudioSource)

void AudioSource::Play(float from) {
    if (!clip || !object->IsActiveInTree()) return;
    mTime = from;
    mEnd = loop ? std::numeric_limits<float>::infinity() : clip->length;
    Audio::Instance().Start(*this);
}

void AudioSource::Stop() {
    if (mTime >= mEnd) return;
    // With the end at 0 the sound counts as over, so a second Stop returns at once.
    mEnd = 0;
    Audio::Instance().End(*this);
}

void AudioSource::FrameTick() {
    if (mTime >= mEnd) return;
    Audio::Instance().Adjust(*this);
    // A slowed game doesn't slow its sounds.
    if (!IsSilent()) mTime += Clock::Instance().UnscaledFrameTime();
}

void AudioSource::FocusChanged(bool focused) {
    mHidden = !focused;
    if (mTime < mEnd) Audio::Instance().Adjust(*this);
}

}  // namespace engine

/*
 * Picks a named list of pictures and steps through it by frame time. Play only chooses the list,
 * FrameTick adds up time and moves on through PlayFrame, and PlayFrame hands the picture to Show,
 * which the two components at the end direct to an Image or a Sprite. Stop empties the list, so a
 * new Play is needed before anything moves again.
 */
#include "FrameAnimationComponent.h"

#include <algorithm>

#include "engine/controls/Image.h"
#include "engine/draw/Sprite.h"
#include "engine/object/Register.h"
#include "engine/time/Clock.h"

COMPONENT(FrameAnimationComponent)
COMPONENT(SpriteFrameAnimationComponent)

void FrameAnimation::Created() {
    if (defaultName.empty()) return;
    auto known = [&](auto& animation) { return animation.name == defaultName; };
    if (std::none_of(animations.begin(), animations.end(), known)) {
        LogWarning("FrameAnimationComponent dault animtion not find");
        return;
    }
    Play(defaultName, loop);
    // Play shows no picture itself, and the first tick would go straight to index 1.
    PlayFrame(0);
}

// An unknown name puts the index back to 0 but leaves the current pictures and the playing state
// as they were.
void FrameAnimation::Play(const std::string& animationName, bool again) {
    curIndex = 0;
    auto found = std::find_if(animations.begin(), animations.end(), [&](auto& a) { return a.name == animationName; });
    if (found == animations.end()) {
        LogError("animation not find");
        return;
    }
    curSprites = found->sprites;
    loop = again;
    isPlaying = true;
}

void FrameAnimation::PlayFrame(int index) {
    if (curSprites.empty()) return;
    if (index < 0 || index >= int(curSprites.size())) {
        LogWarning("帧数超过最大帧数");
        return;
    }
    curIndex = index;
    Show(curSprites[index]);
}

void FrameAnimation::FrameTick() {
    // An interval of 0.1 at scale 2 gives a step of 0.05 seconds. A step of zero would never end
    // the loop below, so it is turned away, as are negative ones and NaN.
    float step = intervalTime / timeSclae;
    if (!isPlaying || curSprites.size() < 2 || !(step > 0)) return;
    curTime += Clock::Instance().FrameTime();
    // A long frame takes several steps: 0.25 seconds at a step of 0.1 moves two pictures on and
    // keeps 0.05 for the next tick.
    while (isPlaying && curTime >= step) {
        curTime -= step;
        bool atEnd = curIndex + 1 == int(curSprites.size());
        PlayFrame(atEnd ? 0 : curIndex + 1);
        if (atEnd && !loop) Stop();
    }
}

void FrameAnimation::Stop() {
    curSprites.clear();
    isPlaying = false;
    if (autoDestroy) Destroy(object);
}

void FrameAnimation::StopAndSetFrame(int index) {
    // The picture has to come first, since Stop clears the list that PlayFrame reads.
    PlayFrame(index);
    Stop();
}

void FrameAnimationComponent::Show(const std::shared_ptr<const Picture>& picture) {
    Ref(object->Get<Image>())->SetOverPicture(picture);
}

void SpriteFrameAnimationComponent::Play(const std::string& animationName, bool again) {
    FrameAnimation::Play(animationName, again);
    SetActive(true);
}

void SpriteFrameAnimationComponent::Stop() {
    FrameAnimation::Stop();
    SetActive(false);
}

void SpriteFrameAnimationComponent::Show(const std::shared_ptr<const Picture>& picture) {
    Ref(object->Get<Sprite>())->image = picture;
}

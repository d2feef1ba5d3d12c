#pragma once
// Plays pictures one after the other: on a control (FrameAnimationComponent) or in the sea
// (SpriteFrameAnimationComponent).

#include "Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/object/Object.h"

class FrameAnimation : public Component {
  public:
    // <animations name="wave" sprites="ui/mark-dot;ui/mark-new"/>
    struct AnimationInfo {
        std::string name;
        std::vector<std::shared_ptr<const Picture>> sprites;
        FIELDS(name, sprites)
    };

    virtual void Play(const std::string& animationName, bool loop);
    void PlayFrame(int index);
    virtual void Stop();
    void StopAndSetFrame(int index);
    bool IsPlaying() const { return isPlaying; }

    void Created() override;
    void FrameTick() override;

    FIELDS(animations, defaultName, loop, autoDestroy, intervalTime, timeSclae)
    HANDLERS(Stop, StopAndSetFrame)

  protected:
    virtual void Show(const std::shared_ptr<const Picture>& picture) = 0;

  private:
    std::vector<AnimationInfo> animations;
    std::string defaultName;   // played from the beginning
    bool loop = true;          // otherwise it ends on its first picture
    bool autoDestroy = false;  // ends with its animation
    float intervalTime = 0.1f, timeSclae = 1;
    std::vector<std::shared_ptr<const Picture>> curSprites;
    float curTime = 0;
    int curIndex = 0;
    bool isPlaying = false;
};

class FrameAnimationComponent : public FrameAnimation {
  protected:
    void Show(const std::shared_ptr<const Picture>& picture) override;
};

// Only seen while it plays.
class SpriteFrameAnimationComponent : public FrameAnimation {
  public:
    void Play(const std::string& animationName, bool loop) override;
    void Stop() override;
    void SetEffectScale(float x, float y, float z) { object->SetScale({x, y, z}); }

  protected:
    void Show(const std::shared_ptr<const Picture>& picture) override;
};

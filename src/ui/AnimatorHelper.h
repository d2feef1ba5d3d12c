#pragma once
// Plays a clip of the figure on its object and tells when it has come so far.

#include "Prelude.h"
#include "engine/object/Component.h"

class AnimatorHelper : public Component {
  public:
    std::string AnimName;  // the clip last asked for

    void Play(std::string animName, Action<> finishEvent);
    // Calls progressEvent at that part of the clip (0 to 1), and finishEvent at its end.
    engine::Task<> PlayProgress(std::string animName, float progress, Action<> progressEvent, Action<> finishEvent);
    engine::Task<> PlayCoroutine(std::string animName);
    void Pause();
    void GoOnPlay();

    HANDLERS(PlayCoroutine, Pause, GoOnPlay)
};

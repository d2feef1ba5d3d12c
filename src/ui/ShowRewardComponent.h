#pragma once
// Makes gains visible where they count: on the screen, above everything else.

#include "core/CustomBehaviour.h"

class ShowRewardComponent : public CustomBehaviour, public SingleComponent<ShowRewardComponent> {
  public:
    // The ship's fight power has changed.
    void ShowEffectByFightPower(float oldFightPower, float newFightPower);
};

#pragma once
// Keeps what floats in gentle motion, there and back again: turned, lifted or drifting.

#include "Prelude.h"
#include "engine/object/Component.h"

class Rocking : public Component {
  public:
    void Started() override;
    void FrameTick() override;

    FIELDS(sway, rise, drift, seconds)

  private:
    float sway = 0, rise = 0, drift = 0;  // either way from its place
    float seconds = 3;                    // there and back
    Vec3 mPlace, mAngles;
    float mTime = 0;
};

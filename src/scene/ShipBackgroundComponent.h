#pragma once
// One stretch of scenery: what lies in the sea above the ship's lane and below it.

#include "core/CustomBehaviour.h"

class ShipBackgroundComponent : public CustomBehaviour {
  public:
    // Moves both parts out of the way of the present ship, and of her fleet. Each further row lies farther out.
    void Init(int row);

    FIELDS(mUpObject, mDownObject)

  private:
    Ref<Object> mUpObject, mDownObject;
};

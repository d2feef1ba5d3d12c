#pragma once
// A page of the crew festival's window.

#include "engine/object/Component.h"
#include "game.h"

class RecruitPage : public Component {
  public:
    // Shows the record as it is now.
    virtual void Refresh() = 0;
};

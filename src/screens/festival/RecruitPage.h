#pragma once
// A page of the crew festival's window.

#include "engine/object/Component.h"
#include "Prelude.h"

class RecruitPage : public Component {
  public:
    // Shows the record as it is now.
    virtual void Refresh() = 0;
};

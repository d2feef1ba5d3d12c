#pragma once
// A page of the crew festival's window.

#include "Prelude.h"
#include "engine/object/Component.h"

class RecruitPage : public Component {
  public:
    // Shows the record as it is now.
    virtual void Refresh() = 0;
};

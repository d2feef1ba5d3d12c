#pragma once

#include "Entity.h"

namespace TQ::Combat {

class UnitEntity;

// What a unit is made of.
class UnitComponent : public Component {
  public:
    virtual void OnGameStart() {}
    // The unit leaves the fight, dead or not. Its object stays for a while, but does nothing more.
    virtual void OnLeave(bool /*isDead*/) { Enable = false; }

  protected:
    UnitEntity& OwnerUnit() const;
};

}  // namespace TQ::Combat

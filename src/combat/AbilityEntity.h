#pragma once
// What a unit has from a file: a skill or a buff. It hangs from its unit and ends with it.

#include "Entity.h"

namespace TQ::Combat {

class UnitEntity;

class AbilityEntity : public Entity {
  public:
    virtual void ActivateAbility() {}

    int mLevel = 1;

  protected:
    UnitEntity& OwnerUnit() const;  // what it was attached to
    virtual void EndAbility() {}
    void OnDestroy() override { EndAbility(); }
};

}  // namespace TQ::Combat

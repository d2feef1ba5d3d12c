#pragma once
// What a unit has from a file: a skill or a buff. It hangs from its unit and ends with it.

#include "Entity.h"

namespace TQ::Combat {

class BuffAbilityEntity;
struct BuffDataObject;
class UnitEntity;

class AbilityEntity : public Entity {
  public:
    virtual void ActivateAbility() {}

    int mLevel = 1;

  protected:
    UnitEntity& OwnerUnit() const { return *mOwnerUnit; }  // what it was attached to, also after its end
    // Buffs for its unit that end with it.
    void AddChildBuffs(const std::vector<std::shared_ptr<const BuffDataObject>>& buffs, UnitEntity* caster);
    virtual void EndAbility();
    void OnDestroy() override { EndAbility(); }
    void OnSetParent(Entity& parent) override;

  private:
    UnitEntity* mOwnerUnit = nullptr;
    std::vector<Ref<BuffAbilityEntity>> mChildBuffs;
};

}  // namespace TQ::Combat

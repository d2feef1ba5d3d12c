#pragma once
// The root of one fight. It owns everything in it, and lets it tick: what came last goes first.

#include "Entity.h"
#include "engine/object/Event.h"

namespace TQ::Combat {

class BattleContext;
class UnitEntity;

class MasterEntity final : public Entity {
  public:
    MasterEntity() { mMaster = this; }
    ~MasterEntity() override { End(); }
    void Update(double dt) override;
    // Everybody ends, and nobody hears of it. Their objects stay as long as this one.
    void End();

    BattleContext* mBattle = nullptr;  // whose it is; there can be two for a moment, when scenes change

    // --- What a fight hears of its units
    Event<UnitEntity*> OnUnitInit;   // its attributes are there, its abilities not yet: time for more components
    Event<UnitEntity*> OnUnitLeave;  // it died, its time is over, or it was destroyed; once for each
    Event<UnitEntity*, int32_t /*hp*/, int32_t /*of*/> OnHpChanged;

  private:
    friend class Entity;
    void FreeDisposed();

    std::vector<std::unique_ptr<Component>> mAllComponents;
    std::vector<std::unique_ptr<Entity>> mAllEntities;
    int64_t mLastSchedulerId = 1;
    bool mHasDisposed = false;
};

}  // namespace TQ::Combat

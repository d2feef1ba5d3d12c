#pragma once
// Lies beside a Collider, in what flies over the sea or lies in it, and tells which units that touches. Whatever else
// has a Collider is a wall.
//
//   <Collider components="CollisionListener2D" round="true" size="0.5"/>

#include <vector>

#include "core/CustomBehaviour.h"
#include "engine/contacts/Collider.h"

namespace TQ::Combat {

class UnitEntity;

// Who and what can be touched in one step.
struct Surroundings {
    struct Unit {
        UnitEntity* unit;
        Vec2 position;
        float radius;
    };
    std::vector<Unit> units;
    std::vector<std::pair<Collider*, Collider::Shape>> walls;
};

class CollisionListener2D : public CustomBehaviour {
  public:
    // Once for each, with the place where it is touched.
    Event<UnitEntity*, Vec2> OnCollisionUnitEnter;
    Event<const std::string& /*tag*/, Vec2> OnCollisionWall;
    // Also when the unit goes, or this is switched off.
    Event<UnitEntity*> OnCollisionUnitExit;

    void Look(const Surroundings& around);
    void Disabled() override;

  private:
    std::vector<Ref<UnitEntity>> mUnits;  // that it touches
    std::vector<Ref<Collider>> mWalls;
};

}  // namespace TQ::Combat

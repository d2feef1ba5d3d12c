#pragma once
// An entity with an object in the scene, which goes with it.

#include "CollisionListener2D.h"
#include "Entity.h"
#include "engine/object/Prefab.h"

namespace TQ::Combat {

class SceneEntity : public Entity {
  protected:
    Object& Place(const std::shared_ptr<const Prefab>& prefab);
    void ShowAt(Vec2 position) { mObject->SetWorldPosition(Vec3(position, position.y)); }  // who is lower is nearer
    // From now on it has its turn in each step, after those that came before it.
    void MeetOthers();
    virtual void Step(const Surroundings& /*around*/) {}
    void OnDestroy() override;

  private:
    Ref<Object> mObject;
    Action<const Surroundings&> mStep;
};

}  // namespace TQ::Combat

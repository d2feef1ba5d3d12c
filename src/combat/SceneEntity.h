#pragma once
// An entity with an object in the scene, which goes with it.

#include "CollisionListener2D.h"
#include "Entity.h"
#include "engine/object/Prefab.h"

namespace TQ::Combat {

class SceneEntity : public Entity {
  protected:
    // Builds the object, below another one or in the sea.
    Object& Place(const std::shared_ptr<const Prefab>& prefab, Object* parent = nullptr);
    // From now on it has its turn in each step, after those that came before it.
    void MeetOthers();
    virtual void Step(const Surroundings& /*around*/) {}
    void OnDestroy() override;

  private:
    Ref<Object> mObject;
    Action<const Surroundings&> mStep;
};

}  // namespace TQ::Combat

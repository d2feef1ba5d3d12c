#pragma once
// Objects of the sea that come and go by the dozen: shots, bursts, enemies, numbers. What one leaves the next one takes.

#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/object/Ref.h"

namespace engine {
class Object;
class Prefab;
}  // namespace engine

class ScenePool {
  public:
    // As fresh as a new one, only its scale is still what it was.
    engine::Object* Take(const std::shared_ptr<const engine::Prefab>& prefab, engine::Object* parent);
    void Put(engine::Object* object);
    // Destroys what nobody has used for some time.
    void Expire(float now);

  private:
    struct Free {
        engine::Ref<engine::Object> object;
        float since;
    };
    std::unordered_map<const void*, std::vector<Free>>
        mFree;  // by the element of the template that they were built from
    float mNow = 0;
};

#pragma once
// Keeps copies of one template for reuse, inactive, the oldest handed out first.

#include <vector>

#include "Prelude.h"
#include "engine/object/Prefab.h"

class SceneObjectPool {
  public:
    SceneObjectPool(std::shared_ptr<const Prefab> createObject, Object* parent, int capacity = 5)
        : _capacity(capacity), _createObject(std::move(createObject)), _parent(parent) {}

    Object* Get();
    // Beyond its capacity the pool destroys what it gets.
    void Put(Object* copy);
    int Count() const { return int(_objects.size()); }
    void SetCapacity(int capacity);
    void Clear();
    const std::shared_ptr<const Prefab>& Template() const { return _createObject; }

  private:
    std::vector<Ref<Object>> _objects;
    int _capacity;
    std::shared_ptr<const Prefab> _createObject;
    Ref<Object> _parent;
};

#pragma once
// Pools of reusable scene objects, by name.

#include "CustomBehaviour.h"
#include "SceneObjectPool.h"

class ObjectPoolManager : public CustomBehaviour, public SingleComponent<ObjectPoolManager> {
  public:
    void Created() override;

    // The pool of that name, made when there is none.
    SceneObjectPool* Create(const std::string& poolName, std::shared_ptr<const Prefab> prefab, int capacity = 5);
    Object* Get(const std::string& poolName);
    SceneObjectPool* GetPool(const std::string& poolName) { return _objectPoolDict.Find(poolName); }
    void Put(const std::string& poolName, Object* copy);
    void SetPoolCapacity(const std::string& poolName, int capacity);
    void Clear(const std::string& poolName);
    void ClearAll();

  private:
    SceneObjectPool* Known(const std::string& poolName);
    OrderedMap<std::string, SceneObjectPool> _objectPoolDict;
};

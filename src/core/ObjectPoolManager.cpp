/*
 * Hands out and takes back reusable objects through pools found by name. Create has to come before
 * Get, Put and SetPoolCapacity, which look the pool up through Known and only log an error when
 * there is none.
 */
#include "ObjectPoolManager.h"

#include "engine/Engine.h"
#include "engine/object/Register.h"

COMPONENT(ObjectPoolManager)

void ObjectPoolManager::Created() { KeepAlive(object); }

SceneObjectPool* ObjectPoolManager::Create(const std::string& poolName, std::shared_ptr<const Prefab> prefab,
                                           int capacity) {
    _objectPoolDict.Add(poolName, SceneObjectPool(prefab, object, capacity));
    auto* pool = GetPool(poolName);
    // A pool that was there already keeps its own prefab, and the caller gets that pool even after
    // this error.
    if (pool->Template() != prefab) LogError("不同的预制体使用了相同的对象池名字：" + poolName);
    return pool;
}

SceneObjectPool* ObjectPoolManager::Known(const std::string& poolName) {
    auto* pool = GetPool(poolName);
    if (!pool) LogError("对象池不存在：" + poolName);
    return pool;
}

Object* ObjectPoolManager::Get(const std::string& poolName) {
    auto* pool = Known(poolName);
    return pool ? pool->Get() : nullptr;
}

void ObjectPoolManager::Put(const std::string& poolName, Object* copy) {
    if (auto* pool = Known(poolName)) pool->Put(copy);
}

void ObjectPoolManager::SetPoolCapacity(const std::string& poolName, int capacity) {
    if (auto* pool = Known(poolName)) pool->SetCapacity(capacity);
}

void ObjectPoolManager::Clear(const std::string& poolName) {
    // Asks GetPool, not Known: clearing a pool that was never made is no error.
    if (auto* pool = GetPool(poolName)) pool->Clear();
}

void ObjectPoolManager::ClearAll() {
    for (auto& [name, pool] : _objectPoolDict) pool.Clear();
    // Pointers from Create or GetPool end here, and each name needs Create again.
    _objectPoolDict.clear();
}

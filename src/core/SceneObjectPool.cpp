/*
 * Get takes copies from the front of the list and Put adds them at the back. Resting copies are
 * switched off and hang below the pool's parent. The capacity limits those at rest, not those in
 * use, so Get can make any number of new ones.
 */
#include "SceneObjectPool.h"

#include <algorithm>

Object* SceneObjectPool::Get() {
    while (!_objects.empty()) {
        Ref<Object> copy = _objects.front();
        _objects.erase(_objects.begin());
        if (!copy) continue;  // somebody destroyed it while it lay here
        copy->SetActive(true);
        return copy.get();
    }
    return Instantiate(_createObject);
}

void SceneObjectPool::Put(Object* copy) {
    if (!_parent) return;
    if (Count() >= _capacity) return Destroy(copy);
    _objects.push_back(copy);
    copy->SetActive(false);
    copy->SetParent(_parent.get());
}

void SceneObjectPool::SetCapacity(int capacity) {
    _capacity = std::max(capacity, 0);
    // The copies put back last are the ones to go: with five at rest and a capacity of 3, those at
    // 3 and 4 are destroyed. This precedes the resize, which drops just the references.
    for (int i = _capacity; i < Count(); ++i) Destroy(_objects[i].get());
    if (Count() > _capacity) _objects.resize(_capacity);
}

void SceneObjectPool::Clear() {
    for (auto& copy : _objects) Destroy(copy.get());
    _objects.clear();
}

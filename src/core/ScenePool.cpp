#include "ScenePool.h"

#include "GameSettings.h"
#include "engine/animation/Rig.h"
#include "engine/object/Object.h"
#include "engine/object/Prefab.h"

using namespace engine;

Object* ScenePool::Take(const std::shared_ptr<const Prefab>& prefab, Object* parent) {
    auto& free = mFree[prefab->root.Id()];
    while (!free.empty()) {
        Object* object = free.back().object.get();
        free.pop_back();
        if (!object) continue;
        object->SetTurn(0);
        object->SetActive(true);
        for (auto* rig : object->GetAllBelow<Rig>()) rig->Restart();
        return object;
    }
    return Instantiate(prefab, parent);
}

void ScenePool::Put(Object* object) {
    object->SetActive(false);
    mFree[object->source->root.Id()].push_back({object, mNow});
}

void ScenePool::Expire(float now) {
    mNow = now;
    float limit = 0.9f * float(GameSettings::Instance().ResCacheTime);
    // Empty lists go too: a template that is read again is another one.
    for (auto entry = mFree.begin(); entry != mFree.end();) {
        auto& free = entry->second;
        // The last ones are used first, so the first ones have rested longest.
        while (!free.empty() && now - free.front().since >= limit) {
            if (free.front().object) Destroy(free.front().object.get());
            free.erase(free.begin());
        }
        entry = free.empty() ? mFree.erase(entry) : std::next(entry);
    }
}

/*
 * Gives an entity an object below the battle's own and, if it asks for it, a turn in each of the
 * battle's contact steps. Both are given up when the entity is destroyed.
 */
#include "SceneEntity.h"

#include "BattleContext.h"

namespace TQ::Combat {

Object& SceneEntity::Place(const std::shared_ptr<const Prefab>& prefab) {
    if (!Master().mBattle) throw std::logic_error("the fight has no scene");
    mObject = Instantiate(prefab, Master().mBattle->object);
    return *mObject;
}

void SceneEntity::MeetOthers() {
    mStep = On(this, [this](const Surroundings& around) {
        if (TasksRun()) Step(around);
    });
    Master().mBattle->OnContacts.Add(mStep);
}

void SceneEntity::OnDestroy() {
    if (mStep) Master().mBattle->OnContacts.Remove(mStep);
    // Nothing was placed, or the object is already gone.
    if (!mObject) return;
    mObject->SetActive(false);  // at once: there may be more steps in this frame
    engine::Destroy(mObject.get());
}

}  // namespace TQ::Combat

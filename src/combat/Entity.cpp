/*
 * Keeps the tree of entities with their components and timers, and drives it from the master's
 * tick. The lists in an entity are plain pointers; the master's mAllEntities and mAllComponents
 * own the objects. Ending something marks it and takes it out of the tree at once, but the memory
 * is freed when MasterEntity::Update has finished its walk, so code in the middle of its own work
 * still has its object. That walk reaches each entity's UpdateComponent, which runs Entity::Update
 * and with it the timers.
 */
#include "Entity.h"

#include <algorithm>

#include "MasterEntity.h"

namespace TQ::Combat {
namespace {
constexpr double kExact = 1e-6;  // steps of 1/60 s don't add up to whole seconds
}

// From 0.03 with steps of 0.02: first 0.01 is left and the answer is false, then -0.01 becomes 0
// and the answer is true. The next call finds 0 and says false, so the end is told once.
bool RunDown(double& left, double dt) {
    if (left <= 0) return false;
    left -= dt;
    if (left > kExact) return false;
    left = 0;
    return true;
}

// --- The tree

void Entity::Adopt(std::unique_ptr<Entity> child) {
    ExpectAlive();
    Entity& added = *child;
    added.mMaster = mMaster;
    mMaster->mAllEntities.push_back(std::move(child));
    // Added before any other component, and the master walks its list from the back: so it comes
    // last and the entity ticks after the rest. It needs mMaster, set above.
    added.AddComponent<UpdateComponent>();
    added.SetParent(this);
}

void Entity::ExpectAlive() const {
    if (mIsDestroying) throw std::logic_error("nothing can begin below an entity that has ended");
}

void Entity::SetParent(Entity* parent) {
    if (mParent) std::erase(mParent->mChildren, this);
    mParent = parent ? parent : mMaster;
    if (parent) parent->mChildren.push_back(this);
    OnSetParent(*mParent);
}

void Entity::Destroy() {
    // The mark comes first, so a Destroy from within OnDestroy returns at once. OnDestroy still
    // finds children and components in place.
    if (std::exchange(mIsDestroying, true)) return;
    Guard([&] { OnDestroy(); });
    Dispose();
}

void Entity::Dispose() {
    // A child normally takes itself out of the list through SetParent(nullptr). One whose Destroy
    // returns at once does not, and without the erase this loop would never end.
    while (!mChildren.empty()) {
        Entity* last = mChildren.back();
        last->Destroy();
        std::erase(mChildren, last);  // one that is ending already, and ended this
    }
    SetParent(nullptr);
    for (auto* component : std::exchange(mComponents, {})) EndComponent(*component);
    RemoveAllScheduler();
    mIsDisposed = mMaster->mHasDisposed = true;
    Die();
}

// Switches off the components of everything below, their UpdateComponent included, so timers there
// stand still. This entity's own components stay enabled.
void Entity::Rest() {
    mIsResting = true;
    for (auto* child : mChildren) {
        child->Rest();
        for (auto* component : child->mComponents) component->Enable = false;
    }
}

// The whole fight may be on its way out: then nobody goes on because somebody else has ended.
bool Entity::TasksRun() const { return !mIsDestroying && !mIsResting && !mMaster->mIsDestroying; }

// --- Components

void Entity::Attach(std::unique_ptr<Component> component) {
    ExpectAlive();
    auto& added = *component;
    auto& type = typeid(added);
    // Compares exact types: a base and a class derived from it may both be there, and GetComponent
    // then finds the one added first.
    for (auto* other : mComponents)
        if (typeid(*other) == type) throw std::logic_error(std::string("an entity has two of ") + type.name());
    added.mEntity = this;
    mComponents.push_back(&added);
    mMaster->mAllComponents.push_back(std::move(component));
}

void Entity::Detach(const std::type_info& type) {
    auto found = std::ranges::find_if(mComponents, [&](auto* component) { return typeid(*component) == type; });
    if (found == mComponents.end()) throw std::logic_error(std::string("an entity has no ") + type.name());
    Component& component = **found;
    // Out of the list before it ends, so its OnDestroy no longer finds it on the entity.
    mComponents.erase(found);
    EndComponent(component);
}

void Entity::EndComponent(Component& component) {
    Guard([&] { component.OnDestroy(); });
    component.mIsDisposed = mMaster->mHasDisposed = true;
    component.Die();
}

// --- Time

void Entity::Update(double dt) {
    if (mSchedulerList.empty()) return;
    auto timers = mSchedulerList;  // those that begin now count from the next tick on
    for (auto& timer : timers) {
        if (timer->isRemoved) continue;
        timer->time += dt;
        if (timer->time + kExact < timer->intervalTime) continue;
        // With loopTimes 2 it calls three times: 2 becomes 1, 1 becomes 0, and at 0 it is removed
        // just before its last call. Below 0 the count never changes.
        if (timer->loopTimes == 0) RemoveScheduler(timer->id);
        if (timer->loopTimes > 0) --timer->loopTimes;
        // What is over is dropped, and there is one call a tick at most: an interval of 0.1 and a
        // step of 0.25 give one call, not two.
        timer->time = 0;
        Guard([&] { timer->call(); });
    }
}

int64_t Entity::StartScheduler(Action<> call, float intervalTime, int loopTimes) {
    int64_t id = ++mMaster->mLastSchedulerId;
    mSchedulerList.push_back(
        std::make_shared<SchedulerItem>(SchedulerItem{id, std::move(call), intervalTime, loopTimes}));
    return id;
}

void Entity::RemoveScheduler(int64_t id) {
    // The assignment in the condition is meant: it marks the timer, so that Update, walking its
    // copy of the list, skips it.
    std::erase_if(mSchedulerList, [&](auto& timer) { return timer->id == id && (timer->isRemoved = true); });
}

void Entity::RemoveAllScheduler() {
    for (auto& timer : mSchedulerList) timer->isRemoved = true;
    mSchedulerList.clear();
}

Task<> Entity::WaitAsync(float seconds) {
    Task<> task;
    StartSchedulerOnce(Always([task] { task.Complete(); }), seconds);
    return task;
}

// --- The master

void MasterEntity::End() {
    OnUnitLeave = {};  // the whole fight goes, which is no news of its units
    OnHpChanged = {};
    Destroy();
    for (size_t i = mAllEntities.size(); i-- > 0;) mAllEntities[i]->Destroy();  // those outside of the tree
}

void MasterEntity::Update(double dt) {
    // What is added meanwhile waits for the next tick.
    for (size_t i = mAllComponents.size(); i-- > 0;) {
        // The list may grow during a call, but the component itself doesn't move, as the list
        // holds pointers.
        Component& component = *mAllComponents[i];
        if (!component.IsDisposed() && component.Enable) Guard([&] { component.Update(dt); });
    }
    // Not within the loop: erasing there would shift the indices and could free an object during
    // its own call.
    if (std::exchange(mHasDisposed, false)) FreeDisposed();
}

void MasterEntity::FreeDisposed() {
    // Asks mIsDisposed and not IsDisposed(), which is true already while Destroy is still at work.
    std::erase_if(mAllEntities, [](auto& entity) { return entity->mIsDisposed; });
    std::erase_if(mAllComponents, [](auto& component) { return component->IsDisposed(); });
}

}  // namespace TQ::Combat

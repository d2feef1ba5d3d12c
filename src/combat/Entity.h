#pragma once
// Whatever takes part in a fight is an entity: units, their skills and buffs, what is being done, what flies. All of
// them form one tree below the fight's master, and end with what they hang from. Components act for their entity. Time
// passes only when the master ticks.

#include <concepts>
#include <memory>
#include <stdexcept>
#include <typeinfo>
#include <vector>

#include "Prelude.h"
#include "engine/object/Task.h"

namespace TQ::Combat {

class Entity;
class MasterEntity;

class Component : public Mortal {
  public:
    void Setup() {}  // a component with a Setup of its own takes what AddComponent is given
    virtual void Update(double /*dt*/) {}
    virtual void OnDestroy() {}
    bool IsDisposed() const { return mIsDisposed; }

    bool Enable = true;

  protected:
    Entity* mEntity = nullptr;

  private:
    friend class Entity;
    friend class MasterEntity;
    bool mIsDisposed = false;
};

// Runs a rest of time down; true when that has brought it to its end. 0 and less has no end.
bool RunDown(double& left, double dt);

// References to an entity are false as soon as it is destroyed. The object itself stays until its master's tick is
// over, as an entity may end itself in the middle of its own work.
class Entity : public Mortal, public TaskOwner {
  public:
    void Init() {}  // an entity with an Init of its own takes what CreateChild is given
    virtual void Update(double dt);

    template <class T, class... Args>
    T& CreateChild(Args&&... args) {
        auto made = std::make_unique<T>();
        T& child = *made;
        Adopt(std::move(made));
        child.Init(std::forward<Args>(args)...);
        return child;
    }
    // Ends it and everything below it. It may be called again at any time.
    void Destroy();
    bool IsDisposed() const { return mIsDestroying; }  // nothing begins below it any more
    // It and everything below it do nothing more, but for its own timers.
    void Rest();

    MasterEntity& Master() const { return *mMaster; }
    Entity* Parent() const { return mParent; }
    const std::vector<Entity*>& Children() const { return mChildren; }
    // Null: the master, which then doesn't list it among its children.
    void SetParent(Entity* parent);

    // One of each type; another is an error.
    template <class T, class... Args>
    T& AddComponent(Args&&... args) {
        auto made = std::make_unique<T>();
        T& component = *made;
        Attach(std::move(made));
        component.Setup(std::forward<Args>(args)...);
        return component;
    }
    // The first that is a T or derived from it; null when there is none.
    template <class T>
    T* GetComponent() const {
        for (auto* component : mComponents)
            if (auto* found = dynamic_cast<T*>(component)) return found;
        return nullptr;
    }
    template <class T>
    void RemoveComponent() {
        Detach(typeid(T));
    }

    // As those of CustomBehaviour, in the time of the fight.
    template <std::invocable F>
    int64_t Every(float seconds, F call) {
        return StartScheduler(On(this, std::move(call)), seconds, -1);
    }
    template <std::invocable F>
    int64_t After(float seconds, F call) {
        return StartSchedulerOnce(On(this, std::move(call)), seconds);
    }

    // Calls at the first tick at which the time is over, never at once: once and `loopTimes` times again, or, below 0,
    // for ever. The number that it answers is for RemoveScheduler.
    int64_t StartScheduler(Action<> call, float intervalTime, int loopTimes);
    int64_t StartSchedulerOnce(Action<> call, float intervalTime) { return StartScheduler(call, intervalTime, 0); }
    void RemoveScheduler(int64_t id);
    void RemoveAllScheduler();
    // Is never over when the entity ends before.
    Task<> WaitAsync(float seconds);

    bool TasksRun() const override;

  protected:
    virtual void OnDestroy() {}
    virtual void OnSetParent(Entity& /*parent*/) {}
    const std::vector<Component*>& Components() const { return mComponents; }

  private:
    friend class MasterEntity;
    struct SchedulerItem {
        int64_t id;
        Action<> call;
        float intervalTime;
        int loopTimes;
        double time = 0;
        bool isRemoved = false;
    };

    void ExpectAlive() const;
    void Adopt(std::unique_ptr<Entity> child);
    void Attach(std::unique_ptr<Component> component);
    void Detach(const std::type_info& type);
    void Dispose();
    void EndComponent(Component& component);

    MasterEntity* mMaster = nullptr;
    Entity* mParent = nullptr;
    std::vector<Entity*> mChildren;
    std::vector<Component*> mComponents;  // in the order in which they were added
    std::vector<std::shared_ptr<SchedulerItem>> mSchedulerList;
    bool mIsDestroying = false, mIsDisposed = false, mIsResting = false;
};

// Has its entity tick, after all of its other components.
class UpdateComponent : public Component {
  public:
    void Update(double dt) override { mEntity->Update(dt); }
};

}  // namespace TQ::Combat

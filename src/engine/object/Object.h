#pragma once
// A thing of the scene: a name, a place, children in order, and the components that give it looks and behaviour. Screen
// and sea share one tree: y up, angles in degrees counter-clockwise, smaller z nearer.

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "Component.h"
#include "Geometry.h"

namespace engine {

class Prefab;
const ComponentType& FindComponentType(const std::type_info& id);

class Object final : public Mortal {
  public:
    std::string name;
    std::string tag;
    // The lines that made it; Instantiate(object, parent) builds them again.
    std::shared_ptr<const Prefab> source;
    // A white flash: {{}, 0.8f}. Only the figures' pictures take on a colour (docs/art/figures.md); all can fade.
    Shade shade;

    // A new object without components, last child of the parent; null: a root of the current scene.
    static Object* Make(std::string name, Object* parent = nullptr);
    // Not yet in any scene: nothing runs until SetParent puts it into one.
    static Object* MakeDetached(std::string name);

    // --- Hierarchy
    Object* Parent() const { return mParent; }
    const std::vector<Object*>& Children() const { return mChildren; }
    // Becomes the last child. Its place seen from the parent stays as it is, or its place in the world does.
    void SetParent(Object* parent, bool keepWorldPlace = false);
    void SetIndex(size_t index);
    size_t Index() const;
    void SetLast() { SetIndex(size_t(-1)); }
    // By name or by path ("buttons/close"), nearest first; null when there is none.
    Object* Find(std::string_view path) const;
    // Names from the root on, for messages.
    std::string Path() const;

    // --- Active: by itself, and together with everything above it
    void SetActive(bool active);
    bool IsActive() const { return mActive; }
    bool IsActiveInTree() const { return mLive; }

    // --- Still: it shows, but nothing in it moves: no ticks, timers, tasks, tweens, figures or contacts
    void SetStill(bool still);
    bool IsStill() const { return mStillInTree; }

    // --- Components
    const std::vector<Component*>& Components() const { return mComponents; }
    Component* Add(const ComponentType& type);
    template <class T>
    T* Add() {
        static const ComponentType& type = FindComponentType(typeid(T));
        return static_cast<T*>(Add(type));
    }
    // The first of that type, or null.
    template <class T>
    T* Get() const {
        for (auto* component : mComponents)
            if (auto* found = dynamic_cast<T*>(component)) return found;
        return nullptr;
    }
    // On this object or any below it, also inactive ones.
    template <class T>
    T* GetBelow() const {
        if (T* found = Get<T>()) return found;
        for (auto* child : mChildren)
            if (T* found = child->GetBelow<T>()) return found;
        return nullptr;
    }
    template <class T>
    std::vector<T*> GetAllBelow() const {
        std::vector<T*> all;
        GetAllBelow(all);
        return all;
    }
    // On this object or the nearest one above it.
    template <class T>
    T* GetAbove() const {
        for (auto* object = this; object; object = object->mParent)
            if (T* found = object->Get<T>()) return found;
        return nullptr;
    }

    // What makes it a control on a canvas, or null.
    class Panel* AsPanel() const { return mPanel; }

    // --- Place, seen from the parent
    Vec3 Position() const;
    void SetPosition(Vec3 position);
    Vec3 Angles() const;  // each in [0, 360)
    void SetAngles(Vec3 degrees);
    void SetTurn(float degrees) { SetAngles({mAngles.x, mAngles.y, degrees}); }
    Vec3 Scale() const { return mScale; }
    void SetScale(Vec3 scale) { mScale = scale; }
    void SetScale(float all) { mScale = {all, all, all}; }
    // What a finger on it leaves of its size. Apart from the scale, which the game may be changing meanwhile.
    float pressScale = 1;
    // From this object's space into its parent's.
    Matrix Local() const;

    // --- Place in the world. On the screen's canvas a unit is a reference pixel.
    Vec3 WorldPosition() const;
    void SetWorldPosition(Vec3 position);
    Matrix World() const;

  private:
    friend class Engine;
    friend class Panel;
    friend void Destroy(Object*);
    Object() = default;
    ~Object() override;
    template <class T>
    void GetAllBelow(std::vector<T*>& all) const {
        for (auto* component : mComponents)
            if (auto* found = dynamic_cast<T*>(component)) all.push_back(found);
        for (auto* child : mChildren) child->GetAllBelow(all);
    }
    void UpdateLive();
    void UpdateStill();
    static void RunOrRest(const std::vector<Component*>& changed);
    void CollectChanged(bool live, std::vector<Component*>& changed);
    void LayoutChanged();

    Object* mParent = nullptr;
    std::vector<Object*> mChildren;
    std::vector<Component*> mComponents;
    Panel* mPanel = nullptr;
    Vec3 mPosition, mAngles, mScale{1, 1, 1};
    bool mActive = true, mLive = false, mDoomed = false;
    bool mStill = false, mStillInTree = false;
};

// Takes effect at the end of the frame; until then the object counts as existing and keeps its place.
void Destroy(Object* object);
void Destroy(Component* component);

}  // namespace engine

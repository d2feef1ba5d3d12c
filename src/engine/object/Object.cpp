/*
 * Keeps the tree of scene objects, their places in it, and the running state of their components.
 * Changes to parent, activity or stillness pass down the tree as flags, and RunOrRest then calls
 * the components whose objects went live or stopped being so. Places are stored relative to the
 * parent; world values are multiplied up the chain once Layout::Settle has dealt with layouts
 * still due. An object owns its components and children and deletes them with itself.
 */
#include "Object.h"

#include <algorithm>
#include <stdexcept>

#include "../Engine.h"
#include "../Log.h"
#include "../controls/Panel.h"
#include "Register.h"

namespace engine {

void Component::SetActive(bool active) { object->SetActive(active); }
bool Component::TasksRun() const { return mRunning && !object->IsStill(); }

// Belongs to the caller until SetParent puts it under a parent, whose destructor then deletes it.
Object* Object::MakeDetached(std::string name) {
    auto* object = new Object;
    object->name = std::move(name);
    return object;
}

Object* Object::Make(std::string name, Object* parent) {
    auto* object = MakeDetached(std::move(name));
    object->SetParent(parent ? parent : &Engine::Instance().Scene());
    return object;
}

Object::~Object() {
    for (auto* component : mComponents) delete component;
    for (auto* child : mChildren) {
        // Without this the child's destructor would erase itself from the very list that is being
        // walked.
        child->mParent = nullptr;
        delete child;
    }
    if (mParent) std::erase(mParent->mChildren, this);
}

void Object::SetParent(Object* parent, bool keepWorldPlace) {
    // Checked before anything changes, so a refused move leaves the tree as it was. It also
    // catches an object given itself as parent.
    for (auto* above = parent; above; above = above->mParent)
        if (above == this) throw std::logic_error("an object can't become a child of itself: " + Path());
    // Both are read while the old parents are still linked, as they depend on them.
    Matrix world = keepWorldPlace ? World() : Matrix();
    Vec3 place = keepWorldPlace ? WorldPosition() : Vec3();
    if (mParent) {
        mParent->mChildren.erase(mParent->mChildren.begin() + Index());
        mParent->LayoutChanged();
    }
    mParent = parent;
    if (parent) {
        parent->mChildren.push_back(this);
        parent->LayoutChanged();
    }
    if (keepWorldPlace) {
        Matrix local = (parent ? parent->World() : Matrix()).Inverse() * world;
        // Takes turn and scale out of the matrix. With a=0, b=2, c=-3, d=0 the width is 2, the
        // height (0+6)/2 = 3 and the angle 90. A mirrored matrix gives a negative height; a slant
        // can't be kept.
        float width = std::hypot(local.a, local.b);
        float height = width == 0 ? 0 : (local.a * local.d - local.b * local.c) / width;
        SetWorldPosition(place);
        // Local multiplies by pressScale again, so it is divided out here.
        mScale = {width / pressScale, height / pressScale, mScale.z};
        SetAngles({0, 0, std::atan2(local.b, local.a) * 57.29578f});
    }
    UpdateStill();
    // Comes last because it runs callbacks, which thus find the new parent, place and still flag
    // in force.
    UpdateLive();
}

void Object::SetIndex(size_t index) {
    if (!mParent) return;
    auto& siblings = mParent->mChildren;
    siblings.erase(siblings.begin() + Index());
    // The index counts without the object itself: in A, B, C, moving A to 1 gives B, A, C. One
    // that is too large means the end.
    siblings.insert(siblings.begin() + std::min(index, siblings.size()), this);
    mParent->LayoutChanged();
}

size_t Object::Index() const {
    if (!mParent) return 0;
    return std::find(mParent->mChildren.begin(), mParent->mChildren.end(), this) - mParent->mChildren.begin();
}

// The nearest match wins. Each part of the path may lie at any depth below the one before, and
// when the rest isn't found under one match the search goes on to the next.
Object* Object::Find(std::string_view path) const {
    auto slash = path.find('/');
    auto first = path.substr(0, slash);
    std::vector<const Object*> around{this};  // level by level
    for (size_t i = 0; i < around.size(); ++i)
        for (auto* child : around[i]->mChildren) {
            around.push_back(child);
            if (child->name != first) continue;
            if (slash == path.npos) return child;
            if (auto* found = child->Find(path.substr(slash + 1))) return found;
        }
    return nullptr;
}

// Leaves out the topmost object: B in A in the scene gives "A/B".
std::string Object::Path() const { return mParent && mParent->mParent ? mParent->Path() + "/" + name : name; }

void Object::SetActive(bool active) {
    if (mActive == active) return;
    mActive = active;
    if (mParent) mParent->LayoutChanged();
    UpdateLive();
}

void Object::SetStill(bool still) {
    mStill = still;
    UpdateStill();
}

void Object::UpdateStill() {
    bool still = mStill || (mParent && mParent->mStillInTree);
    // What lies below depends on this flag and its own, so an unchanged flag ends the descent.
    if (still == mStillInTree) return;
    mStillInTree = still;
    for (auto* child : mChildren) child->UpdateStill();
}

// Sets the flags of the whole branch before any callback runs, and gathers the components, an
// object's own ahead of its children's.
void Object::CollectChanged(bool above, std::vector<Component*>& changed) {
    bool live = above && mActive;
    if (live == mLive) return;
    mLive = live;
    changed.insert(changed.end(), mComponents.begin(), mComponents.end());
    for (auto* child : mChildren) child->CollectChanged(live, changed);
}

void Object::UpdateLive() {
    std::vector<Component*> changed;
    // Without a parent an object isn't live, however active it is itself.
    CollectChanged(mParent && mParent->mLive, changed);
    RunOrRest(changed);
}

// Callbacks may change the tree again, so each component is asked anew what has become of its object.
void Object::RunOrRest(const std::vector<Component*>& changed) {
    auto& engine = Engine::Instance();
    for (auto* component : changed) {
        if (!component->object->mLive || component->mCreated) continue;
        // Marked before the call, so that a change made inside Created can't create it a second
        // time.
        component->mCreated = true;
        Guard([&] { component->Created(); });
    }
    // A second pass, so Enabled comes after the Created calls of the whole batch. mRunning too is
    // set before the callback, and a nested change that has already dealt with a component makes
    // this loop skip it.
    for (auto* component : changed) {
        bool live = component->object->mLive;
        if (live == component->mRunning) continue;
        component->mRunning = live;
        live ? engine.Run(*component) : engine.Rest(*component);
        Guard([&] { live ? component->Enabled() : component->Disabled(); });
    }
}

Component* Object::Add(const ComponentType& type) {
    Component* component = type.make();
    component->object = this;
    component->mType = &type;
    mComponents.push_back(component);
    // The first Panel added becomes the object's layout; later ones don't replace it.
    if (!mPanel && (mPanel = dynamic_cast<Panel*>(component))) {
        LayoutChanged();
        if (mParent) mParent->LayoutChanged();
    }
    // On an object that isn't live, Created waits until UpdateLive gathers the component.
    if (mLive) RunOrRest({component});
    return component;
}

void Object::LayoutChanged() {
    if (mPanel) mPanel->ChildrenChanged();
}

Vec3 Object::Position() const {
    Layout::Settle();
    return mPosition;
}
void Object::SetPosition(Vec3 position) {
    if (mPanel) {
        Layout::Settle();  // a place given by code holds against a layout that was still due
        mPanel->mMoved = true;
    }
    mPosition = position;
}

Vec3 Object::Angles() const {
    // fmod keeps the sign, so -90 stays -90 and needs the added 360 to read 270; 450 reads 90. The
    // stored angle stays as given.
    auto fix = [](float angle) {
        float rest = std::fmod(angle, 360.f);
        return rest < 0 ? rest + 360 : rest;
    };
    return {fix(mAngles.x), fix(mAngles.y), fix(mAngles.z)};
}
void Object::SetAngles(Vec3 degrees) { mAngles = degrees; }

// Uses the stored position without settling layouts, which World does once before it climbs.
Matrix Object::Local() const {
    Vec2 scale = mScale * pressScale;
    // A turn about the other axes shows as a narrower or mirrored picture.
    if (mAngles.y != 0) scale.x *= std::cos(mAngles.y * 0.01745329252f);
    if (mAngles.x != 0) scale.y *= std::cos(mAngles.x * 0.01745329252f);
    return Matrix::Place(mPosition, mAngles.z, scale);
}

Matrix Object::World() const {
    Layout::Settle();
    Matrix world = Local();
    // Parents multiply from the left, as a point passes through the object's own matrix first.
    for (auto* above = mParent; above; above = above->mParent) world = above->Local() * world;
    return world;
}

Vec3 Object::WorldPosition() const {
    Matrix world = World();
    float z = 0;
    // Depth is merely summed; turns and scales don't touch it.
    for (auto* object = this; object; object = object->mParent) z += object->mPosition.z;
    return {world.tx, world.ty, z};
}

void Object::SetWorldPosition(Vec3 position) {
    float z = position.z;
    // Undoes that sum: with 2 and 3 above, a world z of 10 is stored as 5.
    for (auto* above = mParent; above; above = above->mParent) z -= above->mPosition.z;
    // If a parent's scale is 0 its inverse is all zeros, and x and y become 0.
    Vec2 at = mParent ? mParent->World().Inverse() * Vec2(position) : Vec2(position);
    SetPosition({at.x, at.y, z});
}

}  // namespace engine

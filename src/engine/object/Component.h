#pragma once
// A piece of behaviour on a scene object: created → enabled → started → per frame → disabled → destroyed.

#include <string>

#include "Fields.h"
#include "ForEach.h"
#include "Ref.h"
#include "Task.h"

namespace engine {

class Object;
class Painter;
struct ComponentType;
struct Handlers;
struct Matrix;

// Lists the functions that templates may call by name: with no argument, or with one that is read from the text in the
// brackets (click="ButtonClick(close)").
#define HANDLERS(...)                                                         \
    friend struct ::engine::Handlers;                                         \
    static constexpr std::string_view HandlerNames() { return #__VA_ARGS__; } \
    template <class V>                                                        \
    bool EachHandler([[maybe_unused]] V&& visit_) {                           \
        using Self_ [[maybe_unused]] = std::remove_pointer_t<decltype(this)>; \
        return FOR_EACH(HANDLER_ENTRY, __VA_ARGS__) false;                    \
    }
#define HANDLER_ENTRY(function) visit_(#function, &Self_::function) ||

class Component : public Mortal, public TaskOwner {
  public:
    // The object that carries this. Set before Created, and for good.
    Object* object = nullptr;

    // Once, when the object is active for the first time. Its fields are set; of its parameters nothing is known yet.
    virtual void Created() {}
    // Each time the object becomes active, and no longer active.
    virtual void Enabled() {}
    virtual void Disabled() {}
    // Once, before the first frame and the first input.
    virtual void Started() {}
    // Once a frame while the object is active. Always public: the frame loop lists only types that have one.
    virtual void FrameTick() {}
    virtual void Destroyed() {}
    // The game goes to the background or comes back; the player leaves it.
    virtual void FocusChanged(bool) {}
    virtual void Quitting() {}
    // The device's back key was pressed and let go.
    virtual void BackKeyUp() {}
    // Shows itself. `alpha` is what the objects around it leave.
    virtual void Draw(Painter&, const Matrix&, float) {}

    void SetActive(bool active);
    bool TasksRun() const override;
    const ComponentType& Type() const { return *mType; }

    FIELDS()
    HANDLERS()

  private:
    friend class Object;
    friend class Engine;
    const ComponentType* mType = nullptr;
    bool mCreated = false, mStarted = false, mRunning = false;
    size_t mTurn = 0;  // its place among those that tick
};

}  // namespace engine

#pragma once
// Touches and the mouse. The window (or a test) says what happens, in pixels with y down; the next frame's input phase
// tells the controls.

#include <cmath>
#include <string>
#include <vector>

#include "../Singleton.h"
#include "../object/Action.h"
#include "../object/Event.h"
#include "../object/Geometry.h"
#include "../object/Ref.h"

namespace engine {

class Object;
class PointerTarget;

struct PointerEvent {
    int id = 0;
    Vec2 position, pressed, moved;  // pixels; where it is, where it went down, and how far it came since the last event
    Ref<Object> hit;                // the topmost control there
    // Where that is in the object's own space.
    Vec2 In(const Object& object) const;
};

// A component that also derives from this hears of the pointers on its object and on everything below it that has no
// target of its own.
class PointerTarget {
  public:
    virtual ~PointerTarget() = default;
    virtual void PointerDown(const PointerEvent&) {}
    virtual void PointerUp(const PointerEvent&) {}
    // Down and up on the same target, without a drag in between.
    virtual void PointerClick(const PointerEvent&) {}
    virtual void PointerEnter(const PointerEvent&) {}
    virtual void PointerExit(const PointerEvent&) {}
    // Drags go to the nearest target that takes them; the target of the press hears PointerUp, and no click.
    virtual bool TakesDrags() const { return false; }
    virtual void DragBegin(const PointerEvent&) {}
    virtual void Drag(const PointerEvent&) {}
    virtual void DragEnd(const PointerEvent&) {}
    // Each tap of a quick row is meant: Input::Pause doesn't hold between them.
    virtual bool TakesQuickTaps() const { return false; }
};

class Input : public Singleton<Input> {
  public:
    bool multiTouch = true;
    // While this is set the keyboard is up and what is typed goes here; "\b" is the key that takes back, "\n" the one
    // that ends. The next press ends it, too.
    Action<std::string> typed;
    // A button that can be used was pressed; its own call follows.
    Event<> buttonPressed;
    Event<> pressed;  // anywhere

    void Press(int id, Vec2 pixel) { mEvents.push_back({Down, id, pixel}); }
    void Move(int id, Vec2 pixel) { mEvents.push_back({Moved, id, pixel}); }
    void Release(int id, Vec2 pixel) { mEvents.push_back({Up, id, pixel}); }
    // Of fingers that are down nobody may hear again: the game goes to the background.
    void LetGo();
    void Type(const std::string& text) { mTyped += text; }
    void Handle();
    // While what happens is the answer to a finger, not something that comes about by itself.
    bool IsAnswering() const { return mIsAnswering; }
    // For a moment no press counts, and for a longer one none where the last one was. For whatever a tap has paid for,
    // brought up or closed: the next of a row of taps shall not pay again, nor land on what the player hasn't seen yet.
    // `coming`: the seconds until that is in sight.
    void Pause(double coming = 0);
    // Only where the last press was: elsewhere the next one is meant.
    void PauseHere();
    // The finger has been elsewhere, such as at the back key: nobody taps on in the place of the last press.
    void EndRow() { mTappedAt = {-INFINITY, 0}; }
    // Also where a button has just come up under the finger of somebody who taps on.
    bool IsPaused(Vec2 pixel) const;
    // A picture was drawn: only now the player sees what a pause is for. On slow phones many frames pass between two.
    void Shown();

    // The topmost control of the screen, or board in the sea, that catches a touch there; null over open sea.
    // With `except` the topmost other one.
    static Object* HitAt(Vec2 pixel, const Object* except = nullptr);
    // Whom a press there is for: the target that lies there or, if that wants no taps, the nearest small button.
    static Object* MeantAt(Vec2 pixel);
    // The pixel in the middle of a control.
    static Vec2 PixelOf(const Object& object);
    bool IsDown() const { return !mPointers.empty(); }
    size_t Touches() const { return mPointers.size(); }
    Vec2 Position() const { return mPosition; }

  private:
    enum Kind { Down, Moved, Up };
    struct Happened {
        Kind kind;
        int id;
        Vec2 at;
    };
    struct Pointer {
        PointerEvent event;
        Ref<Object> under;   // the object whose component lies there
        Ref<Object> target;  // that which took the press: the same, or a small button beside the finger
        Ref<Object> dragged;
        bool isDrag = false;
    };
    void Handle(const Happened& happened);
    void Hover(const PointerEvent& event);

    std::vector<Happened> mEvents;
    std::string mTyped;
    std::vector<Pointer> mPointers;
    Ref<Object> mHovered;
    Ref<Object> mTapped;  // the last one
    double mPausedAt = -1, mSeenAt = -1;
    double mLastTap = -10;
    double mShownAt = 0, mPictureTook = 0;  // the last picture, and the seconds since the one before
    bool mIsUnseen = false;                 // there was no picture since
    bool mIsAnswering = false;
    Vec2 mPosition, mTappedAt;
};

}  // namespace engine

#pragma once
// Changes a value of an object little by little: where it is, how large, how visible. Tweens run by themselves from the
// frame in which they are made; those made by a tween's callback from the next one. They take their start value when
// they begin, and end without a word when their target is gone. A sequence plays several, one after the other or at
// once:
//
//   Tween::Fade(mTip, 0, 0.3f).SetDelay(2).OnComplete(On(this, [this] { Close(); }));
//   mShow = Tween::Sequence().Append(Tween::Scale(mChest, 1.2f, 0.2f)).Join(Tween::Fade(mLight, 1, 0.2f));

#include <memory>
#include <vector>

#include "../Singleton.h"
#include "../object/Action.h"
#include "../object/Geometry.h"
#include "../object/Task.h"
#include "Ease.h"

namespace engine {

class Component;
class Object;
struct TweenProperty;
struct TweenState;

// An object, named by itself, by one of its components or by a reference to either.
struct TweenTarget {
    TweenTarget(Object* object);
    TweenTarget(Component* component);
    template <class T>
    TweenTarget(const Ref<T>& target) : TweenTarget(&*target) {}
    Object* object;
};

// Refers to a running tween; copies refer to the same one.
class Tween {
  public:
    Tween() = default;

    // --- Places: seen from the parent, in the world, or on a canvas from the anchor
    static Tween Move(TweenTarget target, Vec3 to, float seconds);
    static Tween MoveX(TweenTarget target, float to, float seconds);
    static Tween MoveY(TweenTarget target, float to, float seconds);
    static Tween MoveWorld(TweenTarget target, Vec3 to, float seconds);
    static Tween MoveWorldY(TweenTarget target, float to, float seconds);
    static Tween MoveAnchored(TweenTarget target, Vec2 to, float seconds);
    // From where it is through all these places of the world, at constant speed.
    static Tween MoveAlong(TweenTarget target, std::vector<Vec3> places, float seconds);
    // Trembles around its place, less and less.
    static Tween Shake(TweenTarget target, Vec2 strength, float seconds);

    static Tween Scale(TweenTarget target, float to, float seconds);
    static Tween Scale(TweenTarget target, Vec3 to, float seconds);
    static Tween ScaleX(TweenTarget target, float to, float seconds);
    static Tween ScaleY(TweenTarget target, float to, float seconds);
    // The shorter way round; 360 degrees or more are turned in full.
    static Tween Turn(TweenTarget target, float to, float seconds);
    static Tween Turn(TweenTarget target, Vec3 to, float seconds);
    static Tween TurnBy(TweenTarget target, float degrees, float seconds);

    // --- Looks
    // An object with everything in it.
    static Tween Fade(TweenTarget target, float alpha, float seconds);
    // Only the colour of a control's own surface, picture or text, or of a sprite or rig.
    static Tween FadeColour(TweenTarget target, float alpha, float seconds);
    static Tween Fill(TweenTarget image, float to, float seconds);

    // Any other value: calls with each step between the two numbers.
    static Tween Between(float from, float to, float seconds, Action<float> apply);

    // --- Sequences. Parts are complete when they are put in; an endless one is played once.
    static Tween Sequence();
    Tween Append(Tween part) const;                 // after everything so far
    Tween Join(Tween part) const;                   // together with the part put in last
    Tween Insert(float seconds, Tween part) const;  // from that time on
    Tween Interval(float seconds) const;            // a pause at the end
    Tween Call(Action<> call) const;                // at the end so far
    // A sequence has no target of its own; with one it ends when that is gone, and KillAll finds it.
    Tween SetTarget(TweenTarget target) const;

    // --- How it runs
    Tween SetEase(Ease ease) const;  // OutQuad unless set; parts of a sequence have their own
    Tween SetEase(EaseCurve curve) const;
    Tween SetDelay(float seconds) const;
    // Restart begins again from the start value, Yoyo goes there and back, Incremental goes on from where it came.
    enum Loop { Restart, Yoyo, Incremental };
    Tween SetLoops(int times, Loop loop = Restart) const;  // -1: for ever
    Tween SetTimeScale(float scale) const;
    Tween OnComplete(Action<> call) const;
    // Completed or killed.
    Tween OnEnd(Action<> call) const;

    // --- Its end. Both do nothing when it is over already.
    // Stops where it is.
    void Kill() const;
    // Jumps to its end (an endless one to that of this round) and makes the calls on the way.
    void Complete() const;
    // Those made for the object itself; a sequence only when it was given this target.
    static void KillAll(TweenTarget target);
    bool IsRunning() const;
    // Done in the frame after the end, whichever end it was.
    Task<> Finished() const;

  private:
    friend class Tweens;
    static Tween Make(TweenTarget target, const TweenProperty& property, Vec3 to, float seconds);
    static Tween Make(TweenTarget target, const TweenProperty& property, int axes, float to, float seconds);
    Tween Put(double start, Tween part) const;
    Ref<TweenState> mState;
};

// Holds all tweens and moves them once a frame.
class Tweens : public Singleton<Tweens> {
  public:
    Tweens();
    ~Tweens();
    void Step();

  private:
    friend class Tween;
    Tween Add();
    std::unique_ptr<TweenState> Take(TweenState& state);
    std::vector<std::unique_ptr<TweenState>> mRunning;
};

}  // namespace engine

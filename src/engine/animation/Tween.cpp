/*
 * Changes values over time, alone or in sequences. Tweens::Add makes a TweenState and owns it in
 * mRunning; a Tween is a handle that fills it in, and Put hands it over to a sequence, which then
 * drives it. Each frame Tweens::Step calls Seek, which works out the round and the place in it and
 * shows that moment through Set, or through PlayTo for a sequence. End marks a state as over
 * before its callbacks run, and Step frees it only after its loop, so callbacks may kill or make
 * tweens.
 */
#include "Tween.h"

#include <algorithm>
#include <cmath>

#include "../Log.h"
#include "../controls/Image.h"
#include "../draw/Sprite.h"
#include "../object/Object.h"
#include "../time/Clock.h"
#include "Rig.h"

namespace engine {

// One value of an object. Plain numbers are the x of a Vec3.
struct TweenProperty {
    Vec3 (*get)(Object&);
    void (*set)(Object&, Vec3);
};

namespace {

template <class T>
T& Need(Object& object) {
    return *Ref<T>(object.Get<T>());  // throws with the type's name when it isn't there
}

const TweenProperty kPosition{[](Object& o) { return o.Position(); }, [](Object& o, Vec3 v) { o.SetPosition(v); }};
const TweenProperty kWorldPosition{[](Object& o) { return o.WorldPosition(); },
                                   [](Object& o, Vec3 v) { o.SetWorldPosition(v); }};
const TweenProperty kAnchoredPosition{[](Object& o) { return Vec3(Need<Panel>(o).AnchoredPosition()); },
                                      [](Object& o, Vec3 v) { Need<Panel>(o).SetAnchoredPosition(v); }};
const TweenProperty kScale{[](Object& o) { return o.Scale(); }, [](Object& o, Vec3 v) { o.SetScale(v); }};
const TweenProperty kAngles{[](Object& o) { return o.Angles(); }, [](Object& o, Vec3 v) { o.SetAngles(v); }};
const TweenProperty kFill{[](Object& o) { return Vec3(Need<Image>(o).fillAmount, 0); },
                          [](Object& o, Vec3 v) { Need<Image>(o).fillAmount = v.x; }};

// SetColourAlpha must choose in the same order, or a tween would start from the alpha of one thing
// and change another's.
Vec3 ColourAlpha(Object& o) {
    if (auto* rig = o.Get<Rig>()) return {rig->alpha, 0};
    if (auto* panel = o.AsPanel()) return {panel->colour.a / 255.f, 0};
    return {Need<Sprite>(o).colour.a / 255.f, 0};
}
void SetColourAlpha(Object& o, Vec3 v) {
    if (auto* rig = o.Get<Rig>()) {
        rig->alpha = v.x;
    } else {
        Colour& colour = o.AsPanel() ? o.AsPanel()->colour : Need<Sprite>(o).colour;
        // Eases may run past 0 or 1, which a byte can't hold, hence the clamp. 0.5 becomes 128.
        colour.a = uint8_t(std::clamp(v.x, 0.f, 1.f) * 255 + 0.5f);
    }
}
const TweenProperty kColourAlpha{ColourAlpha, SetColourAlpha};

float& Alpha(Object& o) { return o.AsPanel() ? o.AsPanel()->alpha : o.shade.alpha; }
const TweenProperty kAlpha{[](Object& o) { return Vec3(Alpha(o), 0); }, [](Object& o, Vec3 v) { Alpha(o) = v.x; }};

enum Axes { X = 1, Y = 2, Z = 4, All = 7 };

// What the goal means.
enum class Aim { To, By, Round, Along, Tremble };

void Run(const Action<>& call) {
    if (call) Guard([&] { call(); });
}

}  // namespace

struct TweenState : Mortal {
    // --- A tween of one value
    const TweenProperty* property = nullptr;
    Action<float> apply;  // or of any number
    int axes = All;
    Aim aim = Aim::To;
    // The goal is what was asked for; Begin makes from and to out of it. Tween::Between has no
    // property and fills in from and to itself.
    Vec3 goal, from, to;
    std::vector<Vec3> places;
    Ease ease = Ease::OutQuad;
    EaseCurve curve;

    // --- A sequence. Parts are in the order of their starts.
    struct Part {
        double start;
        std::unique_ptr<TweenState> tween;
    };
    bool isSequence = false;
    std::vector<Part> parts;
    double lastStart = 0;
    double place = 0;  // within the round

    // --- Both
    Ref<Object> target;
    bool hasTarget = false;
    double delay = 0, length = 0;  // of one round
    double time = 0;               // delay included
    float timeScale = 1;
    int loops = 1;
    int64_t round = 0;
    Tween::Loop loop = Tween::Restart;
    Action<> onComplete, onEnd;
    bool begun = false, done = false;
    bool over = false;  // nothing touches it again; it is freed after the frame's pass

    // Without a length there are no rounds to go through, so such a tween ends even when loops is
    // negative.
    bool Endless() const { return loops < 0 && length > 0; }
    double Total() const { return delay + length * std::max(loops, 1); }
    bool AtEnd() const { return !Endless() && time >= Total(); }

    // Whether it waits because what it changes stands still.
    bool IsStill() const {
        return (target && target->IsStill()) ||
               std::any_of(parts.begin(), parts.end(), [](auto& part) { return part.tween->IsStill(); });
    }
    // Whether nothing is left that it could change or call.
    bool Orphaned() const;
    // Shows that moment. The calls of a sequence's parts are made on the way there, not on the way back.
    void Seek(double newTime);
    void End(bool completed);

  private:
    void Begin();
    void Set(double progress);
    Vec3 Along(float progress) const;
    void PlayTo(double newPlace);
    void Reset(bool toStart);
    void ResetParts(bool toStart);
    void Stop() {
        over = true;
        Die();
    }
};

// A sequence without parts isn't orphaned, so one made only of intervals still runs its time.
bool TweenState::Orphaned() const {
    if (over || (hasTarget && !target)) return true;
    if (property) return false;
    if (!isSequence) return !apply && !onComplete;
    return !parts.empty() && !onComplete && !onEnd &&
           std::all_of(parts.begin(), parts.end(), [](auto& part) { return part.tween->Orphaned(); });
}

void TweenState::Seek(double newTime) {
    if (hasTarget && !target) return Stop();
    // Frames don't add up exactly, so the end counts as reached a moment early.
    bool atEnd = !Endless() && newTime > Total() - 1e-6;
    if (newTime < delay && !atEnd) {
        Reset(true);
        time = newTime;
        return;
    }
    time = atEnd ? Total() : newTime;
    int64_t newRound = std::max(loops, 1) - 1;
    double newPlace = length;
    if (!atEnd) {
        // Delay 0.5, length 2 and time 5 give round 2 and place 0.5. The length isn't 0 here:
        // without one, Total is the delay, and a time from there on is the end already.
        newRound = int64_t((time - delay) / length);
        newPlace = time - delay - newRound * length;
    }
    // With Yoyo the odd rounds run backwards, so after two loops it stands at its start.
    auto turned = [&](int64_t which) { return loop == Tween::Yoyo && which % 2 == 1; };
    if (turned(newRound)) newPlace = length - newPlace;

    if (!isSequence) {
        round = newRound;
        bool good = Guard([&] {
            // The start value is read when the tween first shows, not when it is made, so a part
            // of a sequence starts from where the parts before it left the object.
            if (!begun) Begin();
            Set(length > 0 ? newPlace / length : 1);
        });
        if (!good) Stop();
        return;
    }
    begun = true;
    // A long frame may pass several rounds. Each is played to its end, or the calls of its parts
    // would be missed. Yoyo needs no reset, as the next round plays back from here; Incremental
    // lets the parts begin anew from where they are.
    while (round < newRound) {
        PlayTo(turned(round) ? 0 : length);
        if (over) return;
        ++round;
        if (loop != Tween::Yoyo) ResetParts(loop == Tween::Restart);
    }
    PlayTo(newPlace);
}

void TweenState::Begin() {
    begun = true;
    if (!property) return;
    from = property->get(*target);
    to = aim == Aim::By ? from + goal : goal;
    if (aim != Aim::Round) return;
    auto turn = [](float start, float end) {
        // Goals under 360 are reached the short way: from 350 to 10 the remainder of -340 is 20,
        // so it turns to 370. Larger ones are taken as they are, so 720 from 0 turns twice.
        return std::abs(end) < 360 ? start + std::remainder(end - start, 360.f) : end;
    };
    to = {turn(from.x, goal.x), turn(from.y, goal.y), turn(from.z, goal.z)};
}

void TweenState::Set(double progress) {
    float t = float(progress), eased = curve.points.empty() ? Eased(ease, t) : curve.At(t);
    // Each round of Incremental adds the whole way again: from 10 to 15, with eased at 0.5 in
    // round 2, gives 12.5 + 10 = 22.5.
    float rounds = loop == Tween::Incremental ? float(round) : 0;
    auto mix = [&](float a, float b) { return a * (1 - eased) + b * eased + (b - a) * rounds; };
    if (!property) {
        if (apply) apply(mix(from.x, to.x));
        return;
    }
    Vec3 value{mix(from.x, to.x), mix(from.y, to.y), mix(from.z, to.z)};
    if (aim == Aim::Along) value = Along(eased);
    if (aim == Aim::Tremble) {
        // Seconds into the round times 60, in radians. The y swings 1.3 times as fast, so the two
        // don't move in step, and 1 - t lets the trembling die down to where it started. It goes
        // by t, so the ease has no effect.
        float angle = t * float(length) * 60;
        value = from + Vec3(goal.x * std::sin(angle), goal.y * std::sin(angle * 1.3f)) * (1 - t);
    }
    if (axes != All) {
        // Read afresh each time, so that other tweens can change the remaining axes meanwhile.
        Vec3 now = property->get(*target);
        value = {axes & X ? value.x : now.x, axes & Y ? value.y : now.y, axes & Z ? value.z : now.z};
    }
    property->set(*target, value);
}

// Goes by distance, not by the number of places: with stretches of 3 and 1, a progress of 0.5 is 2
// along, two thirds into the first. Past the end it stays at the last place.
Vec3 TweenState::Along(float progress) const {
    float left = 0;
    Vec3 last = from;
    for (auto& next : places) left += (next - std::exchange(last, next)).Length();
    left *= progress;
    last = from;
    for (auto& next : places) {
        float way = (next - last).Length();
        if (left < way) return last + (next - last) * (left / way);
        left -= way;
        last = next;
    }
    return last;
}

void TweenState::PlayTo(double newPlace) {
    // Standing still counts as forward, so that parts starting at 0 are played while the place is
    // still 0.
    bool forward = newPlace >= place;
    place = newPlace;
    if (forward) {
        // Calls may put in more parts, or end all of this.
        for (size_t i = 0; i < parts.size() && parts[i].start <= place && !over; ++i) {
            auto& part = *parts[i].tween;
            if (part.over || part.done) continue;
            // The sequence's time becomes the part's own: start 2 and time scale 2 at place 2.5
            // give 1. At the end of the round each part gets its exact Total, so rounding can't
            // leave one short of its call.
            part.Seek(place == length ? part.Total() : (place - parts[i].start) * part.timeScale);
            if (part.over || !part.AtEnd()) continue;
            part.done = true;
            Run(part.onComplete);
        }
    } else {
        // From the last to the first, so where several parts change the same value, the earliest
        // has the last word.
        for (size_t i = parts.size(); i-- > 0;) {
            auto& part = *parts[i].tween;
            double partTime = (place - parts[i].start) * part.timeScale;
            if (partTime <= 0) {
                part.Reset(true);
            } else if (partTime < part.Total() && !part.over) {
                part.done = false;
                part.Seek(partTime);
            }
        }
    }
}

// Back to its start, or to begin anew from where it is now.
void TweenState::Reset(bool toStart) {
    // A part without length, such as a Call, has time 0 even after it ran; done is what shows that
    // it must be reset.
    if (over || !begun || (time == 0 && !done)) return;
    round = 0;
    if (isSequence)
        ResetParts(toStart);
    else if (toStart && (!hasTarget || target))
        Guard([&] { Set(0); });
    // Going back to the start keeps from; otherwise the next Seek runs Begin again. That way a
    // TurnBy of 90 in an Incremental sequence goes from 0 to 90, then from 90 to 180.
    begun = toStart;
    done = false;
    time = 0;
}

void TweenState::ResetParts(bool toStart) {
    for (size_t i = parts.size(); i-- > 0;) parts[i].tween->Reset(toStart);
    place = 0;
}

void TweenState::End(bool completed) {
    if (over) return;
    Stop();
    if (completed) Run(onComplete);
    Run(onEnd);
    // The parts don't complete here: PlayTo has made the calls of those that got to their end.
    // What is left to run is their onEnd.
    for (size_t i = 0; i < parts.size(); ++i) parts[i].tween->End(false);
}

TweenTarget::TweenTarget(Object* target) : object(&*Ref<Object>(target)) {}
TweenTarget::TweenTarget(Component* component) : object(Ref<Component>(component)->object) {}

// --- One value

Tween Tween::Make(TweenTarget target, const TweenProperty& property, Vec3 to, float seconds) {
    Tween tween = Tweens::Instance().Add();
    tween.SetTarget(target);
    tween.mState->property = &property;
    tween.mState->goal = to;
    tween.mState->length = std::max(seconds, 0.f);
    return tween;
}

Tween Tween::Make(TweenTarget target, const TweenProperty& property, int axes, float to, float seconds) {
    Tween tween = Make(target, property, {to, to, to}, seconds);
    tween.mState->axes = axes;
    return tween;
}

Tween Tween::Move(TweenTarget target, Vec3 to, float seconds) { return Make(target, kPosition, to, seconds); }
Tween Tween::MoveX(TweenTarget target, float to, float seconds) { return Make(target, kPosition, X, to, seconds); }
Tween Tween::MoveY(TweenTarget target, float to, float seconds) { return Make(target, kPosition, Y, to, seconds); }
Tween Tween::MoveWorld(TweenTarget target, Vec3 to, float seconds) { return Make(target, kWorldPosition, to, seconds); }
Tween Tween::MoveWorldY(TweenTarget target, float to, float seconds) {
    return Make(target, kWorldPosition, Y, to, seconds);
}
Tween Tween::MoveAnchored(TweenTarget target, Vec2 to, float seconds) {
    return Make(target, kAnchoredPosition, to, seconds);
}

Tween Tween::MoveAlong(TweenTarget target, std::vector<Vec3> places, float seconds) {
    Tween tween = Make(target, kWorldPosition, {}, seconds).SetEase(Ease::Linear);
    tween.mState->aim = Aim::Along;
    tween.mState->places = std::move(places);
    return tween;
}

Tween Tween::Shake(TweenTarget target, Vec2 strength, float seconds) {
    Tween tween = Make(target, kPosition, strength, seconds);
    tween.mState->aim = Aim::Tremble;
    return tween;
}

Tween Tween::Scale(TweenTarget target, float to, float seconds) { return Make(target, kScale, All, to, seconds); }
Tween Tween::Scale(TweenTarget target, Vec3 to, float seconds) { return Make(target, kScale, to, seconds); }
Tween Tween::ScaleX(TweenTarget target, float to, float seconds) { return Make(target, kScale, X, to, seconds); }
Tween Tween::ScaleY(TweenTarget target, float to, float seconds) { return Make(target, kScale, Y, to, seconds); }

Tween Tween::Turn(TweenTarget target, float to, float seconds) {
    Tween tween = Make(target, kAngles, Z, to, seconds);
    tween.mState->aim = Aim::Round;
    return tween;
}

Tween Tween::Turn(TweenTarget target, Vec3 to, float seconds) {
    Tween tween = Make(target, kAngles, to, seconds);
    tween.mState->aim = Aim::Round;
    return tween;
}

Tween Tween::TurnBy(TweenTarget target, float degrees, float seconds) {
    Tween tween = Make(target, kAngles, Z, degrees, seconds);
    // Added to the angle as it is, with no short way: 270 turns by 270, while Turn to 270 from 0
    // turns by -90.
    tween.mState->aim = Aim::By;
    return tween;
}

Tween Tween::Fade(TweenTarget target, float alpha, float seconds) { return Make(target, kAlpha, X, alpha, seconds); }
Tween Tween::FadeColour(TweenTarget target, float alpha, float seconds) {
    return Make(target, kColourAlpha, X, alpha, seconds);
}
Tween Tween::Fill(TweenTarget image, float to, float seconds) { return Make(image, kFill, X, to, seconds); }

Tween Tween::Between(float from, float to, float seconds, Action<float> apply) {
    Tween tween = Tweens::Instance().Add();
    tween.mState->from.x = from;
    tween.mState->to.x = to;
    tween.mState->length = std::max(seconds, 0.f);
    tween.mState->apply = std::move(apply);
    return tween;
}

// --- Sequences

Tween Tween::Sequence() {
    Tween tween = Tweens::Instance().Add();
    tween.mState->isSequence = true;
    return tween;
}

Tween Tween::Put(double start, Tween part) const {
    auto& state = *mState;
    auto& tween = *part.mState;
    if (!state.isSequence || &tween == &state) throw std::logic_error("only a sequence has parts, and never itself");
    // A sequence needs an end for each part, so an endless one plays a single round.
    tween.loops = std::max(tween.loops, 1);
    state.lastStart = start;
    // Delay, loops and time scale are read here and must be set before the part is put in. Start 1
    // with a Total of 2.5 at time scale 2 reaches to 2.25.
    state.length = std::max(state.length, start + tween.Total() / tween.timeScale);
    auto after = std::upper_bound(state.parts.begin(), state.parts.end(), start,
                                  [](double time, auto& other) { return time < other.start; });
    state.parts.insert(after, {start, Tweens::Instance().Take(tween)});
    return *this;
}

Tween Tween::Append(Tween part) const { return Put(mState->length, part); }
Tween Tween::Join(Tween part) const { return Put(mState->lastStart, part); }
Tween Tween::Insert(float seconds, Tween part) const { return Put(seconds, part); }
// A tween without length or value; PlayTo runs its onComplete when the sequence gets there.
Tween Tween::Call(Action<> call) const { return Append(Tweens::Instance().Add().OnComplete(std::move(call))); }
Tween Tween::Interval(float seconds) const {
    // A Join after this starts together with the interval.
    mState->lastStart = mState->length;
    mState->length += seconds;
    return *this;
}

// --- Both

Tween Tween::SetTarget(TweenTarget target) const {
    mState->target = target.object;
    mState->hasTarget = true;
    return *this;
}

Tween Tween::SetEase(Ease ease) const {
    mState->ease = ease;
    return *this;
}

Tween Tween::SetEase(EaseCurve curve) const {
    mState->curve = std::move(curve);
    return *this;
}

Tween Tween::SetDelay(float seconds) const {
    mState->delay = seconds;
    return *this;
}

Tween Tween::SetLoops(int times, Loop loop) const {
    // Below 0 means endless, if there is a length; 0 counts as 1.
    mState->loops = times;
    mState->loop = loop;
    return *this;
}

Tween Tween::SetTimeScale(float scale) const {
    mState->timeScale = scale;
    return *this;
}

Tween Tween::OnComplete(Action<> call) const {
    mState->onComplete = std::move(call);
    return *this;
}

Tween Tween::OnEnd(Action<> call) const {
    mState->onEnd = std::move(call);
    return *this;
}

void Tween::Kill() const {
    if (mState) mState->End(false);
}

void Tween::Complete() const {
    auto* state = mState.get();
    if (!state) return;
    // Cut off after the current round, which gives it an end to go to: in round 4, loops becomes
    // 5.
    if (state->Endless()) state->loops = int(state->round) + 1;
    state->Seek(state->Total());
    state->End(true);
}

void Tween::KillAll(TweenTarget target) {
    // Parts of sequences aren't in here, so they go on unless their sequence itself has this
    // target.
    auto& running = Tweens::Instance().mRunning;
    for (size_t i = 0; i < running.size(); ++i)
        if (running[i] && running[i]->target == target.object) running[i]->End(false);
}

bool Tween::IsRunning() const { return bool(mState); }

Task<> Tween::Finished() const {
    // The coroutine may outlive the handle it was called on, so it waits on a copy.
    Tween tween = *this;
    while (tween.IsRunning()) co_await NextFrame();
}

// --- All of them

Tweens::Tweens() = default;
Tweens::~Tweens() = default;

Tween Tweens::Add() {
    Tween tween;
    tween.mState = mRunning.emplace_back(std::make_unique<TweenState>()).get();
    return tween;
}

// Leaves an empty slot instead of erasing it, because a callback may put parts into a sequence
// while Step goes through mRunning by index.
std::unique_ptr<TweenState> Tweens::Take(TweenState& state) {
    // It is nearly always one of the last.
    for (size_t i = mRunning.size(); i-- > 0;)
        if (mRunning[i].get() == &state) return std::move(mRunning[i]);
    throw std::logic_error("a tween belongs to one sequence only");
}

void Tweens::Step() {
    double seconds = Clock::Instance().FrameTime();
    // What callbacks make waits for the next frame.
    size_t count = mRunning.size();
    for (size_t i = 0; i < count; ++i) {
        TweenState* state = mRunning[i].get();
        if (!state || state->over) continue;
        if (state->Orphaned()) {
            // Dropped without onComplete or onEnd.
            state->over = true;
            continue;
        }
        if (state->IsStill()) continue;
        state->Seek(state->time + seconds * state->timeScale);
        if (state->AtEnd()) state->End(true);
    }
    std::erase_if(mRunning, [](auto& state) { return !state || state->over; });
}

}  // namespace engine

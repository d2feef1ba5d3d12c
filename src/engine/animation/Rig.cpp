#include "Rig.h"

#include <algorithm>
#include <iterator>

#include "../Log.h"
#include "../Singleton.h"
#include "../assets/Pages.h"
#include "../controls/Canvas.h"
#include "../draw/Painter.h"
#include "../object/Register.h"
#include "../time/Clock.h"

namespace engine {
COMPONENT(Rig)

namespace {

struct Rigs : Singleton<Rigs> {
    std::vector<Ref<Rig>> all;
};

// If it is doing several things, the first of these shows.
constexpr std::string_view kDoing[] = {"Moving2", "Moving", "Operating", "Use"};

size_t Rank(std::string_view doing) {
    return std::find(std::begin(kDoing), std::end(kDoing), doing) - std::begin(kDoing);
}

// A trigger doesn't cut short a weightier one: nobody gets up again because of a hit. Some last until something else
// is going on.
struct Trigger {
    std::string_view name;
    int weight;
    bool lasts;
};
Trigger Describe(std::string_view name) {
    constexpr Trigger special[] = {
        {"Rest", 0, true}, {"Hurt", 0, false}, {"Appear", 2, false}, {"Disappear", 2, true}, {"Dead", 2, true}};
    for (auto& trigger : special)
        if (trigger.name == name) return trigger;
    return {name, 1, false};
}

}  // namespace

void Rig::Created() {
    Rigs::Instance().all.push_back(this);
    Prepare();
}

// What comes back has ended what it did once: the dead of a pool are alive again.
void Rig::Disabled() {
    if (!mTrigger.empty()) GoOn();
    mShown.assign(mShown.size(), nullptr);
}

void Rig::SetRig(std::shared_ptr<const RigData> newRig) {
    rig = std::move(newRig);
    Prepare();
}

// Templates set the figure without a call.
void Rig::Prepare() {
    if (mPrepared == rig) return;
    mPrepared = rig;
    Clear();
    mRest.clear();
    if (!rig) return;
    for (auto& slot : rig->slots) mRest.push_back(slot.rest);
    rig->WillShow();
    mPlaces.resize(mRest.size());
    mShown.assign(mRest.size(), nullptr);
    GoOn();
}

Rig::Entry Rig::Play(int track, std::string_view name, bool loop, Action<> completed) {
    Prepare();
    auto* found = rig ? rig->FindClip(name) : nullptr;
    if (!found) return {};
    if (track == 0) mTrigger.clear();
    mTracks[track] = {found, 0, {++mLastId, track, std::string(name), loop}, std::move(completed)};
    return mTracks[track].entry;
}

Rig::Entry Rig::Play(std::string_view name) {
    Prepare();
    auto* found = rig ? rig->FindClip(name) : nullptr;
    return found ? Play(0, name, found->loop) : Entry();
}

void Rig::ClearTrack(int track) {
    if (track == 0) mTrigger.clear();
    mTracks[track] = {};
}

void Rig::Clear() {
    ClearTrack(0);
    ClearTrack(1);
}

void Rig::Restart() {
    Clear();
    mDoing.clear();
    GoOn();
}

std::vector<std::string> Rig::ClipNames() const {
    std::vector<std::string> names;
    if (rig)
        for (auto& known : rig->clips) names.push_back(known.name);
    return names;
}

void Rig::SetBool(std::string_view name, bool on) {
    Prepare();
    auto known = std::find(mDoing.begin(), mDoing.end(), name);
    if (on == (known != mDoing.end())) return;
    if (on) {
        auto after = [&](auto& other) { return Rank(other) > Rank(name); };
        mDoing.emplace(std::find_if(mDoing.begin(), mDoing.end(), after), name);
    } else {
        mDoing.erase(known);
    }
    if (!rig || !rig->FindClip(name)) return;
    // What is played once comes to its end first.
    if (mTrigger.empty() || mTracks[0].clip->loop) GoOn();
}

void Rig::SetTrigger(std::string_view name) {
    Prepare();
    if (name == mTrigger || !rig || !rig->FindClip(name)) return;
    Trigger trigger = Describe(name);
    if (!mTrigger.empty() && trigger.weight < Describe(mTrigger).weight) return;
    Play(0, name, trigger.lasts && rig->FindClip(name)->loop);
    mTrigger = name;
}

// Plays what it is doing, unless that plays already.
void Rig::GoOn() {
    mTrigger.clear();
    if (!rig) return;
    auto shown = std::find_if(mDoing.begin(), mDoing.end(), [&](auto& name) { return rig->FindClip(name); });
    std::string_view next = shown == mDoing.end() ? clip : *shown;
    auto* found = rig->FindClip(next);
    if (!found) return;
    auto& now = mTracks[0];
    bool loop = shown != mDoing.end() || found->loop;
    if (now.clip == found && now.time < found->length)
        now.entry.loop = loop;
    else
        Play(0, next, loop);
}

void Rig::SetPicture(std::string_view slotName, std::string_view name) {
    Prepare();
    for (size_t i = 0; i < mRest.size(); ++i) {
        auto& pictures = rig->slots[i].pictures;
        if (rig->slots[i].name != slotName) continue;
        for (size_t picture = 0; picture < pictures.size(); ++picture)
            if (pictures[picture].name == name) mRest[i].picture = int(picture);
    }
}

void Rig::SetTurn(std::string_view slotName, float degrees) {
    Prepare();
    for (size_t i = 0; i < mRest.size(); ++i)
        if (rig->slots[i].name == slotName) mRest[i].turn = degrees;
}

void Rig::StepAll() {
    auto& all = Rigs::Instance().all;
    float seconds = Clock::Instance().FrameTime();
    // Handlers may make more of them.
    for (size_t i = 0, count = all.size(); i < count; ++i)
        if (Rig* one = all[i].get(); one && one->TasksRun()) one->Step(seconds * one->timeScale);
    std::erase(all, nullptr);
}

void Rig::Step(float seconds) {
    for (int track = 0; track < 2; ++track) {
        auto& now = mTracks[track];
        if (!now.clip || (!now.entry.loop && now.time >= now.clip->length)) continue;
        now.time += seconds;
        int id = now.entry.id;
        while (now.entry.id == id && now.time >= now.clip->length) {
            if (now.entry.loop)
                now.time -= now.clip->length;
            else
                now.time = now.clip->length;
            bool last = !now.entry.loop;
            Completed(track);
            if (last) break;
        }
    }
}

void Rig::Completed(int track) {
    Entry entry = mTracks[track].entry;
    auto own = mTracks[track].completed;
    auto handlers = mCompleted;
    if (own) Guard([&] { own(); });
    for (auto& handler : handlers) Guard([&] { handler(entry); });
    if (mTracks[track].entry == entry && !mTrigger.empty() && track == 0 && !Describe(mTrigger).lasts) GoOn();
}

// It is never seen in parts: it comes into sight when all its pictures are there. If a clip or a new dress asks for
// others, it keeps those that it has until all of them are.
void Rig::ChoosePictures() {
    auto wanted = [&](size_t i) {
        return mPose[i].picture < 0 ? nullptr : rig->slots[i].pictures[mPose[i].picture].picture.get();
    };
    bool isWhole = true;
    for (size_t i = 0; i < mPose.size(); ++i)
        if (auto* picture = wanted(i); picture && picture != mShown[i]) isWhole &= PictureIsThere(*picture);
    for (size_t i = 0; i < mPose.size() && isWhole; ++i) mShown[i] = wanted(i);
}

void Rig::Draw(Painter& painter, const Matrix& toWindow, float alphaAround) {
    if (!rig) return;
    mPose = mRest;
    for (auto& track : mTracks)
        if (track.clip) rig->Apply(*track.clip, track.time, mPose);
    ChoosePictures();

    // On a canvas one unit of the figure is one of the canvas; in the sea a hundred are one of the world.
    float unit = object->GetAbove<Canvas>() ? 1 : 0.01f;
    Matrix whole = toWindow * Matrix{unit, 0, 0, unit, 0, 0};
    for (size_t i = 0; i < mPose.size(); ++i) {
        auto& slot = rig->slots[i];
        auto& pose = mPose[i];
        mPlaces[i] = (slot.parent < 0 ? whole : mPlaces[slot.parent]) * Matrix::Place(pose.at, pose.turn, pose.scale);
        if (slot.parent >= 0) pose.alpha *= mPose[slot.parent].alpha;
        auto* picture = mShown[i];
        if (!picture || pose.alpha <= 0) continue;
        Vec2 pivot = picture->pivot + slot.pivot, size = picture->size;
        painter.Draw(*picture, {0, 0, size.x, size.y}, {-pivot.x, pivot.y - size.y, size.x, size.y}, mPlaces[i],
                     colour.Faded(pose.alpha * alpha * alphaAround));
    }
}

}  // namespace engine

/*
 * Runs clips on the object's rig through one coroutine, PlayProgress, which the other two ways of
 * playing only call with fewer arguments. It starts the clip, then waits for the asked part and
 * for the end. Both waits also stop when another clip takes over, and the callbacks still due are
 * then dropped. Without a rig, or if the clip doesn't start, no callback comes.
 */
#include "AnimatorHelper.h"

#include "engine/animation/Rig.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"

COMPONENT(AnimatorHelper)

void AnimatorHelper::Play(std::string animName, Action<> finishEvent) {
    PlayProgress(std::move(animName), 1, nullptr, std::move(finishEvent));
}

Task<> AnimatorHelper::PlayCoroutine(std::string animName) {
    return PlayProgress(std::move(animName), 1, nullptr, nullptr);
}

Task<> AnimatorHelper::PlayProgress(std::string animName, float progress, Action<> progressEvent,
                                    Action<> finishEvent) {
    Ref<Rig> rig = object->Get<Rig>();
    if (!rig) {
        LogInfo("当前节点没有Animator");
        co_return;
    }
    AnimName = animName;
    auto entry = rig->Play(0, animName, false);
    if (!entry) co_return;
    // A clip that another one replaces has neither.
    auto reached = [&](float part) { return rig->Current() != entry || rig->Progress() >= part; };
    // Skipped at 1, which is why Play can pass no progressEvent.
    if (progress < 1) {
        auto there = [&] { return reached(progress); };
        co_await Until(there);
        if (rig->Current() != entry) co_return;
        progressEvent();
    }
    auto atEnd = [&] { return reached(1); };
    co_await Until(atEnd);
    if (rig->Current() == entry) finishEvent();
}

void AnimatorHelper::Pause() {
    if (auto* rig = object->Get<Rig>()) rig->timeScale = 0;
}
void AnimatorHelper::GoOnPlay() {
    if (auto* rig = object->Get<Rig>()) rig->timeScale = 1;
}

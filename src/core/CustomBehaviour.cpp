/*
 * Counts timers in game time and runs their callbacks once a frame. FrameTick goes through the
 * timers first and calls Update after them, and each way of starting a timer, WaitAsync included,
 * ends in StartScheduler.
 */
#include "CustomBehaviour.h"

#include "engine/object/Register.h"
#include "engine/time/Clock.h"

COMPONENT(CustomBehaviour)

namespace {
struct TimerIds : Singleton<TimerIds> {
    // Shared by all components and raised before use, so the first id given is 2.
    int64_t UniqueID = 1;
};
}  // namespace

int64_t CustomBehaviour::StartScheduler(Action<> callback, float intervalTime, int loopTimes) {
    int64_t id = ++TimerIds::Instance().UniqueID;
    mSchedulerList.emplace_back(id,
                                std::make_shared<SchedulerItem>(SchedulerItem{intervalTime, 0, loopTimes, callback}));
    return id;
}

int64_t CustomBehaviour::StartSchedulerOnce(Action<> callback, float intervalTime) {
    return StartScheduler(std::move(callback), intervalTime, 0);
}

void CustomBehaviour::RemoveScheduler(int64_t schedulerId) {
    std::erase_if(mSchedulerList, [&](auto& timer) { return timer.first == schedulerId; });
}

void CustomBehaviour::RemoveAllScheduler() { mSchedulerList.clear(); }

Task<bool> CustomBehaviour::WaitAsync(float time) {
    Task<bool> done;
    After(time, [done] { done.Complete(true); });
    return done;
}

void CustomBehaviour::FrameTick() {
    RunTimers();
    Update();
}

void CustomBehaviour::RunTimers() {
    if (mSchedulerList.empty()) return;
    // Callbacks may start and remove timers: the walk is over a copy of the list.
    SchedulerList timers = mSchedulerList;
    for (auto& [id, item] : timers) {
        // The copied list shares its items with the real one, so the time counted here is still
        // there next frame.
        item->mTime += Clock::Instance().FrameTime();
        if (item->mTime < item->mIntervalTime) continue;
        // Negative counts never come down. With 3 the count goes to 2, then 1, and the third call
        // finds 1 and removes the timer before calling back.
        if (item->mLoopTimes >= 0 && item->mLoopTimes <= 1) {
            RemoveScheduler(id);
        } else {
            item->mTime = 0;
            if (item->mLoopTimes > 0) --item->mLoopTimes;
        }
        try {
            item->mAction();
        } catch (...) {
            LogError("Update Exception");
            LogFailure();
        }
    }
}

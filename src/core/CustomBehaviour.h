#pragma once
// The base of the game's long-lived objects, of every dialog and of many widgets: a component with timers. Timers, not
// threads, carry every delay and every regular job. They rest while the object is inactive and end with it.

#include <concepts>
#include <memory>
#include <vector>

#include "Prelude.h"
#include "engine/object/Component.h"

class CustomBehaviour : public Component {
  public:
    // Every(1, [this] { ShowTime(); }) calls each time that so many seconds of game time have passed, and with 0 every
    // frame; After(0.4f, …) calls once. Both answer the timer's id, for RemoveScheduler.
    template <std::invocable F>
    int64_t Every(float seconds, F call) {
        return StartScheduler(On(this, std::move(call)), seconds, -1);
    }
    template <std::invocable F>
    int64_t After(float seconds, F call) {
        return StartSchedulerOnce(On(this, std::move(call)), seconds);
    }

    // Calls back after each interval of game time: for ever when loopTimes is negative, once when it is 0 or 1, else so
    // often. Answers the timer's id, which no other timer of the process gets.
    int64_t StartScheduler(Action<> callback, float intervalTime, int loopTimes);
    int64_t StartSchedulerOnce(Action<> callback, float intervalTime);
    void RemoveScheduler(int64_t schedulerId);
    void RemoveAllScheduler();
    engine::Task<bool> WaitAsync(float time);

    // The values are those of the moment of the call.
    template <class... Data>
    void InvokeDelay(Action<Data...> callback, float time, std::type_identity_t<Data>... data) {
        After(time, [callback, data...] { callback(data...); });
    }

    // Once a frame while the object is active, after the timers.
    virtual void Update() {}
    void FrameTick() final;

  private:
    struct SchedulerItem {
        float mIntervalTime = 0;
        double mTime = 0;  // in float sixty frames of a sixtieth would not quite make a second
        int mLoopTimes = 0;
        Action<> mAction;
    };
    void RunTimers();

    using SchedulerList = std::vector<std::pair<int64_t, std::shared_ptr<SchedulerItem>>>;
    SchedulerList mSchedulerList;  // in the order of creation
};

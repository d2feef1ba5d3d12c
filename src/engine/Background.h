#pragma once
// Work that would hold up a frame runs in a thread of its own:
//
//   auto reading = InBackground([=] { return Unpack(file); });
//   auto picture = co_await reading;
//
// What it throws arrives at co_await. It must not touch the game, whose objects belong to the main thread: it takes
// copies along and hands back a result. The game ends only after it: work that waits long takes a StopToken, which
// tells it that nobody wants the result any more.

#include <SDL_thread.h>

#include <chrono>
#include <future>
#include <set>

#include "Singleton.h"
#include "StopToken.h"
#include "object/Task.h"

namespace engine {
namespace detail {

struct RunningWork : Singleton<RunningWork> {
    std::set<StopAtEnd*> all;
};

struct StopWithOthers : StopAtEnd {
    StopWithOthers() { RunningWork::Instance().all.insert(this); }
    ~StopWithOthers() {
        if (RunningWork::Exists()) RunningWork::Instance().all.erase(this);
    }
};

// SDL keeps a few things for each thread, such as its last error, and forgets them by itself only in its own threads.
struct ForgetThreadAtEnd {
    ~ForgetThreadAtEnd() { SDL_TLSCleanup(); }
};

template <class F>
auto CallWork(F& work, const StopToken& token) {
    if constexpr (std::is_invocable_v<F&, StopToken>)
        return work(token);
    else
        return work();
}

template <class F, class T>
Task<> RunInBackground(F work, Task<T> result) {
    try {
        std::future<decltype(CallWork(work, {}))> future;
        StopWithOthers ending;  // before the future waits for the thread
        auto call = [work = std::move(work), token = ending.token]() mutable {
            ForgetThreadAtEnd forget;
            return CallWork(work, token);
        };
        future = std::async(std::launch::async, std::move(call));
        auto isOver = [&future] { return future.wait_for(std::chrono::seconds(0)) == std::future_status::ready; };
        co_await Until(isOver);
        if constexpr (std::is_void_v<T>) {
            future.get();
            result.Complete();
        } else {
            result.Complete(future.get());
        }
    } catch (...) {
        result.Fail(std::current_exception());
    }
}

}  // namespace detail

// Tells all work at once, so that whoever waits for it waits no longer than the slowest takes.
inline void StopBackgroundWork() {
    for (auto* work : detail::RunningWork::Instance().all) work->Stop();
}

template <class F>
auto InBackground(F work) {
    Task<decltype(detail::CallWork(work, {}))> result;
    detail::RunInBackground(std::move(work), result);
    return result;
}

}  // namespace engine

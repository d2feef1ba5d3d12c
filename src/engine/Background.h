#pragma once
// Work that would hold up a frame runs in a thread of its own:
//
//   auto reading = InBackground([=] { return Unpack(file); });
//   auto picture = co_await reading;
//
// What it throws arrives at co_await. It must not touch the game, whose objects belong to the main thread: it takes
// copies along and hands back a result. The game ends only after it, so work that waits needs a limit to its patience.

#include <chrono>
#include <future>

#include "object/Task.h"

namespace engine {
namespace detail {

template <class F, class T>
Task<> RunInBackground(F work, Task<T> result) {
    try {
        auto future = std::async(std::launch::async, std::move(work));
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

template <class F>
auto InBackground(F work) {
    Task<std::invoke_result_t<F&>> result;
    detail::RunInBackground(std::move(work), result);
    return result;
}

}  // namespace engine

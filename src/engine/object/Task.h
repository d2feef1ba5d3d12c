#pragma once
// A piece of work that takes several frames. A member coroutine runs its first stretch inside the call, then goes on
// frame by frame; its object owns it, so it rests while the object is inactive and ends with it. A task can also be a
// plain result that is completed by hand.
//
//   Task<> ShopDialog::Reveal() {
//       co_await Seconds(0.5f);
//       mChest->SetActive(true);
//   }
//
// `co_await` stands alone or as the first value of a new local variable, never inside a condition; parts of its
// expression that are built with braces or a capturing lambda get a name on the line before (some compilers run them
// wrong otherwise).

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

#include "Ref.h"

namespace engine {

class TaskFrame;
struct StepWait;

// Whatever has member coroutines. Its end is theirs.
class TaskOwner {
  public:
    // An owner mustn't go while one of its tasks is running, only between frames: the task would go on without it. That
    // is logged, and the task ends at its next co_await. Scene objects see to it themselves.
    virtual ~TaskOwner() { EndTasks(); }
    void EndTasks();
    virtual bool TasksRun() const { return true; }

  private:
    friend class TaskFrame;
    std::vector<TaskFrame*> mFrames;
};

// What every running coroutine carries, whatever its result.
class TaskFrame : public Mortal {
  public:
    explicit TaskFrame(TaskOwner* owner);
    ~TaskFrame() override;
    bool MayRun() const { return mOwner->TasksRun(); }
    void Resume() {
        mWaiting = false;
        mHandle.resume();
    }
    // It is about to wait.
    void Suspend(std::coroutine_handle<> self) {
        mHandle = self;
        mWaiting = true;
    }
    // It is at its end and needs no owner any more.
    void Leave();

  private:
    friend class TaskOwner;
    TaskOwner* mOwner;
    std::coroutine_handle<> mHandle;
    bool mWaiting = false;
};

namespace detail {

struct TaskState {
    bool done = false;
    std::exception_ptr failure;
    std::vector<Ref<TaskFrame>> waiting;
    void Finish();
};

template <class T>
struct TaskResult : TaskState {
    std::optional<T> value;
};
template <>
struct TaskResult<void> : TaskState {};

inline TaskOwner* OwnerOf(TaskOwner* self) { return self; }
inline TaskOwner* OwnerOf(const void*) { return nullptr; }

// The coroutine that is about to wait, found through its promise.
template <class P>
TaskFrame& FrameOf(std::coroutine_handle<P> handle) {
    handle.promise().Suspend(handle);
    return handle.promise();
}

// Resumes the frame at the first later step in which the condition holds, or fails. Null: at the next step.
void WaitForStep(TaskFrame& frame, StepWait* wait);

}  // namespace detail

template <class T = void>
class Task {
  public:
    struct Promise;
    using promise_type = Promise;

    // A result to be completed by hand.
    Task() : mResult(std::make_shared<detail::TaskResult<T>>()) {}

    bool Done() const { return mResult->done; }
    template <class U = T>
        requires(!std::is_void_v<U>)
    void Complete(U value) const {
        if (mResult->done) return;
        mResult->value = std::move(value);
        mResult->Finish();
    }
    void Complete() const
        requires std::is_void_v<T>
    {
        if (!mResult->done) mResult->Finish();
    }

    // Whoever waits gets this thrown at their co_await.
    void Fail(std::exception_ptr failure) const {
        if (mResult->done) return;
        mResult->failure = std::move(failure);
        mResult->Finish();
    }

    bool await_ready() const { return mResult->done; }
    template <class P>
    void await_suspend(std::coroutine_handle<P> waiting) const {
        mResult->waiting.push_back(&detail::FrameOf(waiting));
    }
    T await_resume() const {
        if (mResult->failure) std::rethrow_exception(mResult->failure);
        if constexpr (!std::is_void_v<T>) return *mResult->value;
    }

  private:
    std::shared_ptr<detail::TaskResult<T>> mResult;
};

namespace detail {

template <class T>
struct PromiseResult {
    Task<T> task;
    std::optional<T> value;
    template <class U = T>
    void return_value(U&& result) {
        value.emplace(std::forward<U>(result));
    }
    void Deliver() { task.Complete(std::move(*value)); }
};
template <>
struct PromiseResult<void> {
    Task<void> task;
    void return_void() {}
    void Deliver() { task.Complete(); }
};

void LogTaskFailure();

}  // namespace detail

template <class T>
struct Task<T>::Promise : TaskFrame, detail::PromiseResult<T> {
    // A member coroutine's object arrives as the first argument.
    template <class First, class... Rest>
    explicit Promise(First&& first, Rest&&...) : TaskFrame(detail::OwnerOf(std::addressof(first))) {}
    Promise() : TaskFrame(nullptr) {}

    Task get_return_object() { return this->task; }
    std::suspend_never initial_suspend() noexcept { return {}; }
    // The body's variables are gone here; the waiting coroutine goes on.
    std::suspend_never final_suspend() noexcept {
        this->Leave();
        if (this->task.mResult->failure)
            this->task.mResult->Finish();
        else
            this->Deliver();
        return {};
    }
    void unhandled_exception() {
        detail::LogTaskFailure();
        this->task.mResult->failure = std::current_exception();
    }
};

// Lives in the waiting coroutine until that goes on.
struct StepWait {
    std::function<bool()> ready;  // none: at once
    std::exception_ptr failure;
    bool await_ready() const { return false; }
    template <class P>
    void await_suspend(std::coroutine_handle<P> waiting) {
        detail::WaitForStep(detail::FrameOf(waiting), this);
    }
    void await_resume() const {
        if (failure) std::rethrow_exception(failure);
    }
};

inline StepWait NextFrame() { return {}; }
StepWait Seconds(float scaled);
// Asks once a frame, this one included: a condition that holds already costs no frame.
template <class F>
struct UntilWait : StepWait {
    bool await_ready() const { return ready(); }
};
template <class F>
UntilWait<F> Until(F&& condition) {
    static_assert(std::is_lvalue_reference_v<F> || std::is_trivially_destructible_v<std::remove_cvref_t<F>>,
                  "give the condition a name first");
    return {{std::forward<F>(condition)}};
}

// Lets waiting tasks go on whose time has come. Called once a step.
void RunTasks();

}  // namespace engine

#include "Task.h"

#include <algorithm>

#include "../Log.h"
#include "../time/Clock.h"

namespace engine {
namespace {

struct Wait {
    Ref<TaskFrame> frame;
    StepWait* wait;  // lies in the frame
    int64_t begun;
};

// Owns the coroutines that are no members of anything, and knows who waits for a later step.
class TaskQueue : public Singleton<TaskQueue>, public TaskOwner {
  public:
    std::vector<Wait> waits;
    struct : TaskOwner {
        bool TasksRun() const override { return false; }
    } orphans;  // went on when their owner was gone
};

}  // namespace

TaskFrame::TaskFrame(TaskOwner* owner) : mOwner(owner ? owner : &TaskQueue::Instance()) {
    mOwner->mFrames.push_back(this);
}

TaskFrame::~TaskFrame() { Leave(); }

void TaskFrame::Leave() {
    if (mOwner) std::erase(mOwner->mFrames, this);
    mOwner = nullptr;
}

void TaskOwner::EndTasks() {
    // Ending one may end others that it alone kept.
    while (!mFrames.empty()) {
        TaskFrame* frame = mFrames.back();
        if (frame->mWaiting) {
            frame->mHandle.destroy();
            continue;
        }
        LogError("the owner of a running task is gone");
        mFrames.pop_back();
        frame->mOwner = &TaskQueue::Instance().orphans;
        frame->mOwner->mFrames.push_back(frame);
    }
}

void detail::TaskState::Finish() {
    done = true;
    auto go = std::exchange(waiting, {});
    for (auto& frame : go)
        if (!frame)
            continue;
        else if (frame->MayRun())
            frame->Resume();
        else
            WaitForStep(*frame, nullptr);
}

void detail::LogTaskFailure() { LogFailure(); }

void detail::WaitForStep(TaskFrame& frame, StepWait* wait) {
    TaskQueue::Instance().waits.push_back({&frame, wait, Clock::Instance().Frame()});
}

StepWait Seconds(float scaled) {
    return {[left = scaled]() mutable { return (left -= Clock::Instance().FrameTime()) <= 0; }};
}

void RunTasks() {
    auto& queue = TaskQueue::Instance();
    queue.orphans.EndTasks();
    int64_t now = Clock::Instance().Frame();
    // Tasks that go on may wait again: those waits are new ones at the end.
    size_t count = queue.waits.size(), kept = 0;
    for (size_t i = 0; i < count; ++i) {
        Wait wait = queue.waits[i];
        if (!wait.frame) continue;
        bool go = wait.begun < now && wait.frame->MayRun();
        if (go && wait.wait && wait.wait->ready) {
            try {
                go = wait.wait->ready();
            } catch (...) {
                wait.wait->failure = std::current_exception();  // goes on in the task itself
            }
        }
        if (go)
            wait.frame->Resume();
        else
            queue.waits[kept++] = wait;
    }
    queue.waits.erase(queue.waits.begin() + kept, queue.waits.begin() + count);
}

}  // namespace engine

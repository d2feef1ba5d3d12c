/*
 * Drives coroutine tasks with fixed steps of 0.125 seconds and checks what has run after each one.
 * Coroutines append words to the shared gSteps, and Steps() hands these over and empties it, so
 * each check sees just what happened since the last. The tests cover the order of waits, owners
 * that rest or are destroyed, results passed between tasks, and exceptions.
 */
#include "engine/object/Task.h"

#include "EngineTest.h"
#include "engine/object/Register.h"

using namespace engine;

namespace {

std::string gSteps;

// Tells when a coroutine's variables go.
struct Trace {
    std::string name;
    ~Trace() { gSteps += "~" + name + " "; }
};

class Worker : public Component {
  public:
    Task<> Work() {
        // The variable lives in the coroutine's own frame, so "~work" shows when that frame is
        // freed, be it at the normal end or because the owner went.
        Trace trace{"work"};
        gSteps += "begun ";
        co_await NextFrame();
        gSteps += "next ";
        co_await Seconds(0.25f);
        gSteps += "later ";
        co_await Until([this] { return ready; });
        gSteps += "ready ";
    }
    Task<int> Inner(int number) {
        co_await NextFrame();
        if (number < 0) throw std::runtime_error("negative");
        co_return number * 2;
    }
    Task<std::string> Outer(int number) {
        int doubled = co_await Inner(number);
        std::string text = std::to_string(doubled);
        co_return text + "!";
    }
    Task<> Hear(Task<int> result) {
        int number = co_await result;
        gSteps += std::to_string(number) + " ";
    }
    Task<> FailWaiting() {
        auto fails = []() -> bool { throw std::runtime_error("the condition fails"); };
        try {
            co_await Until([this] { return ready; });
            co_await NextFrame();
            // The condition throws when it is tested, and the exception comes out of the co_await
            // below, inside the try block. Throwing it again makes the task itself fail.
            StepWait wait{fails, {}};
            co_await wait;
        } catch (const std::exception&) {
            gSteps += "caught ";
            throw;
        }
    }
    void FrameTick() override {
        // The function is taken out before it is called, so it runs in one frame and not in those
        // after it.
        if (inFrame) std::exchange(inFrame, nullptr)();
    }
    std::function<void()> inFrame;
    bool ready = false;
};
COMPONENT(Worker)

class TaskTest : public EngineTest {
  protected:
    TaskTest() {
        // gSteps is global and may hold words from an earlier test. The Frame call gives the new
        // component one step before the test begins.
        gSteps.clear();
        worker = Object::Make("worker")->Add<Worker>();
        Frame();
    }
    static void Frame() { Engine::Instance().Step(0.125f); }
    static std::string Steps() { return std::exchange(gSteps, ""); }
    Worker* worker;
};

TEST_F(TaskTest, ATaskWhoseOwnerGoesWhileItRunsEndsAtItsNextWait) {
    struct Unit : TaskOwner {
        Task<> Hit() {
            Trace trace{"hit"};
            co_await NextFrame();
            dropped->reset();
            gSteps += "dropped ";
            co_await NextFrame();
            gSteps += "never ";
        }
        std::shared_ptr<Unit>* dropped = nullptr;
    };
    ExpectError("the owner of a running task is gone");
    auto unit = std::make_shared<Unit>();
    // The pointer leads to the test's own shared_ptr, the sole owner. Resetting it from inside Hit
    // destroys the Unit while its coroutine is running, so the lines after that must not touch
    // members.
    unit->dropped = &unit;
    unit->Hit();
    Frame();
    EXPECT_EQ(Steps(), "dropped ");
    Frame();
    EXPECT_EQ(Steps(), "~hit ");
    Frame();
    EXPECT_EQ(Steps(), "");
}

TEST_F(TaskTest, GoesOnFrameByFrame) {
    Task<> task = worker->Work();
    EXPECT_EQ(Steps(), "begun ");
    Frame();
    EXPECT_EQ(Steps(), "next ");
    // A quarter of a second takes two steps of 0.125, so this frame writes nothing and the next
    // one writes "later".
    Frame();
    EXPECT_EQ(Steps(), "");
    Frame();
    EXPECT_EQ(Steps(), "later ");
    Frame();
    EXPECT_FALSE(task.Done());
    worker->ready = true;
    Frame();
    EXPECT_EQ(Steps(), "ready ~work ");
    EXPECT_TRUE(task.Done());
}

TEST_F(TaskTest, ABegunWaitDoesNotEndInItsFrame) {
    // Frame calls come before the waiting tasks get their turn.
    worker->inFrame = [&] { worker->Work(); };
    Frame();
    EXPECT_EQ(Steps(), "begun ");
    Frame();
    EXPECT_EQ(Steps(), "next ");
}

// While the worker is inactive, neither passing frames nor a completed result moves its tasks.
// Both go on in the first frame after it is active again.
TEST_F(TaskTest, RestsAndEndsWithItsOwner) {
    Task<> task = worker->Work();
    Task<int> result;
    worker->Hear(result);
    Steps();
    worker->SetActive(false);
    Frame();
    Frame();
    result.Complete(5);
    EXPECT_EQ(Steps(), "");
    worker->SetActive(true);
    Frame();
    EXPECT_EQ(Steps(), "next 5 ");
    Task<int> never;
    worker->Hear(never);
    Destroy(worker->object);
    Frame();
    EXPECT_EQ(Steps(), "~work ");
    // A task cut off by its owner's end is not done, and completing a result it waited for wakes
    // nothing.
    EXPECT_FALSE(task.Done());
    never.Complete(1);
    Frame();
    EXPECT_EQ(Steps(), "");
}

TEST_F(TaskTest, ResultsComeAtOnceWhenTheyAreThere) {
    Task<int> result;
    result.Complete(3);
    // The first result stays; a second Complete changes nothing.
    result.Complete(4);
    worker->Hear(result);
    EXPECT_EQ(Steps(), "3 ");
    Task<std::string> text = worker->Outer(21);
    // A result can be awaited again after it has been read. The one frame below is enough for
    // Inner to double 21 and for Outer to go on with 42 and end.
    worker->Hear(result);
    Frame();
    EXPECT_TRUE(text.Done());
    EXPECT_EQ(text.await_resume(), "42!");
}

TEST_F(TaskTest, FailuresReachWhoeverWaits) {
    ExpectError("negative");  // where it happened
    ExpectError("negative");  // and where nobody caught it
    Task<std::string> text = worker->Outer(-1);
    Frame();
    EXPECT_TRUE(text.Done());
    // The failure is kept in the finished task and thrown again to whoever asks for the result.
    EXPECT_THROW(text.await_resume(), std::runtime_error);

    ExpectError("the condition fails");
    worker->ready = true;
    Task<> task = worker->FailWaiting();
    Frame();
    Frame();
    EXPECT_EQ(Steps(), "caught ");
    EXPECT_TRUE(task.Done());
}

}  // namespace

/*
 * Runs work on other threads and checks how it comes back to the game. Note waits for the work as
 * a task and writes its result or failure into notes, while RunUntil steps the engine until the
 * expected text is there. The other tests end the singletons while work is still running: the end
 * must wait for it, and quitting must ask all of it to stop together.
 */
#include "engine/Background.h"

#include <thread>

#include "EngineTest.h"

using namespace engine;

namespace {

class BackgroundTest : public EngineTest {
  protected:
    template <class F>
    Task<> Note(F work) {
        try {
            auto working = InBackground(work);
            auto number = co_await working;
            // Taken after the wait, so it tells on which thread the task was resumed, not where
            // the work ran.
            isOnMainThread = std::this_thread::get_id() == main;
            notes += std::to_string(number) + " ";
        } catch (const std::exception& failure) {
            notes += std::string(failure.what()) + " ";
        }
    }
    void RunUntil(const std::string& expected) {
        // Each round steps the game by 0.02 seconds and sleeps for a real millisecond, which gives
        // the other threads time. After 3000 rounds it gives up, and the check below shows what
        // was missing.
        for (int i = 0; i < 3000 && notes != expected; ++i) {
            Run(0.02f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        EXPECT_EQ(notes, expected);
    }

    const std::thread::id main = std::this_thread::get_id();
    std::string notes;
    bool isOnMainThread = false;
};

TEST_F(BackgroundTest, ResultsAndFailuresArriveWithTheWaiting) {
    std::promise<void> go;
    Note([&] {
        go.get_future().wait();
        return std::this_thread::get_id() == main ? 0 : 1;
    });
    // The work is blocked until go is set, so this second passes only if the waiting does not hold
    // up the main thread.
    Run(1);
    EXPECT_EQ(notes, "");
    go.set_value();
    RunUntil("1 ");
    EXPECT_TRUE(isOnMainThread);
    Note([]() -> int { throw std::runtime_error("no answer"); });
    RunUntil("1 no answer ");
}

TEST_F(BackgroundTest, TheGameEndsAfterItsWork) {
    std::atomic<bool> isDone = false;
    InBackground([&] {
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
        isDone = true;
    });
    // The work writes to a local variable, so returning before it is done would also leave it with
    // a dangling reference.
    EndSingletons();
    EXPECT_TRUE(isDone);
}

// One after the other they would keep a player who leaves waiting as many times.
TEST_F(BackgroundTest, WhoLeavesStopsAllWorkAtOnce) {
    std::atomic<int> stopped = 0, together = 0;
    auto work = [&](const StopToken& stop) {
        while (!stop.IsStopped()) std::this_thread::yield();
        ++stopped;
        // The first to stop waits up to 5000 times a millisecond for the second. If they were
        // stopped one after the other, the first would give up while stopped is 1 and only the
        // second would count, leaving together at 1 instead of 2.
        for (int i = 0; i < 5000 && stopped < 2; ++i) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        if (stopped == 2) ++together;
    };
    InBackground(work);
    InBackground(work);
    Engine::Instance().Quit();
    EndSingletons();
    EXPECT_EQ(together, 2);
}

}  // namespace

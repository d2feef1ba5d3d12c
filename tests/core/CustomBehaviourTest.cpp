/*
 * Checks the timers of CustomBehaviour by stepping frames of a chosen length and reading what the
 * callbacks wrote. Note makes a callback that appends its text to one shared string, so the string
 * shows both how often and in which order timers fired. Most frames last a quarter of a second,
 * which a float holds exactly, so the expected frame is never a matter of rounding. One test uses
 * real frame rates to cover the inexact case.
 */
#include "core/CustomBehaviour.h"

#include "EngineTest.h"

namespace {

class CustomBehaviourTest : public EngineTest {
  protected:
    Action<> Note(const std::string& text) {
        return Always([this, text] { notes += text; });
    }
    static void Frame(float seconds = 0.25f) { Engine::Instance().Step(seconds); }

    CustomBehaviour* timers = Object::Make("timers")->Add<CustomBehaviour>();
    std::string notes;
};

TEST_F(CustomBehaviourTest, FiresAtMostOnceAFrameAndAsOftenAsAsked) {
    // Loop times 0 and 1 both mean a single call, and -1 means no end. With 0.375 s a frame, the
    // third reaches 1.125 s and fires; the 0.125 s over are dropped, so the next call comes at
    // frame 6 and the third at 9. Had they been kept, the third would come at frame 8.
    static constexpr struct {
        float interval;
        int loopTimes;
        float frame;
        const char* fired;  // frame by frame
    } cases[] = {
        {0, 0, 0.25f, "x--"},
        {0.5f, 0, 0.25f, "-x---"},
        {0.5f, 1, 0.25f, "-x---"},
        {0.5f, 2, 0.25f, "-x-x----"},
        {0.5f, -1, 0.25f, "-x-x-x-x"},
        {1, -1, 0.375f, "--x--x--x"},  // the rest is lost
        {1, -1, 3, "xxx"},
    };
    for (auto& one : cases) {
        auto id = timers->StartScheduler(Note("x"), one.interval, one.loopTimes);
        std::string fired;
        for (size_t i = 0; i < std::strlen(one.fired); ++i) {
            notes.clear();
            Frame(one.frame);
            fired += notes.empty() ? "-" : notes;
        }
        EXPECT_EQ(fired, one.fired) << one.interval << " s, " << one.loopTimes << " times";
        // An endless timer would otherwise write into the cases after it.
        timers->RemoveScheduler(id);
    }
}

TEST_F(CustomBehaviourTest, EveryAndAfterWaitBeforeTheyCall) {
    auto id = timers->Every(0.5f, [this] { notes += "e"; });
    timers->After(0.75f, [this] { notes += "a"; });
    for (int i = 0; i < 6; ++i) {
        Frame();
        notes += "-";
    }
    // Each dash ends a frame: e comes in frames 2, 4 and 6, a in frame 3.
    EXPECT_EQ(notes, "-e-a-e--e-");
    timers->RemoveScheduler(id);
    for (int i = 0; i < 4; ++i) Frame();
    EXPECT_EQ(notes, "-e-a-e--e-");
}

TEST_F(CustomBehaviourTest, ASecondLastsASecondAtEveryFrameRate) {
    for (int rate : {30, 60, 90, 120}) {
        notes.clear();
        auto id = timers->StartScheduler(Note("x"), 1, -1);
        // 1 / rate isn't exact, so a sum may fall just short of a second. A timer that came one
        // frame late each time would fire at 31, 62 and so on, and fit just nine calls into 300
        // frames.
        for (int i = 0; i < 10 * rate; ++i) Frame(1.f / float(rate));
        EXPECT_EQ(notes, "xxxxxxxxxx") << rate;
        timers->RemoveScheduler(id);
    }
}

TEST_F(CustomBehaviourTest, CallbacksMayStartAndRemoveTimers) {
    // Captured by reference and filled in below; the callbacks first run in Frame, when both ids
    // are known.
    int64_t later = 0, self = 0;
    timers->StartSchedulerOnce(Always([&] {
                                   notes += "a";
                                   timers->RemoveScheduler(later);  // its turn in this frame it still gets
                                   // Started during a frame, it waits for the next one even with
                                   // no delay.
                                   timers->StartSchedulerOnce(Note("c"), 0);
                               }),
                               0);
    later = timers->StartScheduler(Note("b"), 0, -1);
    self = timers->StartScheduler(Always([&] {
                                      notes += "s";
                                      timers->RemoveScheduler(self);
                                  }),
                                  0, -1);
    Frame();
    EXPECT_EQ(notes, "abs");
    Frame();
    Frame();
    EXPECT_EQ(notes, "absc");
}

TEST_F(CustomBehaviourTest, AFailingCallbackStopsNobody) {
    ExpectError("Update Exception");
    ExpectError("oops");
    timers->StartSchedulerOnce(Always([] { throw std::runtime_error("oops"); }), 0);
    timers->StartSchedulerOnce(nullptr, 0);
    // Comes after the throwing and the empty callback, so it is reached only if neither breaks off
    // the round.
    timers->StartSchedulerOnce(Note("a"), 0);
    Frame();
    Frame();
    EXPECT_EQ(notes, "a");
}

TEST_F(CustomBehaviourTest, NoTwoTimersShareAnId) {
    auto* other = Object::Make("other")->Add<CustomBehaviour>();
    EXPECT_EQ(timers->StartSchedulerOnce(Note("a"), 0), 2);
    auto its = other->StartSchedulerOnce(Note("b"), 0);
    // Ids are counted across all behaviours, so an id means nothing to a behaviour that doesn't
    // own it: removing 3 or 99 from timers leaves b alone.
    EXPECT_EQ(its, 3);
    timers->RemoveScheduler(its);
    timers->RemoveScheduler(99);
    timers->RemoveAllScheduler();
    Frame();
    EXPECT_EQ(notes, "b");
}

TEST_F(CustomBehaviourTest, TimersRestAndEndWithTheirObject) {
    timers->StartSchedulerOnce(Note("a"), 0.5f);
    auto waited = timers->WaitAsync(0.5f);
    int value = 1;
    timers->InvokeDelay(Action<int, std::string>(Always(
                            [&](int number, const std::string& text) { notes += std::to_string(number) + text; })),
                        0.5f, value, "!");
    // The arguments were copied when the call was set up, so the callback still gets 1.
    value = 2;
    Frame();
    timers->SetActive(false);
    // Two seconds pass while inactive and don't count. The quarter before them does, so a single
    // frame afterwards completes the half second.
    for (int i = 0; i < 8; ++i) Frame();
    EXPECT_EQ(notes, "");
    timers->SetActive(true);
    Frame();
    EXPECT_EQ(notes, "a1!");
    EXPECT_TRUE(waited.Done());

    timers->StartSchedulerOnce(Note("never"), 0.25f);
    auto never = timers->WaitAsync(0.25f);
    Destroy(timers->object);
    // A step without time lets the removal take effect before the timers could come due.
    Engine::Instance().Step(0);
    Frame();
    EXPECT_EQ(notes, "a1!");
    EXPECT_FALSE(never.Done());
}

}  // namespace

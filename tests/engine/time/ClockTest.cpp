/*
 * Checks the clock that frames move on and the seeded random numbers, both shared instances.
 */
#include "EngineTest.h"

using namespace engine;

namespace {

class ClockTest : public EngineTest {};

TEST_F(ClockTest, ASetTimeMovesWithTheFrames) {
    Clock& clock = Clock::Instance();
    // The scale reaches FrameTime, but sixty frames still move Now by 1000 ms.
    clock.timeScale = 2;
    for (int i = 0; i < 60; ++i) clock.Advance(1 / 60.f);
    EXPECT_EQ(Clock::Now(), kStart + 1000);
    EXPECT_NEAR(clock.SinceStart(), 1, 1e-6);
    EXPECT_EQ(clock.Frame(), 60);
    EXPECT_FLOAT_EQ(clock.FrameTime(), 2 / 60.f);
    EXPECT_FLOAT_EQ(clock.UnscaledFrameTime(), 1 / 60.f);
}

TEST_F(ClockTest, TheSameSeedDrawsTheSame) {
    auto& random = Random::Instance();
    // Must be the test's first draw, as it is compared with the first after Seed(1).
    uint32_t first = random.Next();
    random.Seed(1);
    EXPECT_EQ(random.Next(), first);

    bool low = false, high = false;
    for (int i = 0; i < 1000; ++i) {
        int whole = random.Range(-2, 3);
        EXPECT_TRUE(whole >= -2 && whole < 3);
        low |= whole == -2;
        high |= whole == 2;
        float part = random.Range(0.5f, 0.75f);
        EXPECT_TRUE(part >= 0.5f && part <= 0.75f);
    }
    EXPECT_TRUE(low && high);
    EXPECT_EQ(random.Range(5, 5), 5);
    // An empty or reversed range gives its lower bound.
    EXPECT_EQ(random.Range(5, 1), 5);
    random.Range(INT32_MIN, INT32_MAX);
}

}  // namespace

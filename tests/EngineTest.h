#pragma once
// What most tests stand on: the engine without a window, with a clock and draws of its own. An error in the log that the
// test did not announce fails it.

#include <gtest/gtest.h>

#include <algorithm>
#include <string>
#include <vector>

#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/time/Clock.h"
#include "engine/time/Random.h"

class EngineTest : public testing::Test {
  protected:
    static constexpr int64_t kStart = 1'700'000'000'000;  // 2023-11-14 22:13:20 UTC

    EngineTest();
    ~EngineTest() override;

    // By the end of the test the log has an error with this text; each call stands for one.
    void ExpectError(const std::string& text) { mExpected.push_back(text); }
    // How many lines of any level hold the text so far.
    int CountInLog(const std::string& text) const;

    // Lets game time pass, in frames of 1/60 s or of the given length.
    static void Run(float seconds, float frame = 1 / 60.f);

  private:
    std::vector<std::pair<engine::LogLevel, std::string>> mLog;
    std::vector<std::string> mExpected;
};

#pragma once
// What most tests stand on: the engine without a window, with a clock and draws of its own. An error in the log that the
// test did not announce fails it.

#include <gtest/gtest.h>

#include <algorithm>
#include <string>
#include <vector>

#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/audio/Audio.h"
#include "engine/time/Clock.h"
#include "engine/time/Random.h"

class EngineTest : public testing::Test {
  protected:
    static constexpr int64_t kStart = 1'700'000'000'000;  // 2023-11-14 22:13:20 UTC

    EngineTest() {
        engine::Audio::UseDevice(false);
        engine::SetLogLevel(false, engine::LogLevel::Error);
        engine::ListenToLog([this](engine::LogLevel level, const std::string& text) { mLog.emplace_back(level, text); });
        engine::Clock::SetNow(kStart);
        engine::Random::Instance().Seed(1);
    }
    ~EngineTest() override {
        engine::EndSingletons();
        engine::ListenToLog(nullptr);
        engine::Clock::UseRealTime();
        for (auto& expected : mExpected) {
            auto found = std::find_if(mLog.begin(), mLog.end(), [&](auto& line) {
                return line.first == engine::LogLevel::Error && line.second.find(expected) != std::string::npos;
            });
            if (found != mLog.end()) mLog.erase(found);
            else ADD_FAILURE() << "not in the log: " << expected;
        }
        for (auto& [level, text] : mLog)
            if (level == engine::LogLevel::Error) ADD_FAILURE() << "in the log: " << text;
    }

    // By the end of the test the log has an error with this text; each call stands for one.
    void ExpectError(const std::string& text) { mExpected.push_back(text); }
    // How many lines of any level hold the text so far.
    int CountInLog(const std::string& text) const {
        return int(std::count_if(mLog.begin(), mLog.end(),
                                 [&](auto& line) { return line.second.find(text) != std::string::npos; }));
    }

    // Lets game time pass, in frames of 1/60 s or of the given length.
    static void Run(float seconds, float frame = 1 / 60.f) {
        for (int i = int(seconds / frame + 0.5f); i > 0; --i) engine::Engine::Instance().Step(frame);
    }

  private:
    std::vector<std::pair<engine::LogLevel, std::string>> mLog;
    std::vector<std::string> mExpected;
};

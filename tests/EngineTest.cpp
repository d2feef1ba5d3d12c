/*
 * Gives each test the same starting state and judges the log once the test is over. The
 * constructor sends every log line into mLog, and the destructor strikes out one error for each
 * announced text and fails the test for the errors left.
 */
#include "EngineTest.h"

#include "engine/audio/Audio.h"

using namespace engine;

EngineTest::EngineTest() {
    Audio::UseDevice(false);
    SetLogLevel(false, LogLevel::Error);
    ListenToLog([this](LogLevel level, const std::string& text) { mLog.emplace_back(level, text); });
    Clock::SetNow(kStart);
    Random::Instance().Seed(1);
}

EngineTest::~EngineTest() {
    // The listener is still attached here, so an error logged while the singletons end counts too.
    EndSingletons();
    ListenToLog(nullptr);
    Clock::UseRealTime();
    for (auto& expected : mExpected) {
        auto found = std::find_if(mLog.begin(), mLog.end(), [&](auto& line) {
            return line.first == LogLevel::Error && line.second.find(expected) != std::string::npos;
        });
        if (found != mLog.end())
            mLog.erase(found);
        else
            ADD_FAILURE() << "not in the log: " << expected;
    }
    for (auto& [level, text] : mLog)
        if (level == LogLevel::Error) ADD_FAILURE() << "in the log: " << text;
}

int EngineTest::CountInLog(const std::string& text) const {
    return int(std::count_if(mLog.begin(), mLog.end(),
                             [&](auto& line) { return line.second.find(text) != std::string::npos; }));
}

void EngineTest::Run(float seconds, float frame) {
    // The 0.5 rounds to the nearest whole frame: 0.05 s at 1/60 s makes 3 steps.
    for (int i = int(seconds / frame + 0.5f); i > 0; --i) Engine::Instance().Step(frame);
}

#pragma once
// The log, in three levels. Tests listen to it: an error nobody announced fails them.

#include <functional>
#include <string>
#include <vector>

namespace engine {

enum class LogLevel { Info, Warning, Error };

void LogInfo(const std::string& text);
void LogWarning(const std::string& text);
void LogError(const std::string& text);
// The failure being handled: its kind and its text. Call it inside a catch block.
void LogFailure();
std::string FailureText();

void SetLogLevel(bool on, LogLevel lowest);
// Every line also goes to the listener, whatever the level is set to; an empty function ends that.
void ListenToLog(std::function<void(LogLevel, const std::string&)> listener);

struct LogLine {
    LogLevel level;
    std::string text;
};
// The last hundred lines, the oldest first, whatever the level is set to.
std::vector<LogLine> LastLog();

// Runs one piece of game code. A failure is logged and stays inside, so that everything else runs on.
template <class F>
bool Guard(F&& call) noexcept {
    try {
        call();
        return true;
    } catch (...) {
        LogFailure();
        return false;
    }
}

}  // namespace engine

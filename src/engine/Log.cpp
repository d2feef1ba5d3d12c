/*
 * Sends each line three ways: to SDL, to a short memory of recent lines and to one optional
 * listener. The level set through SetLogLevel holds back only what SDL prints. FailureText turns
 * the exception being handled into text, which LogFailure logs as an error.
 */
#include "Log.h"

#include <SDL_log.h>
#include <cxxabi.h>

#include <cstdlib>
#include <deque>
#include <memory>
#include <mutex>

namespace engine {
namespace {

std::function<void(LogLevel, const std::string&)> gListener;
std::mutex gLastMutex;
std::deque<LogLine> gLast;

void Remember(LogLevel level, const std::string& text) {
    std::lock_guard lock(gLastMutex);
    gLast.push_back({level, text});
    // The 101st line pushes out the first.
    if (gLast.size() > 100) gLast.pop_front();
}

SDL_LogPriority Priority(LogLevel level) {
    return level == LogLevel::Info      ? SDL_LOG_PRIORITY_INFO
           : level == LogLevel::Warning ? SDL_LOG_PRIORITY_WARN
                                        : SDL_LOG_PRIORITY_ERROR;
}

// To the system's log on phones, elsewhere to the terminal.
void Write(LogLevel level, const std::string& text) {
    // The text goes in as an argument of "%s", so percent signs in it are not read as a format.
    SDL_LogMessage(SDL_LOG_CATEGORY_APPLICATION, Priority(level), "%s", text.c_str());
    Remember(level, text);
    // Remember has released its lock by now, so a listener may call LastLog.
    if (gListener) gListener(level, text);
}

}  // namespace

void LogInfo(const std::string& text) { Write(LogLevel::Info, text); }
void LogWarning(const std::string& text) { Write(LogLevel::Warning, text); }
void LogError(const std::string& text) { Write(LogLevel::Error, text); }

std::string FailureText() {
    try {
        // Throws the current exception again to learn its type; with none being handled, this ends
        // the program.
        throw;
    } catch (const std::exception& failure) {
        int status = 0;
        // The readable name is allocated with malloc, hence std::free. It is null when the
        // conversion fails, and "failure" stands in.
        std::unique_ptr<char, void (*)(void*)> kind(
            abi::__cxa_demangle(typeid(failure).name(), nullptr, nullptr, &status), std::free);
        return std::string(kind ? kind.get() : "failure") + ": " + failure.what();
    } catch (...) {
        return "unknown failure";
    }
}

void LogFailure() { LogError(FailureText()); }

void SetLogLevel(bool on, LogLevel lowest) {
    // SDL_NUM_LOG_PRIORITIES lies above every real priority, so nothing passes.
    SDL_LogSetPriority(SDL_LOG_CATEGORY_APPLICATION, on ? Priority(lowest) : SDL_NUM_LOG_PRIORITIES);
}

void ListenToLog(std::function<void(LogLevel, const std::string&)> listener) { gListener = std::move(listener); }

std::vector<LogLine> LastLog() {
    std::lock_guard lock(gLastMutex);
    return {gLast.begin(), gLast.end()};
}

}  // namespace engine

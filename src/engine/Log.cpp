#include "Log.h"

#include <cxxabi.h>
#include <spdlog/sinks/stdout_color_sinks.h>
#include <spdlog/spdlog.h>

#include <memory>

namespace engine {
namespace {

std::function<void(LogLevel, const std::string&)> gListener;

spdlog::logger& Logger() {
    static auto logger = [] {
        auto made = std::make_shared<spdlog::logger>("game", std::make_shared<spdlog::sinks::stderr_color_sink_mt>());
        made->set_pattern("%H:%M:%S.%e %^%L%$ %v");
        return made;
    }();
    return *logger;
}

void Write(LogLevel level, const std::string& text) {
    Logger().log(level == LogLevel::Info      ? spdlog::level::info
                 : level == LogLevel::Warning ? spdlog::level::warn
                                              : spdlog::level::err,
                 spdlog::string_view_t(text));
    if (gListener) gListener(level, text);
}

}  // namespace

void LogInfo(const std::string& text) { Write(LogLevel::Info, text); }
void LogWarning(const std::string& text) { Write(LogLevel::Warning, text); }
void LogError(const std::string& text) { Write(LogLevel::Error, text); }

std::string FailureText() {
    try {
        throw;
    } catch (const std::exception& failure) {
        int status = 0;
        std::unique_ptr<char, void (*)(void*)> kind(abi::__cxa_demangle(typeid(failure).name(), nullptr, nullptr, &status),
                                                    std::free);
        return std::string(kind ? kind.get() : "failure") + ": " + failure.what();
    } catch (...) {
        return "unknown failure";
    }
}

void LogFailure() { LogError(FailureText()); }

void SetLogLevel(bool on, LogLevel lowest) {
    Logger().set_level(!on                            ? spdlog::level::off
                       : lowest == LogLevel::Info     ? spdlog::level::info
                       : lowest == LogLevel::Warning  ? spdlog::level::warn
                                                      : spdlog::level::err);
}

void ListenToLog(std::function<void(LogLevel, const std::string&)> listener) { gListener = std::move(listener); }

}  // namespace engine

#pragma once
// The log under the names that the battle uses.

#include <exception>

#include "engine/Log.h"

namespace Log {

inline void Debug(const std::string& log) { engine::LogInfo(log); }
inline void Warning(const std::string& log) { engine::LogWarning(log); }
inline void Error(const std::string& log) { engine::LogError(log); }
// catch (...) { Log::Error(std::current_exception()); }
inline void Error(std::exception_ptr e) {
    engine::Guard([&] { std::rethrow_exception(e); });
}

}  // namespace Log

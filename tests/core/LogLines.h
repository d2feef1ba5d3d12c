#pragma once
// Collects the errors that the log gets while it lives.

#include <string>
#include <vector>

#include "engine/Log.h"

struct LogLines {
    LogLines() {
        engine::ListenToLog([this](engine::LogLevel level, const std::string& text) {
            if (level == engine::LogLevel::Error) errors.push_back(text);
        });
    }
    ~LogLines() { engine::ListenToLog(nullptr); }

    std::vector<std::string> errors;
};

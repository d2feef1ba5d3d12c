#pragma once
// A social network whose players do as the test says.

#include "platform/sdk/OutsideSdks.h"

// What was sent since the last call: "name key=value key=value|name".
struct Sent {
    std::string Take() { return std::exchange(lines, ""); }
    void Add(const std::string& name, const TextMap& values) {
        lines += (lines.empty() ? "" : "|") + name;
        for (auto& [key, value] : values) lines += " " + key + "=" + value;
    }
    std::string lines;
};

struct ScriptedNetwork : SocialSdk, Sent {
    bool IsStarted() override { return isStarted; }
    void Start(const Action<bool>& answer, const Action<bool>&) override { answer(isStarted = canStart); }
    void SetAutoLogAppEvents(bool) override {}
    void ActivateApp() override {}
    void LogAppEvent(const std::string& name, const EventData& data) override { Add(name, EventTexts(data)); }
    bool IsSignedIn() override { return !user.empty(); }
    std::string UserId() override { return user; }
    void SignIn(const std::vector<std::string>&, const Action<>& closed) override {
        ++questions;
        user = chosen;
        closed();
    }

    bool canStart = true, isStarted = false;
    std::string chosen;  // by the next who is asked; "": they cancel
    std::string user;
    int questions = 0;
};

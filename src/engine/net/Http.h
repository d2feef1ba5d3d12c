#pragma once
// Asks a server on the web.

#include <chrono>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "../object/Task.h"

namespace engine {

struct HttpRequest {
    std::string url;
    std::optional<std::string> body;                           // sent by POST; without one it is a GET
    std::vector<std::pair<std::string, std::string>> headers;  // sent in this order
    std::chrono::milliseconds patience = std::chrono::seconds(10);
};

struct HttpAnswer {
    int code = 0;  // 200: all is well; 0: there was no whole answer
    std::string body;
    std::string failure;  // why the code isn't one of success, or ""
};

// Asks in the background, any number at once, and always answers. Redirects aren't followed: whoever asks gets their
// code.
Task<HttpAnswer> AskServer(HttpRequest request);

}  // namespace engine

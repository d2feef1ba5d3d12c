#pragma once
// Asks a server on the web.

#include <string>

namespace engine {

// Sends JSON to the address and answers what comes back. Waits up to 10 seconds, so call it from a thread of its own;
// throws when the server can't be reached or refuses.
std::string PostJson(const std::string& url, const std::string& json);

}  // namespace engine

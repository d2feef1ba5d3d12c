#pragma once
// Asks a time server for the time.

#include <cstdint>
#include <string>

namespace engine {

// The server's time in milliseconds since 1970-01-01 UTC. The server is "host" or "host:port". Waits up to nine seconds
// for the answer, so call it from a thread of its own; throws when there is no answer or none that can be used.
int64_t SntpQuery(const std::string& server);

}  // namespace engine

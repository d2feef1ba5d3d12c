#pragma once
// Asks a time server for the time.

#include <cstdint>
#include <string>

#include "../StopToken.h"

namespace engine {

// The server's time in milliseconds since 1970-01-01 UTC. The server is "host" or "host:port". Waits up to nine seconds
// for the answer, unless it is told to stop, so call it in the background; throws when there is no answer or none that
// can be used.
int64_t SntpQuery(const std::string& server, const StopToken& stop = {});

}  // namespace engine

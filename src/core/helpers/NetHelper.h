#pragma once
// This device's own place in the network.

#include <string>
#include <vector>

namespace NetHelper {

// The addresses under which the device knows its own host name; none when it knows none.
std::vector<std::string> GetAddressIPs();

}  // namespace NetHelper

/*
 * Asks the system for its own host name, resolves that name and returns each address found as
 * numeric text.
 */
#include "NetHelper.h"

#include <netdb.h>
#include <sys/socket.h>
#include <unistd.h>

namespace NetHelper {

std::vector<std::string> GetAddressIPs() {
    std::vector<std::string> addresses;
    char text[256] = {};
    addrinfo hints{}, *found = nullptr;
    hints.ai_socktype = SOCK_STREAM;  // else each address comes once for every kind of socket
    // One byte less than the buffer holds, so that a cut-off name still ends in a zero.
    if (gethostname(text, sizeof text - 1) != 0 || getaddrinfo(text, nullptr, &hints, &found) != 0) return addresses;
    for (auto* one = found; one; one = one->ai_next)
        if (getnameinfo(one->ai_addr, one->ai_addrlen, text, sizeof text, nullptr, 0, NI_NUMERICHOST) == 0)
            addresses.push_back(text);
    // The list belongs to the caller of getaddrinfo; the texts have been copied by now.
    freeaddrinfo(found);
    return addresses;
}

}  // namespace NetHelper

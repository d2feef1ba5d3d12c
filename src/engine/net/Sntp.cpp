/*
 * Sends one request over UDP and turns the server's answer into milliseconds since 1970. The steps
 * depend on each other: the name is resolved, a socket of the address's family is connected, and
 * the packet that was sent is then overwritten by the answer. Whatever goes wrong on the way is
 * thrown.
 */
#include "Sntp.h"

#include <netdb.h>
#include <sys/socket.h>
#include <sys/time.h>
#include <unistd.h>

#include <cerrno>
#include <memory>
#include <stdexcept>
#include <system_error>

namespace engine {
namespace {

constexpr int64_t kFrom1900To1970 = 2'208'988'800;  // seconds

void Check(bool good, const char* what) {
    if (!good) throw std::system_error(errno, std::generic_category(), what);
}

struct Socket {
    explicit Socket(int family) : id(socket(family, SOCK_DGRAM, 0)) { Check(id >= 0, "no socket"); }
    ~Socket() { close(id); }
    Socket(const Socket&) = delete;
    const int id;
};

// Network order: the highest byte comes first.
uint32_t Number(const uint8_t* bytes) {
    return uint32_t(bytes[0]) << 24 | uint32_t(bytes[1]) << 16 | uint32_t(bytes[2]) << 8 | bytes[3];
}

}  // namespace

int64_t SntpQuery(const std::string& server, const StopToken& stop) {
    size_t colon = server.rfind(':');
    std::string port = colon == server.npos ? "123" : server.substr(colon + 1);
    addrinfo hints{}, *found = nullptr;
    hints.ai_socktype = SOCK_DGRAM;
    if (int failure = getaddrinfo(server.substr(0, colon).c_str(), port.c_str(), &hints, &found))
        throw std::runtime_error(gai_strerror(failure));
    std::unique_ptr<addrinfo, decltype(&freeaddrinfo)> address(found, &freeaddrinfo);

    Socket socket(address->ai_family);
    // Each recv gives up after a tenth of a second, so a stop is noticed soon; 90 of them make
    // nine seconds.
    timeval patience{0, 100'000};
    Check(setsockopt(socket.id, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience) == 0, "no time limit");
    // A connected socket hears nobody but the server.
    Check(connect(socket.id, address->ai_addr, address->ai_addrlen) == 0, "no way to the server");
    uint8_t packet[48] = {0x1B};  // version 3, from a client
    Check(send(socket.id, packet, sizeof packet, 0) == sizeof packet, "not sent");
    ssize_t size = -1;
    for (int waits = 0; size < 0 && waits < 90 && !stop.IsStopped(); ++waits) {
        size = recv(socket.id, packet, sizeof packet, 0);
        // EAGAIN only says that this wait ran out. Other errors end the loop, and errno still
        // holds the reason for the Check below.
        if (size < 0 && errno != EAGAIN) break;
    }
    Check(size >= 0, "no answer");

    uint8_t stratum = packet[1];  // 0: the server refuses; above 15: it doesn't know the time itself
    int64_t seconds = Number(packet + 40), fraction = Number(packet + 44);
    if (size < ssize_t(sizeof packet) || stratum < 1 || stratum > 15 || (seconds == 0 && fraction == 0))
        throw std::runtime_error("not a time");
    // The seconds count from 1900 and start again from 0 in February 2036.
    if (seconds < int64_t(1) << 31) seconds += int64_t(1) << 32;
    // The fraction counts in 2^-32 seconds. Seconds of 2208988801 with a fraction of 2^31 give 1 *
    // 1000 + 500 = 1500.
    return (seconds - kFrom1900To1970) * 1000 + (fraction * 1000 >> 32);
}

}  // namespace engine

/*
 * Lets SntpQuery ask a TimeServer made by the test, which answers with a packet of the test's
 * choice. Good packets must come out as Unix milliseconds, and the others must make the query
 * throw.
 */
#include "engine/net/Sntp.h"

#include <future>

#include "TimeServer.h"

using engine::SntpQuery;

namespace {

// The query has to run on its own thread, since it waits for the answer that is sent here. What it
// throws comes out of the future's get().
std::future<int64_t> Ask(TimeServer& server, const TimeServer::Packet& answer) {
    auto asked = std::async(std::launch::async, [&] { return SntpQuery(server.address); });
    server.Answer(server.Receive(), answer);
    return asked;
}

TEST(Sntp, ReadsTheTimeInEveryEra) {
    TimeServer server;
    // SNTP counts from 1900, 2208988800 seconds before Unix time: 3908988800 becomes 1700000000
    // seconds. A fraction of 0x80000000 is half a second, hence the 500.
    static constexpr struct {
        uint32_t seconds, fraction;
        int64_t expected;
    } cases[] = {{3'908'988'800, 0, 1'700'000'000'000},
                 {3'908'988'800, 0x80000000, 1'700'000'000'500},
                 {0xFFFFFFFF, 0, 2'085'978'495'000},  // 7 February 2036, 06:28:15
                 {0, 0x80000000, 2'085'978'496'500},  // the count has begun anew
                 {1, 0, 2'085'978'497'000}};
    for (auto& [seconds, fraction, expected] : cases)
        EXPECT_EQ(Ask(server, TimeServer::Time(seconds, fraction)).get(), expected) << seconds;
}

TEST(Sntp, RefusesWhatIsNoTime) {
    TimeServer server;
    auto good = TimeServer::Time(3'908'988'800);
    auto change = [&](auto edit) {
        auto packet = good;
        edit(packet);
        return packet;
    };
    struct {
        const char* what;
        TimeServer::Packet answer;
    } cases[] = {{"nothing", {}},
                 {"cut short", change([](auto& packet) { packet.resize(47); })},
                 {"only zeros", TimeServer::Packet(48)},
                 {"no time", TimeServer::Time(0)},
                 {"the server refuses", change([](auto& packet) { packet[1] = 0; })},
                 {"the server doesn't know", change([](auto& packet) { packet[1] = 16; })},
                 {"noise", TimeServer::Packet(1400, 0xFF)}};
    for (auto& [what, answer] : cases) EXPECT_ANY_THROW(Ask(server, answer).get()) << what;
    EXPECT_ANY_THROW(SntpQuery("127.0.0.1:no port"));
}

}  // namespace

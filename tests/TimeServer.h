/*
 * Plays an SNTP server over UDP on the loopback address. A test gives address to its client, waits
 * in Receive for the question and hands the sender it gets back to Answer, with a packet from Time
 * or Timestamp or one of its own. Since these are separate calls, the test decides what happens
 * between question and answer.
 */
#pragma once
// A time server on this machine that answers when, and what, the test says.

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <sys/time.h>
#include <unistd.h>

#include <string>
#include <vector>

class TimeServer {
  public:
    using Packet = std::vector<uint8_t>;

    TimeServer() : mSocket(socket(AF_INET, SOCK_DGRAM, 0)) {
        // The port stays 0, so the system picks a free one; getsockname then tells which, for
        // address.
        sockaddr_in own{};
        own.sin_family = AF_INET;
        own.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof own;
        // Receive gives up after five seconds, so a client that never asks fails the test instead
        // of hanging it.
        timeval patience{5, 0};
        EXPECT_EQ(bind(mSocket, (sockaddr*)&own, size), 0);
        EXPECT_EQ(getsockname(mSocket, (sockaddr*)&own, &size), 0);
        EXPECT_EQ(setsockopt(mSocket, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience), 0);
        address = "127.0.0.1:" + std::to_string(ntohs(own.sin_port));
    }
    ~TimeServer() { close(mSocket); }
    TimeServer(const TimeServer&) = delete;

    // Waits for the next question and answers who has asked.
    sockaddr_in Receive() {
        // Longer than the 48 bytes of a right question, so that one too long is noticed and not
        // cut to fit.
        Packet question(100);
        sockaddr_in from{};
        socklen_t size = sizeof from;
        ssize_t length = recvfrom(mSocket, question.data(), question.size(), 0, (sockaddr*)&from, &size);
        Packet expected(48);
        // 0x1B is version 3 and mode 3, a client.
        expected[0] = 0x1B;
        // A failed wait gives -1 and becomes an empty question, which fails the comparison below.
        question.resize(length < 0 ? 0 : size_t(length));
        EXPECT_EQ(question, expected);
        return from;
    }
    void Answer(const sockaddr_in& to, const Packet& packet) {
        EXPECT_EQ(sendto(mSocket, packet.data(), packet.size(), 0, (const sockaddr*)&to, sizeof to),
                  ssize_t(packet.size()));
    }

    // A sound answer with these seconds since 1900 and this fraction.
    static Packet Time(uint32_t seconds, uint32_t fraction = 0) {
        Packet packet(48);
        // 0x1C is version 3 and mode 4, a server; the next byte is stratum 2.
        packet[0] = 0x1C;
        packet[1] = 2;
        for (int i = 0; i < 4; ++i) {
            // Bytes 40 to 47 are the transmit time, seconds and then fraction, each with the
            // highest byte first.
            packet[40 + i] = uint8_t(seconds >> (24 - 8 * i));
            packet[44 + i] = uint8_t(fraction >> (24 - 8 * i));
        }
        return packet;
    }
    static Packet Timestamp(int64_t milliseconds) {
        // 2'208'988'800 seconds lie between 1900 and 1970. The rest becomes parts of 2^32: 1500 ms
        // gives one second more and the fraction 2^31.
        return Time(uint32_t(milliseconds / 1000 + 2'208'988'800), uint32_t((milliseconds % 1000 << 32) / 1000));
    }

    std::string address;

  private:
    int mSocket;
};

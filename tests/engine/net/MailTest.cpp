/*
 * Plays a mail server that agrees to everything except encryption, and checks that SendMail throws
 * before it logs in or names a sender. The server talks on a second thread while SendMail runs on
 * the test's own, and what it heard is read afterwards. An address with a line break in it must be
 * refused as an argument.
 */
#include "engine/net/Mail.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <future>

using namespace engine;

namespace {

// Answers every order but those for an encrypted talk, and notes them.
struct OpenMailServer {
    OpenMailServer() : listening(socket(AF_INET, SOCK_STREAM, 0)) {
        sockaddr_in own{};
        own.sin_family = AF_INET;
        own.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof own;
        EXPECT_EQ(bind(listening, (sockaddr*)&own, size), 0);
        EXPECT_EQ(listen(listening, 1), 0);
        // The port was left at 0, so the system picked a free one, which has to be asked for.
        EXPECT_EQ(getsockname(listening, (sockaddr*)&own, &size), 0);
        port = ntohs(own.sin_port);
    }
    ~OpenMailServer() { close(listening); }
    std::string Serve() {
        int guest = accept(listening, nullptr, nullptr);
        std::string heard, answer = "220 hello\r\n";
        char text[1000];
        // The size of 1 only lets the loop begin; it ends once recv returns 0 or less, as when the
        // client hangs up.
        for (ssize_t size = 1; size > 0; answer = "250 AUTH PLAIN LOGIN\r\n") {
            send(guest, answer.data(), answer.size(), MSG_NOSIGNAL);
            size = recv(guest, text, sizeof text, 0);
            if (size > 0) heard.append(text, size);
        }
        close(guest);
        return heard;
    }
    int listening, port = 0;
};

const Mail kMail{"to@example.com", "from@example.com", "你好", "内容"};

TEST(MailTest, NoPasswordGoesToAServerWithoutEncryption) {
    OpenMailServer server;
    auto heard = std::async(std::launch::async, [&] { return server.Serve(); });
    EXPECT_THROW(SendMail("127.0.0.1", server.port, "secret", kMail), std::runtime_error);
    std::string talk = heard.get();
    EXPECT_TRUE(talk.starts_with("EHLO")) << talk;
    for (auto* order : {"AUTH", "MAIL", "RCPT", "DATA"}) EXPECT_EQ(talk.find(order), talk.npos) << talk;
}

TEST(MailTest, AnAddressCannotHoldOrders) {
    Mail mail = kMail;
    // Put between angle brackets, this would close the first address and add a second recipient.
    mail.to += ">\r\nRCPT TO:<other@example.com";
    EXPECT_THROW(SendMail("127.0.0.1", 1, "", mail), std::invalid_argument);
}

}  // namespace

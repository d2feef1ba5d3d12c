#pragma once
// A web server on this machine that answers each request with what the test says, and keeps what was asked.

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <string>
#include <thread>
#include <vector>

class WebServer {
  public:
    // The answers in their order, each a body or, like "500", a status alone.
    explicit WebServer(std::vector<std::string> answers) : mSocket(socket(AF_INET, SOCK_STREAM, 0)) {
        sockaddr_in own{};
        own.sin_family = AF_INET;
        own.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof own;
        EXPECT_EQ(bind(mSocket, (sockaddr*)&own, size), 0);
        EXPECT_EQ(getsockname(mSocket, (sockaddr*)&own, &size), 0);
        EXPECT_EQ(listen(mSocket, 5), 0);
        url = "http://127.0.0.1:" + std::to_string(ntohs(own.sin_port)) + "/";
        mThread = std::thread([this, answers] {
            for (auto& answer : answers) Serve(answer);
        });
    }
    ~WebServer() {
        shutdown(mSocket, SHUT_RDWR);  // ends a wait for requests that never came
        mThread.join();
        close(mSocket);
    }

    std::string url;
    std::vector<std::string> requests;  // read them once they have been answered

  private:
    void Serve(const std::string& answer) {
        int client = accept(mSocket, nullptr, nullptr);
        if (client < 0) return;
        std::string request;
        auto isWhole = [&] {
            size_t head = request.find("\r\n\r\n"), length = request.find("Content-Length: ");
            return head != request.npos && length < head &&
                   request.size() >= head + 4 + std::stoul(request.substr(length + 16));
        };
        char part[4096];
        for (ssize_t got; !isWhole() && (got = read(client, part, sizeof part)) > 0;) request.append(part, got);
        requests.push_back(request);
        bool isStatus = answer.size() == 3;
        std::string reply = "HTTP/1.1 " + (isStatus ? answer + " No" : "200 OK") +
                            "\r\nConnection: close\r\nContent-Length: " + std::to_string(isStatus ? 0 : answer.size()) +
                            "\r\n\r\n" + (isStatus ? "" : answer);
        EXPECT_EQ(write(client, reply.data(), reply.size()), ssize_t(reply.size()));
        close(client);
    }

    int mSocket;
    std::thread mThread;
};

#pragma once
// A web server on this machine that answers each request as the test says, and keeps what was asked.

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <functional>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

class WebServer {
  public:
    // Gets the whole request and makes the whole reply. "": none comes, and the connection stays open.
    using Answer = std::function<std::string(const std::string& request)>;

    explicit WebServer(Answer answer) : mSocket(socket(AF_INET, SOCK_STREAM, 0)) {
        sockaddr_in own{};
        own.sin_family = AF_INET;
        own.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof own;
        EXPECT_EQ(bind(mSocket, (sockaddr*)&own, size), 0);
        EXPECT_EQ(getsockname(mSocket, (sockaddr*)&own, &size), 0);
        EXPECT_EQ(listen(mSocket, 5), 0);
        url = "http://127.0.0.1:" + std::to_string(ntohs(own.sin_port)) + "/";
        mThread = std::thread([this, answer] {
            std::vector<std::thread> serving;  // one that is slow keeps nobody else waiting
            for (int client; (client = accept(mSocket, nullptr, nullptr)) >= 0;)
                serving.emplace_back([this, client, &answer] { Serve(client, answer); });
            for (auto& thread : serving) thread.join();
        });
    }
    // The answers in their order, each a body or, like "500", a status alone.
    explicit WebServer(std::vector<std::string> answers)
        : WebServer([answers, next = size_t(0)](const std::string&) mutable {
              std::string answer = next < answers.size() ? answers[next++] : "404";
              return answer.size() == 3 ? Reply("", answer + " No") : Reply(answer);
          }) {}
    ~WebServer() {
        shutdown(mSocket, SHUT_RDWR);  // ends the wait for more requests
        mThread.join();
        for (int client : mUnanswered) close(client);
        close(mSocket);
    }

    static std::string Reply(const std::string& body, const std::string& status = "200 OK") {
        return "HTTP/1.1 " + status + "\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) +
               "\r\n\r\n" + body;
    }

    std::vector<std::string> Requests() const {
        std::lock_guard lock(mMutex);
        return mRequests;
    }

    std::string url;

  private:
    void Serve(int client, const Answer& answer) {
        std::string request;
        auto isWhole = [&] {
            size_t head = request.find("\r\n\r\n"), length = request.find("Content-Length: ");
            if (head == request.npos) return false;
            return length > head || request.size() >= head + 4 + std::stoul(request.substr(length + 16));
        };
        char part[4096];
        for (ssize_t got; !isWhole() && (got = read(client, part, sizeof part)) > 0;) request.append(part, got);
        if (!isWhole()) {  // whoever asked has given up
            close(client);
            return;
        }
        {
            std::lock_guard lock(mMutex);
            mRequests.push_back(request);
        }
        std::string reply = answer(request);
        if (reply.empty()) {
            std::lock_guard lock(mMutex);
            return mUnanswered.push_back(client);
        }
        send(client, reply.data(), reply.size(), MSG_NOSIGNAL);  // whoever asked may be gone
        close(client);
    }

    int mSocket;
    mutable std::mutex mMutex;
    std::vector<std::string> mRequests;
    std::vector<int> mUnanswered;
    std::thread mThread;
};

/*
 * Sends requests through AskServer to a WebServer that the test starts, and looks at both ends:
 * the answer that comes back and the raw text the server received. Ask starts a request and hands
 * its task to Wait, which runs engine frames until the task is done. A test that needs a request
 * still under way keeps the task and calls Wait later.
 */
#include "engine/net/Http.h"

#include <thread>

#include "EngineTest.h"
#include "WebServer.h"

using namespace engine;

namespace {

class HttpTest : public EngineTest {
  protected:
    // Gives up after 5000 rounds of at least a millisecond each, so a request that never ends
    // yields code -1, which no test expects, and doesn't hang the run.
    static HttpAnswer Wait(const Task<HttpAnswer>& asking) {
        for (int i = 0; i < 5000 && !asking.Done(); ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            Run(0.02f);
        }
        return asking.Done() ? asking.await_resume() : HttpAnswer{-1, "", "never"};
    }
    static HttpAnswer Ask(HttpRequest request) { return Wait(AskServer(std::move(request))); }
};

TEST_F(HttpTest, SendsWhatItIsGiven) {
    WebServer server({"first", "second"});
    EXPECT_EQ(Ask({server.url + "a", "{}", {{"X-B", "2"}, {"X-Empty", ""}, {"X-A", "1"}}}).body, "first");
    EXPECT_EQ(Ask({server.url + "b"}).body, "second");
    auto requests = server.Requests();
    ASSERT_EQ(requests.size(), 2);
    auto& post = requests[0];
    EXPECT_TRUE(post.starts_with("POST /a ") && post.ends_with("\r\n\r\n{}")) << post;
    EXPECT_NE(post.find("\r\nUser-Agent: "), post.npos) << "some firewalls want one";
    // One search over all three lines also proves their order: as given, not sorted by name.
    EXPECT_NE(post.find("\r\nX-B: 2\r\nX-Empty:\r\nX-A: 1\r\n"), post.npos) << post;
    EXPECT_TRUE(requests[1].starts_with("GET /b "));
}

TEST_F(HttpTest, WhateverTheServerDoesThereIsAnAnswer) {
    static const struct {
        std::string reply;
        int code;
    } cases[] = {
        {WebServer::Reply("no", "404 No"), 404},
        {"HTTP/1.1 302 Found\r\nLocation: /other\r\nContent-Length: 0\r\n\r\n", 302},
        {"HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\ncut off", 0},
        {"HTTP/1.1 200 OK\r\n\r\n" + std::string(33 << 20, 'x'), 0},  // too much
        {"rubbish", 0},
        {"", 0},  // silence
    };
    for (auto& [reply, code] : cases) {
        WebServer server([&](const std::string&) { return reply; });
        HttpRequest request{server.url};
        // Silence ends only by running out of patience, so this case gets a short one.
        if (reply.empty()) request.patience = std::chrono::milliseconds(50);
        HttpAnswer answer = Ask(request);
        EXPECT_EQ(answer.code, code) << reply.substr(0, 50);
        EXPECT_FALSE(answer.failure.empty());
        EXPECT_EQ(server.Requests().size(), 1);
    }
    EXPECT_EQ(Ask({"http://127.0.0.1:1/"}).code, 0);
    EXPECT_EQ(Ask({"file:///etc/hostname"}).body, "");
    EXPECT_EQ(Ask({"http://127.0.0.1:1/", "", {{"X-Token", "a\r\nX-Other: b"}}}).failure, "a line that breaks");
}

TEST_F(HttpTest, ASilentServerHoldsUpNoOther) {
    WebServer server(
        [](const std::string& request) { return request.starts_with("GET /silent ") ? "" : WebServer::Reply("here"); });
    // The second request has to be answered within these 500 milliseconds, or silent would be done
    // too early.
    auto silent = AskServer({server.url + "silent", {}, {}, std::chrono::milliseconds(500)});
    EXPECT_EQ(Ask({server.url}).body, "here");
    EXPECT_FALSE(silent.Done());
    EXPECT_EQ(Wait(silent).code, 0);
}

TEST_F(HttpTest, WhatIsSaidOnLeavingArrives) {
    std::atomic<bool> isHeard = false;
    WebServer server([&](const std::string& request) {
        isHeard = request.ends_with("goodbye");
        return WebServer::Reply("");
    });
    // The task is dropped at once, which leaves EndSingletons to see the request through.
    AskServer({server.url, "goodbye"});
    EndSingletons();
    EXPECT_TRUE(isHeard);
}

}  // namespace
